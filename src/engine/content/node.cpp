#include "engine/content/node.h"

#include <yaml-cpp/eventhandler.h>
#include <yaml-cpp/exceptions.h>
#include <yaml-cpp/parser.h>

#include <filesystem>
#include <sstream>

#include "engine/base/error.h"
#include "engine/base/file.h"

namespace engine {

/// Grows the tree from what the parser tells.
class ContentNode::Builder : public YAML::EventHandler {
public:
    Builder(ContentNode& root, const std::string& file) : root_(root), file_(file) {
        root_.file_ = &file_;
    }

    void OnDocumentStart(const YAML::Mark& mark) override {
        if (documents_++ > 0) Fail(mark, "a file holds one document");
    }
    void OnDocumentEnd() override {}

    void OnNull(const YAML::Mark& mark, YAML::anchor_t anchor) override {
        Add(mark, {}, anchor, Kind::Nothing);
    }
    void OnAlias(const YAML::Mark& mark, YAML::anchor_t) override {
        Fail(mark, "aliases are refused");
    }
    void OnScalar(const YAML::Mark& mark, const std::string& tag, YAML::anchor_t anchor,
                  const std::string& text) override {
        if (IsKey()) {
            Check(mark, tag, anchor);
            key_ = text;
            keyLine_ = mark.line + 1;
        } else {
            Add(mark, tag, anchor, Kind::Text).text_ = text;
        }
    }
    void OnSequenceStart(const YAML::Mark& mark, const std::string& tag, YAML::anchor_t anchor,
                         YAML::EmitterStyle::value) override {
        Open(mark, Add(mark, tag, anchor, Kind::List));
    }
    void OnSequenceEnd() override { open_.pop_back(); }
    void OnMapStart(const YAML::Mark& mark, const std::string& tag, YAML::anchor_t anchor,
                    YAML::EmitterStyle::value) override {
        Open(mark, Add(mark, tag, anchor, Kind::Map));
    }
    void OnMapEnd() override {
        RefuseEqualKeys(*open_.back());
        open_.pop_back();
    }

private:
    bool IsKey() const { return !open_.empty() && open_.back()->IsMap() && keyLine_ == 0; }

    ContentNode& Add(const YAML::Mark& mark, const std::string& tag, YAML::anchor_t anchor,
                     Kind kind) {
        Check(mark, tag, anchor);
        if (IsKey()) Fail(mark, "a key must be a text");
        ContentNode& node = open_.empty() ? root_ : open_.back()->children_.emplace_back();
        node.kind_ = kind;
        node.file_ = &file_;
        node.line_ = keyLine_ ? keyLine_ : mark.line + 1;
        node.key_ = std::move(key_);
        key_.clear();
        keyLine_ = 0;
        return node;
    }

    void Open(const YAML::Mark& mark, ContentNode& node) {
        if (open_.size() == maxDepth) Fail(mark, "this nests too deep");
        open_.push_back(&node);
    }

    void Check(const YAML::Mark& mark, const std::string& tag, YAML::anchor_t anchor) {
        if (anchor != YAML::NullAnchor) Fail(mark, "anchors are refused");
        // The parser's own tags tell plain texts from quoted ones.
        if (!tag.empty() && tag != "?" && tag != "!") Fail(mark, "tags are refused");
    }

    void RefuseEqualKeys(const ContentNode& map) {
        std::vector<const ContentNode*> sorted;
        for (auto& child : map.children_) sorted.push_back(&child);
        std::stable_sort(sorted.begin(), sorted.end(),
                         [](auto* a, auto* b) { return a->key_ < b->key_; });
        auto first = std::adjacent_find(sorted.begin(), sorted.end(),
                                        [](auto* a, auto* b) { return a->key_ == b->key_; });
        if (first != sorted.end()) first[1]->Fail("'{0}' is here already", first[1]->key_);
    }

    [[noreturn]] void Fail(const YAML::Mark& mark, std::string_view reason) {
        throw Error(Format("{0}:{1}: {2}", file_, mark.line + 1, reason));
    }

    ContentNode& root_;
    const std::string& file_;
    /// Lists and maps whose end is still to come. They stay in place: only the last one grows.
    std::vector<ContentNode*> open_;
    std::string key_;
    /// Where the key stands whose value comes next; 0 for none.
    int keyLine_ = 0;
    int documents_ = 0;
};

std::shared_ptr<const ContentNode> ContentNode::Parse(std::string_view text, std::string file) {
    struct Tree {
        std::string file;
        ContentNode root;
    };
    if (text.size() > maxSize) throw Error(Format("{0}: the file is too long", file));
    auto tree = std::make_shared<Tree>();
    tree->file = std::move(file);
    Builder builder(tree->root, tree->file);
    try {
        std::istringstream stream{std::string(text)};
        YAML::Parser parser(stream);
        while (parser.HandleNextDocument(builder)) {
        }
    } catch (const YAML::Exception& error) {
        throw Error(Format("{0}:{1}: {2}", tree->file, error.mark.line + 1, error.msg));
    }
    return {tree, &tree->root};
}

std::shared_ptr<const ContentNode> ContentNode::Load(const std::string& path) {
    std::error_code error;
    if (std::filesystem::file_size(path, error) > maxSize && !error) {
        throw Error(Format("{0}: the file is too long", path));
    }
    auto text = File::Read(path);
    return text ? Parse(*text, path) : nullptr;
}

const std::string& ContentNode::Text() const {
    if (kind_ != Kind::Text) Fail("a text is wanted");
    return text_;
}

const std::vector<ContentNode>& ContentNode::List() const {
    if (kind_ != Kind::List) Fail("a list is wanted");
    return children_;
}

const std::vector<ContentNode>& ContentNode::Map() const {
    if (kind_ != Kind::Map && kind_ != Kind::Nothing) Fail("'name: value' is wanted");
    return children_;
}

const ContentNode* ContentNode::Find(std::string_view key) const {
    for (auto& child : Map()) {
        if (child.key_ == key) return &child;
    }
    return nullptr;
}

void ContentNode::FailWith(const std::string& reason) const {
    throw Error(Format("{0}:{1}: {2}", *file_, line_, reason));
}

}  // namespace engine
