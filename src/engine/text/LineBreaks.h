#pragma once

#include <string_view>

namespace engine {

// Where a line may end, for a text of which each character is known with its neighbour. It ends at a weak
// place only if none that is allowed lies within it.
enum class LineBreak : unsigned char { Never, Weak, Allowed, Always };
LineBreak FindBreakBetween(char32_t character, char32_t next);

// Blanks that may hang over the end of a line.
bool IsBreakingSpace(char32_t character);
// Han, kana and what belongs to them.
bool IsEastAsian(char32_t character);

}  // namespace engine
