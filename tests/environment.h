#pragma once

#include <cstdlib>
#include <optional>
#include <string>

namespace engine {

/// Sets an environment variable for the lifetime of this object; `nullopt` removes the variable.
class Variable {
public:
    Variable(const char* name, std::optional<std::string> value) : name_(name) {
        if (const char* before = std::getenv(name)) before_ = before;
        Set(value);
    }
    Variable(const Variable&) = delete;
    Variable& operator=(const Variable&) = delete;
    ~Variable() { Set(before_); }

private:
    void Set(const std::optional<std::string>& value) {
        value ? setenv(name_, value->c_str(), true) : unsetenv(name_);
    }

    const char* name_;
    std::optional<std::string> before_;
};

}  // namespace engine
