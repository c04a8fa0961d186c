#pragma once

namespace game {

/// What several windows say in the line below them, which `GlyphText` writes.
struct HintText {
    static constexpr int chooseOrGoBack = 2040;
    static constexpr int choose = 2060;
    static constexpr int goOn = 2063;
};

}  // namespace game
