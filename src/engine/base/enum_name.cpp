#include "engine/base/enum_name.h"

namespace engine {

std::optional<int> detail::FindEnumerator(std::string_view list, std::string_view name) {
    list.remove_prefix(list.rfind('{') + 1);
    for (int value = 0; !list.empty(); ++value) {
        auto item = list.substr(0, list.find_first_of(",}"));
        list.remove_prefix(std::min(item.size() + 2, list.size()));
        if (item.starts_with('(')) continue;
        if (item.substr(item.rfind(':') + 1) == name) return value;
    }
    return std::nullopt;
}

}  // namespace engine
