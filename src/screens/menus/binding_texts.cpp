#include "screens/menus/binding_texts.h"

#include "input/input_action.h"

namespace game {

namespace {

LocalizedText NameOf(int action) { return LocalizedText(EnumAttributes::GetTextId(action)); }

}  // namespace

LocalizedText ActionNameText(int action) { return FilledText(701, {{"action", NameOf(action)}}); }

LocalizedText ActionNameAltText(int action) {
    return FilledText(711, {{"action", NameOf(action)}});
}

LocalizedText ActionListText(const std::vector<int>& actions) {
    std::vector<LocalizedText> names;
    for (int action : actions) names.push_back(NameOf(action));
    return FilledText(720, {{"action", JoinedText(std::move(names), "\n")}});
}

LocalizedText MarkerStrippedText() { return FilledText(721, {{"action", LiteralText("")}}); }

}  // namespace game
