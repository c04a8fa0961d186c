#include "engine/object/object.h"

#include "engine/base/error.h"
#include "engine/base/format.h"

namespace engine {

namespace {

constexpr uint32_t kNullGeneration[] = {1};

struct HandleTable {
    std::vector<uint32_t> generations{1};
    std::vector<uint32_t> free;
};

HandleTable& Handles() {
    // Never destroyed: objects in static storage may go last of all.
    static HandleTable& table = *new HandleTable;
    return table;
}

/// Lists of free blocks, one for every size of up to 2 KB in steps of a cache line: the first 64
/// bytes of an object, which hold what is read most, are one line.
class BlockPool {
public:
    static constexpr size_t kStep = 64;
    static constexpr size_t kLargest = 2048;

    void* Take(size_t size) {
        Block*& free = free_[(size - 1) / kStep];
        if (!free) Grow(size);
        Block* block = free;
        free = block->next;
        // The next one is mostly asked for soon, and has lain in slow memory.
        __builtin_prefetch(free);
        return block;
    }

    void Give(void* memory, size_t size) {
        Block*& free = free_[(size - 1) / kStep];
        free = ::new (memory) Block{free};
    }

private:
    struct Block {
        Block* next;
    };

    void Grow(size_t size) {
        size = (size + kStep - 1) / kStep * kStep;
        constexpr size_t kChunk = 64 * 1024;
        char* chunk = static_cast<char*>(::operator new(kChunk, std::align_val_t(kStep)));
        // The first block comes out first: neighbours in time are neighbours in memory.
        for (size_t at = kChunk / size * size; at >= size; at -= size) {
            Give(chunk + at - size, size);
        }
    }

    std::array<Block*, kLargest / kStep> free_{};
};

#ifdef __SANITIZE_ADDRESS__
constexpr bool kPooled = false;  // The sanitizer must see every object's end.
#else
constexpr bool kPooled = true;
#endif

constinit BlockPool pool;

}  // namespace

constinit const uint32_t* detail::generations = kNullGeneration;

void detail::RaiseMissingObject(const char* function) {
    std::string_view text = function;
    const size_t type = text.find("T = ");
    if (type != text.npos) text = text.substr(type + 4, text.find_first_of(";]", type) - type - 4);
    throw Error(Format("a reference to {0} is used that is null or destroyed", text));
}

Object::Object() {
    auto& table = Handles();
    if (table.free.empty()) {
        handle_ = {static_cast<uint32_t>(table.generations.size()), 1};
        table.generations.push_back(1);
        detail::generations = table.generations.data();
    } else {
        const uint32_t index = table.free.back();
        table.free.pop_back();
        handle_ = {index, table.generations[index]};
    }
}

Object::~Object() { Expire(); }

void Object::Expire() {
    if (!detail::IsAlive(handle_)) return;
    auto& table = Handles();
    ++table.generations[handle_.index];
    table.free.push_back(handle_.index);
}

void* Object::operator new(size_t size) {
    if (!kPooled || size > BlockPool::kLargest) return ::operator new(size);
    return pool.Take(size);
}

void Object::operator delete(void* memory, size_t size) {
    if (!kPooled || size > BlockPool::kLargest) return ::operator delete(memory);
    pool.Give(memory, size);
}

}  // namespace engine
