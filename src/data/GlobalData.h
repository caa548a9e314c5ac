#pragma once

#include <string>

#include "engine/base/DateTime.h"
#include "framework/Engine.h"

// Values about the player that are stored as preferences. Reading or assigning one of these constants reads
// or writes its preference.
namespace vessa::GlobalData {

// Types for preferences of different kinds. Each object holds its key.
struct Flag {
  const char* key;
  bool fallback = false;

  operator bool() const;
  const Flag& operator=(bool value) const;
};
struct Number {
  const char* key;
  int fallback = 0;

  operator int() const;
  const Number& operator=(int value) const;
};
struct Text {
  const char* key;

  operator std::string() const;
  const Text& operator=(const std::string& value) const;
};
struct Day {  // a date without time; returns the current date if none is stored
  const char* key;

  operator DateTime() const;
  const Day& operator=(DateTime value) const;
};

inline constexpr Text CountryCode{"_country_code_"};
inline constexpr Number appLaunchDailyCount{"_AppLaunchDailyCount"};
inline bool isDailyFirstEnter()
{
  return appLaunchDailyCount == 1;
}
inline constexpr Day lastLoginDateTime{"last_login_time"};
inline constexpr Day lastLoginDateTimeCache{"last_login_time_cache"};
inline constexpr Number activeDayCount{"active_day_count"};
inline constexpr Number retentionDayCount{"retention_day_count"};
// Number of days by which developers have moved the clock
inline constexpr Number activeDateCount{"active_date_count"};
inline constexpr Flag HideDebugFlag{"hide_debug_flag", true};
inline constexpr Text InstallGameVersion{"InstallGameVersion"};
inline constexpr Text lastLoginGameVersion{"last_Login_GameVersion"};
inline constexpr Text lastUpdateGameVersion{"last_Update_GameVersion"};
inline constexpr Number UserGroupId{"__LocalGroupId", -1};
inline constexpr Text UserGroupIdSource{"__UserGroupIdSource"};
inline constexpr Number paintHighlightTextureIndex{"_PaintHighlightTextureIndex"};
inline constexpr Flag isAlreadyAutoZoomOnFirstClickInPainting{"_IsAlreadyAutoZoomOnFirstClickInPainting"};
inline constexpr Flag IsFinishedQuestionnaire{"_FinishedQuestionnaire"};
inline constexpr Text FinishedQuestionnaireData{"_FinishedQuestionnaireData"};
inline constexpr Number FaceBookGateLastOpenCount{"__FaceBookGateLastOpenCount", -1};
inline constexpr Number PetStatisticDateTimeStamp{"_PetStatisticDateRecord"};
inline constexpr Flag HaveUseUpAllProps{"_HaveUseUpAllProps"};
inline constexpr Flag IsReturnUser{"__IsReturnUser"};
inline constexpr Text CheckToLoginConfig{"CheckToLoginConfigKey"};

// Returns false and the current time if the date of the first start isn't known.
bool TryGetRegisterDateTime(DateTime& date);
void SetRegisterDateTime(DateTime date);
// Updates retentionDayCount: 1 on the day of the first start, 2 on the next day and so on.
void CountRetentionDays(DateTime now);

// Whether the player hasn't opened the Daily tab today.
bool IsTodayFirstShowDailyRedPoint();
void MarkDailyShown();

bool isInApp();  // false while the game is paused

// Values that aren't stored and apply only until the program ends
struct Run {
  bool isNewUser = false;
  bool dataInitFinished = false;
  int AlbumFinishPicCount = 1;
  bool IsInPaintGuide = false;
  double lastGlobalClickTime = -1;  // in seconds of game time
};
Run& OfThisRun();

}  // namespace vessa::GlobalData
