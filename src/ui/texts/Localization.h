#pragma once

#include <string>
#include <vector>

#include "engine/widgets/Text.h"
#include "framework/Engine.h"

namespace vessa {

// How code sets a text of the game: it follows the player's language from then on. {0}, {1} ... in the text
// stand for the arguments. No text, no effect.
//
//   SetLocalizationText(m_title, "{0} days left", {std::to_string(days)});
void SetLocalizationText(const Ref<Text>& text, const std::string& textKey,
                         std::vector<std::string> args = {});
void SetLocalizationText(const Ref<Text>& text, const std::string& prefix, const std::string& textKey,
                         const std::string& suffix, std::vector<std::string> args = {});

}  // namespace vessa
