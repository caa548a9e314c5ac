#include "ui/texts/Localization.h"

#include "ui/texts/LocalizationAgent.h"

namespace vessa {

void SetLocalizationText(const Ref<Text>& text, const std::string& textKey, std::vector<std::string> args)
{
  SetLocalizationText(text, "", textKey, "", std::move(args));
}

void SetLocalizationText(const Ref<Text>& text, const std::string& prefix, const std::string& textKey,
                         const std::string& suffix, std::vector<std::string> args)
{
  if (text)
    text->GetObject().GetOrAdd<LocalizationAgent>().SetText(prefix, textKey, suffix, std::move(args));
}

}  // namespace vessa
