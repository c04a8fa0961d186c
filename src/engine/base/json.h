#pragma once

#include <array>
#include <cstdint>
#include <nlohmann/json.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/error.h"
#include "engine/base/format.h"

namespace engine {

/// Turns records into JSON text and back. A record lists its fields once:
///
///     struct Wallet {
///         int money = 0;
///         std::vector<Coin> coins;
///
///         static void Describe(auto& record) {
///             record.Field("money", &Wallet::money);
///             record.Field("coins", &Wallet::coins);
///         }
///     };
///
/// A field is a bool, a number, a text, a record, or an array or vector of these.
class Json {
public:
    /// The fields stand in the order of their description.
    template <class Record>
    static std::string ToText(const Record& record, bool prettyPrint = false) {
        return Dump(Write(record), prettyPrint);
    }

    /// Missing keys keep their defaults, unknown ones are passed over, and an empty text holds no
    /// record. What `Parse` refuses, and a value that doesn't fit its field, raise an error that
    /// says where.
    template <class Record>
    static std::optional<Record> FromText(std::string_view text) {
        return Json().ReadText<Record>(text);
    }
    /// For a file that may be damaged: a value that doesn't fit its field leaves the default there,
    /// one that fits no element of its list is left out, and each is counted.
    template <class Record>
    static std::optional<Record> FromDamagedText(std::string_view text, int& faults) {
        Json json;
        json.faults_ = &faults;
        return json.ReadText<Record>(text);
    }

    /// Null for an empty text. What is no JSON raises an error that names the line, as does a text
    /// too long or too deeply nested to be meant well.
    static nlohmann::json Parse(std::string_view text);

private:
    template <class Record>
    struct Writer {
        const Record& record;
        nlohmann::ordered_json json;

        template <class Value>
        void Field(const char* name, Value Record::*member) {
            json[name] = Write(record.*member);
        }
    };

    template <class Record>
    struct Reader {
        const Json& reader;
        Record& record;
        const nlohmann::json& json;

        template <class Value>
        void Field(const char* name, Value Record::*member) {
            auto value = json.find(name);
            if (value != json.end()) reader.ReadPart(name, *value, record.*member);
        }
    };

    template <class Value>
    static nlohmann::ordered_json Write(const Value& value) {
        if constexpr (std::is_constructible_v<nlohmann::ordered_json, Value>) {
            return value;
        } else {
            Writer<Value> writer{value, nlohmann::ordered_json::object()};
            Value::Describe(writer);
            return std::move(writer.json);
        }
    }
    static nlohmann::ordered_json Write(float value);
    template <class Value, size_t size>
    static nlohmann::ordered_json Write(const std::array<Value, size>& values) {
        return WriteList(values);
    }
    template <class Value>
    static nlohmann::ordered_json Write(const std::vector<Value>& values) {
        return WriteList(values);
    }
    template <class List>
    static nlohmann::ordered_json WriteList(const List& values) {
        auto json = nlohmann::ordered_json::array();
        for (const auto& value : values) json.push_back(Write(value));
        return json;
    }

    template <class Record>
    std::optional<Record> ReadText(std::string_view text) const {
        const auto json = Parse(text);
        if (json.is_null()) return std::nullopt;
        Record record;
        Read(json, record);
        return record;
    }

    template <class Value>
    void Read(const nlohmann::json& json, Value& value) const {
        Expect(json.is_object(), "an object");
        Reader<Value> reader{*this, value, json};
        Value::Describe(reader);
    }
    static void Read(const nlohmann::json& json, bool& value);
    static void Read(const nlohmann::json& json, int& value);
    static void Read(const nlohmann::json& json, int64_t& value);
    static void Read(const nlohmann::json& json, uint64_t& value);
    static void Read(const nlohmann::json& json, float& value);
    static void Read(const nlohmann::json& json, double& value);
    static void Read(const nlohmann::json& json, std::string& value);
    /// Missing elements keep their defaults, surplus ones are passed over.
    template <class Value, size_t size>
    void Read(const nlohmann::json& json, std::array<Value, size>& values) const {
        Expect(json.is_array(), "an array");
        for (size_t i = 0; i < std::min(size, json.size()); ++i) {
            ReadPart(i, json[i], values[i]);
        }
    }
    template <class Value>
    void Read(const nlohmann::json& json, std::vector<Value>& values) const {
        Expect(json.is_array(), "an array");
        values.clear();
        // One by one: the first wrong element ends a list that claims to be endless.
        for (size_t i = 0; i < json.size(); ++i) {
            if (!ReadPart(i, json[i], values.emplace_back())) values.pop_back();
        }
    }

    /// False when it doesn't fit, and faults are only counted.
    template <class Name, class Value>
    bool ReadPart(const Name& name, const nlohmann::json& json, Value& value) const {
        // A number that is none, like the result of 0 / 0, was written as null.
        if (json.is_null()) return true;
        try {
            Read(json, value);
            return true;
        } catch (const Error& error) {
            if (!faults_) throw Error(Format("{0}: {1}", name, error.what()));
            ++*faults_;
            return false;
        }
    }

    static void Expect(bool fits, const char* expected);

    static std::string Dump(const nlohmann::ordered_json& json, bool prettyPrint);

    /// Null while each fault is an error.
    int* faults_ = nullptr;
};

}  // namespace engine
