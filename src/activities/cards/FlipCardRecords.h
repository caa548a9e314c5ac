#pragma once

#include <memory>
#include <string>
#include <vector>

#include "config/ConditionHelper.h"
#include "data/BaseSaveData.h"
#include "engine/base/DateTime.h"
#include "paint/ClickPaintRecord.h"
#include "rewards/PlayerRewards.h"

namespace vessa {

struct TempData_FlipCardInfo;

// The numbers of all of these are stored.
enum class FlipCardTaskTypeEnum : std::int32_t { Login, WatchAd, FinishOnePic, FinishMultiPic };
REFLECT_ENUM(FlipCardTaskTypeEnum, Login, WatchAd, FinishOnePic, FinishMultiPic)
enum class FlipCardTaskRefreshEnum : std::int32_t { Daily, Solid };
enum class FlipCardTaskState : std::int32_t { NotFinish, FinishedWithoutClaim, HaveClaim };

struct FlipCardActivityPicData {
  std::string picName;
  bool haveFlip = false;
};
REFLECT(FlipCardActivityPicData, picName, haveFlip)

// Each brings one token.
struct FlipCardTask {
  FlipCardTaskTypeEnum type{};
  FlipCardTaskRefreshEnum refreshType{};
  FlipCardTaskState taskState{};
  DateTime refreshDt;  // when its day has begun
};
REFLECT(FlipCardTask, type, refreshType, taskState, refreshDt)

// Pictures that lie face down for some days, and a prize for who has painted them all.
struct FlipCardActivityData {
  int id = 0;
  bool haveShowMainWindow = false;
  DateTime StartDt, EndDt;
  std::string titleKey, descKey;
  std::vector<FlipCardActivityPicData> containPicNameArray;
  bool haveClaimRewardPic = false;
  int hintsForPrize = 0;                         // what he got in place of a prize that he had
  std::vector<std::string> rewardsPicNameArray;  // the first is the prize
  int tokenCount = 0;
  int finishedPicCount = 0;  // today, up to 4
  std::vector<FlipCardTask> taskArray;
  std::vector<ConditionData> conditions;
  std::vector<std::shared_ptr<ClickPaintRecord>> picRecord;

  static FlipCardActivityData Copy(const TempData_FlipCardInfo& info, DateTime now);
  void Update(const FlipCardActivityData& fresh);  // what the server says now; what the player has done stays

  const FlipCardTask* FindTask(FlipCardTaskTypeEnum type) const;
  FlipCardTask* FindTask(FlipCardTaskTypeEnum type, FlipCardTaskState state);
  FlipCardActivityPicData* FindCard(const std::string& picName);
  bool Has(const std::string& picName) const;  // as a card or as a prize

  std::string GetPrize() const { return rewardsPicNameArray.empty() ? "" : rewardsPicNameArray.front(); }
  PlayerRewards GetPresent() const;  // what he gets, before he has it
  int CountPainted() const;          // cards that were turned and painted
  bool IsAllPainted() const;
  bool IsPrizeWaiting() const;
  int CountFinished() const;  // the prize too
  bool IsSomethingClaimable() const;
  bool HasTaskLeft() const;     // that brings a token today
  bool WaitsForPlayer() const;  // anything that a red point should tell
};
REFLECT(FlipCardActivityData, id, haveShowMainWindow, StartDt, EndDt, titleKey, descKey, containPicNameArray,
        haveClaimRewardPic, hintsForPrize, rewardsPicNameArray, tokenCount, finishedPicCount, taskArray,
        conditions, picRecord)

struct FlipCardActivitySaveData : BaseSaveData {
  std::vector<std::shared_ptr<FlipCardActivityData>> activityDataArray;  // in the order in which they came
};
REFLECT_FROM(FlipCardActivitySaveData, BaseSaveData, activityDataArray)

}  // namespace vessa
