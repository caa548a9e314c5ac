#include "app/EarlyLocalization.h"

#include <memory>

#include "config/Tables.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/drawing/Resources.h"
#include "framework/tools/ParseHelper.h"

namespace vessa {

namespace {

const char* const tablePath = "Data/game/tbearlylanguage";

// Reads the table with the texts of the splash screen.
struct EarlyTexts {
  std::shared_ptr<GameConfig::TbEarlyLanguage> table;

  EarlyTexts()
  {
    const auto bytes = Resources::ReadBytes(std::string(tablePath) + ".bytes");
    const auto read = [&] { table = std::make_shared<GameConfig::TbEarlyLanguage>(*bytes); };
    if (!bytes || !Log::Guard("The texts of the splash screen can't be read", read))
      Log::Warning(std::string("EarlyLocalization load table failed: ") + tablePath);
  }
};
PerRun<EarlyTexts> texts;

using Row = GameConfig::TbEarlyLanguageConfig;

std::string Row::*GetColumn(SystemLanguage language)
{
  switch (language) {
    case SystemLanguage::Chinese:
    case SystemLanguage::ChineseSimplified:
      return &Row::ChineseSimplified;
    case SystemLanguage::ChineseTraditional:
      return &Row::ChineseTraditional;
    case SystemLanguage::French:
      return &Row::French;
    case SystemLanguage::German:
      return &Row::German;
    case SystemLanguage::Indonesian:
      return &Row::Indonesian;
    case SystemLanguage::Japanese:
      return &Row::Japanese;
    case SystemLanguage::Korean:
      return &Row::Korean;
    case SystemLanguage::Polish:
      return &Row::Polish;
    case SystemLanguage::Portuguese:
      return &Row::Portuguese;
    case SystemLanguage::Russian:
      return &Row::Russian;
    case SystemLanguage::Spanish:
      return &Row::Spanish;
    case SystemLanguage::Turkish:
      return &Row::Turkish;
    default:
      return &Row::English;
  }
}

}  // namespace

std::string EarlyLocalization::GetText(const std::string& key, SystemLanguage language)
{
  const Row* const row = key.empty() || !texts->table ? nullptr : texts->table->GetOrDefault(key);
  if (!row)
    return key;
  const std::string& text = row->*GetColumn(language);
  const std::string& shown = text.empty() ? row->English : text;
  return shown.empty() ? key : ParseHelper::Replace(shown, "\\n", "\n");
}

std::string EarlyLocalization::GetText(const std::string& key)
{
  return GetText(key, GetCurrentLanguage());
}

SystemLanguage EarlyLocalization::GetCurrentLanguage()
{
  return GetSystemLanguage();
}

std::string EarlyLocalization::GetLoadingTextKey(int hour)
{
  if (hour >= 8 && hour < 12)
    return "loading_text_moring_1";
  if (hour >= 12 && hour < 15)
    return "loading_text_noon_1";
  if (hour >= 15 && hour < 18)
    return "loading_text_afternoon_1";
  if (hour >= 18 && hour < 22)
    return "loading_text_evening_1";
  return "loading_text_midnight_1";
}

std::string EarlyLocalization::GetLoadingTextKey()
{
  return GetLoadingTextKey(int(std::int64_t(Clock::DeviceTime() + Clock::UtcOffset()) / 3600 % 24));
}

}  // namespace vessa
