#include "engine/base/enum_name.h"

namespace engine {

namespace {

/// Removes the first value from `list`, a result of `EnumeratorList` such as "engine::Key::A,
/// (engine::Key)1". Returns the name of that value, here "A". Returns an empty text for a value
/// without a name, such as the second one here.
std::string_view TakeName(std::string_view& list) {
    const auto item = list.substr(0, list.find(','));
    list.remove_prefix(std::min(item.size() + 2, list.size()));
    const auto name = item.substr(item.rfind(':') + 1);
    return name.find(')') == name.npos ? name : "";
}

}  // namespace

std::optional<int> detail::FindEnumerator(std::string_view list, std::string_view name) {
    for (int value = 0; !list.empty(); ++value) {
        if (auto next = TakeName(list); !next.empty() && next == name) return value;
    }
    return std::nullopt;
}

std::string_view detail::EnumeratorAt(std::string_view list, int value) {
    while (value-- > 0) TakeName(list);
    return TakeName(list);
}

}  // namespace engine
