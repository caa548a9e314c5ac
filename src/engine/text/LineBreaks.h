#pragma once

#include <string_view>

namespace engine {

// Whether a line may end between two characters. A line ends at a Weak place only if it contains no Allowed
// one.
enum class LineBreak : unsigned char { Never, Weak, Allowed, Always };
LineBreak FindBreakBetween(char32_t character, char32_t next);

// Whether the character is a space after which a line may end. Such a space may stick out beyond the end of
// the line.
bool IsBreakingSpace(char32_t character);
// Whether the character is Han, kana or East Asian punctuation.
bool IsEastAsian(char32_t character);

}  // namespace engine
