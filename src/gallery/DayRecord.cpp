#include "gallery/DayRecord.h"

#include "data/DataHelper.h"
#include "data/GamePrefs.h"

namespace vessa {

static std::string Today()
{
  return std::to_string(DataHelper::GetDate().Ticks()) + "|";
}

std::string DayRecord::Read(const std::string& key)
{
  const std::string record = GamePrefs::GetString(key), today = Today();
  return record.starts_with(today) ? record.substr(today.size()) : "";
}

void DayRecord::Write(const std::string& key, const std::string& text)
{
  GamePrefs::SetString(key, Today() + text);
}

}  // namespace vessa
