#pragma once

#include <string>
#include <string_view>

namespace engine::utf8 {

// Returns the length in bytes of the first character, or 0 if it is invalid UTF-8. The text must not be
// empty.
std::size_t CharacterLength(std::string_view text);
// The first character of a text. An invalid byte is read as U+FFFD.
struct Character {
  char32_t code;
  int length;  // length of the character in bytes
};
Character ReadCharacter(std::string_view text);
// Replaces invalid bytes by U+FFFD.
std::string Mend(std::string_view bytes);
std::string ToLower(std::string_view text);     // handles letters of all scripts; invalid bytes are kept
std::u16string ToUtf16(std::string_view text);  // converts invalid bytes to U+FFFD

}  // namespace engine::utf8
