#pragma once

#include <span>
#include <string_view>

#include "engine/text/LineBreaks.h"

namespace engine {

// Japanese writes no spaces, but its readers expect a line to end with a phrase: a word and what clings to
// it. Takes the breaks after each character and makes those within a phrase weak. Texts without kana stay as
// they are: Chinese breaks anywhere.
void KeepJapanesePhrases(std::u32string_view text, std::span<LineBreak> breaks);

}  // namespace engine
