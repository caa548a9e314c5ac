#pragma once

#include <span>
#include <string_view>

#include "engine/text/LineBreaks.h"

namespace engine {

// Keeps Japanese phrases on one line. Japanese has no spaces, but readers expect a line to end after a
// phrase: a word with its particles. "breaks" has the line break after each character; breaks within a phrase
// become Weak or Never. Texts without kana, such as Chinese ones, aren't changed.
void KeepJapanesePhrases(std::u32string_view text, std::span<LineBreak> breaks);

}  // namespace engine
