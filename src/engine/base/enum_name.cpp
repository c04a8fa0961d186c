#include "engine/base/enum_name.h"

namespace engine {

namespace {

/// The enumerator's name for the first value of the list, which goes; empty when there is none.
std::string_view TakeName(std::string_view& list) {
    auto item = list.substr(0, list.find_first_of(",}"));
    list.remove_prefix(std::min(item.size() + 2, list.size()));
    return item.starts_with('(') ? "" : item.substr(item.rfind(':') + 1);
}

}  // namespace

std::optional<int> detail::FindEnumerator(std::string_view list, std::string_view name) {
    list.remove_prefix(list.rfind('{') + 1);
    for (int value = 0; !list.empty(); ++value) {
        if (auto next = TakeName(list); !next.empty() && next == name) return value;
    }
    return std::nullopt;
}

std::string_view detail::EnumeratorAt(std::string_view list, int value) {
    list.remove_prefix(list.rfind('{') + 1);
    while (value-- > 0) TakeName(list);
    return TakeName(list);
}

}  // namespace engine
