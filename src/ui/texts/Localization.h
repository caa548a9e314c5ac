#pragma once

#include <string>
#include <vector>

#include "engine/widgets/Text.h"
#include "framework/Engine.h"

namespace vessa {

// Shows a translated text, which also follows later changes of the language. {0}, {1} ... in the translation
// stand for the arguments. Does nothing if the Text is null.
//
//   SetLocalizationText(m_title, "{0} days left", {std::to_string(days)});
void SetLocalizationText(const Ref<Text>& text, const std::string& textKey,
                         std::vector<std::string> args = {});
void SetLocalizationText(const Ref<Text>& text, const std::string& prefix, const std::string& textKey,
                         const std::string& suffix, std::vector<std::string> args = {});

}  // namespace vessa
