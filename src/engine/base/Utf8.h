#pragma once

#include <string>
#include <string_view>

namespace engine::utf8 {

// Of the character at the front, in bytes; 0 where it is broken.
std::size_t CharacterLength(std::string_view text);
// The character at the front; U+FFFD for a broken byte.
struct Character {
  char32_t code;
  int length;  // in bytes
};
Character ReadCharacter(std::string_view text);
// Puts U+FFFD where something is broken.
std::string Mend(std::string_view bytes);
std::string ToLower(std::string_view text);     // letters of all scripts; what is broken stays
std::u16string ToUtf16(std::string_view text);  // broken bytes become U+FFFD

}  // namespace engine::utf8
