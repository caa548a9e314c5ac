#include "ui/texts/LocalizationAgentQuestionnaire.h"

#include "config/Texts.h"

namespace vessa {

void LocalizationAgentQuestionnaire::SetText(const std::string& prefix, const std::string& textKey,
                                             const std::string& suffix, std::vector<std::string> args)
{
  LocalizationAgent::SetText(prefix, textKey, suffix, std::move(args));
  Text* const label = GetLabel();
  if (!label)
    return;
  label->SetAlign(Align::UpperCenter);
  if (label->CountLines() > 1)
    label->SetAlign(Align::UpperLeft);
}

std::string LocalizationAgentQuestionnaire::Compose(const std::string& localized) const
{
  if (localized.empty())
    return GetLabel()->GetText();
  const SystemLanguage language = DataHelper::GetCurrentLanguage();
  const bool isChinese = language == SystemLanguage::Chinese || language == SystemLanguage::ChineseSimplified;
  return LocalizationAgent::Compose(isChinese ? UITextTools::KeepSpacesTogether(localized) : localized);
}

}  // namespace vessa
