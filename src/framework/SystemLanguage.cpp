#include "framework/SystemLanguage.h"

#include <map>
#include <string_view>

#include "engine/app/Device.h"

namespace vessa {

SystemLanguage GetSystemLanguage()
{
  using enum SystemLanguage;
  static const std::map<std::string_view, SystemLanguage> languages = {
      {"af", Afrikaans}, {"ar", Arabic},    {"eu", Basque},        {"be", Belarusian}, {"bg", Bulgarian},
      {"ca", Catalan},   {"cs", Czech},     {"da", Danish},        {"nl", Dutch},      {"en", English},
      {"et", Estonian},  {"fo", Faroese},   {"fi", Finnish},       {"fr", French},     {"de", German},
      {"el", Greek},     {"he", Hebrew},    {"hu", Hungarian},     {"is", Icelandic},  {"id", Indonesian},
      {"it", Italian},   {"ja", Japanese},  {"ko", Korean},        {"lv", Latvian},    {"lt", Lithuanian},
      {"nb", Norwegian}, {"nn", Norwegian}, {"no", Norwegian},     {"pl", Polish},     {"pt", Portuguese},
      {"ro", Romanian},  {"ru", Russian},   {"sh", SerboCroatian}, {"sk", Slovak},     {"sl", Slovenian},
      {"es", Spanish},   {"sv", Swedish},   {"th", Thai},          {"tr", Turkish},    {"uk", Ukrainian},
      {"vi", Vietnamese}};
  const std::string code = Device::Language();
  if (code == "zh") {
    const std::string country = Device::Country();
    return country == "TW" || country == "HK" || country == "MO" ? ChineseTraditional : ChineseSimplified;
  }
  const auto found = languages.find(code);
  return found == languages.end() ? Unknown : found->second;
}

}  // namespace vessa
