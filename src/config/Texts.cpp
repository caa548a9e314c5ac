#include "config/Texts.h"

#include <map>

#include "engine/Application.h"
#include "engine/Json.h"
#include "engine/Resources.h"
#include "framework/ZephTools.h"

namespace vessa {

namespace {

struct LanguagePacks {
  LanguagePacks()
  {
    if (const auto text = Resources::ReadBytes("Data/Language.json"))
      FromJson(*text, packs);
  }
  const std::string* Find(SystemLanguage language, const std::string& key) const
  {
    const auto pack = packs.find(ZephTools::GetEnumName(language));
    if (pack == packs.end())
      return nullptr;
    const auto text = pack->second.find(key);
    return text == pack->second.end() ? nullptr : &text->second;
  }

  std::map<std::string, std::map<std::string, std::string>> packs;
};

PerRun<LanguagePacks> packs;

}  // namespace

std::string DataHelper::GetLocalizationText(const std::string& key)
{
  for (const SystemLanguage language : {GetCurrentLanguage(), SystemLanguage::English}) {
    if (const std::string* const text = packs->Find(language, key))
      return *text;
  }
  return key;
}

SystemLanguage DataHelper::GetCurrentLanguage()
{
  return GetSystemLanguage();
}

}  // namespace vessa
