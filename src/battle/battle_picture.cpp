#include "battle/battle_picture.h"

#include "battle/enemies/unit_figure.h"
#include "battle/party/character_figure.h"

namespace game {

std::unique_ptr<UnitFigure> BattlePicture::CreateFigure(UnitBase&) {
    return std::make_unique<UnitFigure>();
}

std::unique_ptr<CharacterFigure> BattlePicture::CreateFigure(PlayerCharacter&) {
    return std::make_unique<CharacterFigure>();
}

}  // namespace game
