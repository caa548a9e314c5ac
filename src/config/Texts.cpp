#include "config/Texts.h"

#include "config/LanguageProxy.h"

namespace vessa {

std::string DataHelper::GetLocalizationText(const std::string& key)
{
  return LanguageProxy::GetText(key, GetCurrentLanguage());
}

SystemLanguage DataHelper::GetCurrentLanguage()
{
  return GetSystemLanguage();
}

}  // namespace vessa
