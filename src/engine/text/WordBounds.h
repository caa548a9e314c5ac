#pragma once

#include <string_view>

namespace engine {

// Range of a word in bytes, as text fields select and skip it. A word consists of letters and digits, of
// characters of one East Asian script, or of signs.
struct WordBounds {
  int first = 0, end = 0;
};
WordBounds FindWordAt(std::string_view text, int byte);
int FindWordBefore(std::string_view text, int byte);  // returns the start of the word before this position
int FindWordAfter(std::string_view text, int byte);   // returns the start of the next word

}  // namespace engine
