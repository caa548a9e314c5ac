#include "data/GlobalData.h"

#include <algorithm>

#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "framework/GameSystem.h"
#include "framework/tools/ParseHelper.h"

namespace vessa::GlobalData {

Flag::operator bool() const
{
  return GamePrefs::GetBool(key, fallback);
}

const Flag& Flag::operator=(bool value) const
{
  GamePrefs::SetBool(key, value);
  return *this;
}

Number::operator int() const
{
  return GamePrefs::GetInt(key, fallback);
}

const Number& Number::operator=(int value) const
{
  GamePrefs::SetInt(key, value);
  return *this;
}

Text::operator std::string() const
{
  return GamePrefs::GetString(key);
}

const Text& Text::operator=(const std::string& value) const
{
  GamePrefs::SetString(key, value);
  return *this;
}

Day::operator DateTime() const
{
  return ParseHelper::ParseStringToDateTime(GamePrefs::GetString(key), DataHelper::GetTime());
}

const Day& Day::operator=(DateTime value) const
{
  GamePrefs::SetString(key, ParseHelper::ParseDateTimeToString(value));
  return *this;
}

static constexpr char registerDate[] = "user_register_date", isNewForm[] = "user_register_date_newType";

bool TryGetRegisterDateTime(DateTime& date)
{
  const std::string text = GamePrefs::GetString(registerDate);
  date = ParseHelper::ParseStringToDateTime(text, DateTime::Min());
  if (date != DateTime::Min())
    // The flag isNewForm isn't checked, because it is lost if the program is killed before its next save.
    return true;
  if (GamePrefs::GetBool(isNewForm)) {
    Log::Error("TryGetRegisterDateTime 新的解析方式获取失败, str = " + text);
  } else if (const std::int64_t ticks = ParseHelper::TryParseLong(text, 0);
             ticks > 0 && ticks <= DateTime::Max().Ticks()) {
    date = DateTime(ticks);  // older versions stored DateTime ticks
    SetRegisterDateTime(date);
    return true;
  }
  date = DataHelper::GetTime();
  return false;
}

void SetRegisterDateTime(DateTime date)
{
  GamePrefs::SetString(registerDate, ParseHelper::ParseDateTimeToString(date));
  GamePrefs::SetBool(isNewForm, true);
}

void CountRetentionDays(DateTime now)
{
  DateTime registered;
  TryGetRegisterDateTime(registered);
  const int days = (now.Date() - registered.Date()).Days();
  // A first start in the future means that the clock was wrong then. The number of earlier active days is
  // used instead.
  retentionDayCount = days < 0 ? std::max(1, activeDayCount - 1) : days + 1;
}

static constexpr char dailyShown[] = "__TodayFirstShowDailyRedPoint";

bool IsTodayFirstShowDailyRedPoint()
{
  const DateTime shown =
      ParseHelper::ParseStringToDateTime(GamePrefs::GetString(dailyShown), DateTime::Min());
  return shown.Date() != DataHelper::GetDate();
}

void MarkDailyShown()
{
  GamePrefs::SetString(dailyShown, ParseHelper::ParseDateTimeToString(DataHelper::GetTime()));
}

bool isInApp()
{
  return GameSystem::IsInApp();
}

static PerRun<Run> run;

Run& OfThisRun()
{
  return *run;
}

}  // namespace vessa::GlobalData
