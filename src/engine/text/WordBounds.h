#pragma once

#include <string_view>

namespace engine {

// Words as one marks and skips them: letters and digits, or characters of one East Asian script, or signs.
// Places are counted in bytes; a word takes the blanks behind it along when one walks past it.
struct WordBounds {
  int first = 0, end = 0;
};
WordBounds FindWordAt(std::string_view text, int byte);
int FindWordBefore(std::string_view text, int byte);  // where it begins
int FindWordAfter(std::string_view text, int byte);   // where the next one begins

}  // namespace engine
