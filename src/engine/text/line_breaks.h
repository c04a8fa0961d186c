#pragma once

namespace engine {

/// A character that may stand beyond a line's end, where nobody sees it.
bool IsSpace(char32_t character);

/// Whether a line may end between the two characters: at spaces and hyphens, and between the signs
/// of Chinese and Japanese but for the marks that belong to their neighbour.
bool CanBreakBetween(char32_t before, char32_t after);

}  // namespace engine
