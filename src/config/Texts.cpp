#include "config/Texts.h"

#include "config/LanguageProxy.h"
#include "framework/tools/ParseHelper.h"

namespace vessa {

std::string DataHelper::GetLocalizationText(const std::string& key)
{
  return LanguageProxy::GetText(key, GetCurrentLanguage());
}

std::string DataHelper::LocalizeNumber(std::string number)
{
  return ParseHelper::Replace(number, ".", GetLocalizationText("decimal point"));
}

SystemLanguage DataHelper::GetCurrentLanguage()
{
  return GetSystemLanguage();
}

}  // namespace vessa
