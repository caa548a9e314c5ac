#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/BaseSaveData.h"
#include "data/ConditionHelper.h"
#include "engine/base/DateTime.h"
#include "paint/ClickPaintRecord.h"
#include "rewards/PlayerRewards.h"

namespace vessa {

struct TempData_FlipCardInfo;

// The save file contains the numbers of these enum values, so their order must not change.
enum class FlipCardTaskTypeEnum : std::int32_t { Login, WatchAd, FinishOnePic, FinishMultiPic };
REFLECT_ENUM(FlipCardTaskTypeEnum, Login, WatchAd, FinishOnePic, FinishMultiPic)
enum class FlipCardTaskRefreshEnum : std::int32_t { Daily, Solid };
enum class FlipCardTaskState : std::int32_t { NotFinish, FinishedWithoutClaim, HaveClaim };

// A card with its picture.
struct FlipCardActivityPicData {
  std::string picName;
  bool haveFlip = false;
};
REFLECT(FlipCardActivityPicData, picName, haveFlip)

// A task of the flip card event. Each one earns one token.
struct FlipCardTask {
  FlipCardTaskTypeEnum type{};
  FlipCardTaskRefreshEnum refreshType{};
  FlipCardTaskState taskState{};
  DateTime refreshDt;  // time when taskState was last reset for a new day
};
REFLECT(FlipCardTask, type, refreshType, taskState, refreshDt)

// One flip card event: pictures that lie face down on cards, and a prize for painting all of them.
struct FlipCardActivityData {
  int id = 0;
  bool haveShowMainWindow = false;
  DateTime StartDt, EndDt;
  std::string titleKey, descKey;
  std::vector<FlipCardActivityPicData> containPicNameArray;
  bool haveClaimRewardPic = false;
  int hintsForPrize = 0;  // hints that the player got because he already had the prize picture; 0: none
  std::vector<std::string> rewardsPicNameArray;  // Only the first picture is the prize.
  int tokenCount = 0;
  int finishedPicCount = 0;  // pictures finished today, at most 4
  std::vector<FlipCardTask> taskArray;
  std::vector<ConditionData> conditions;
  std::vector<std::shared_ptr<ClickPaintRecord>> picRecord;

  static FlipCardActivityData Copy(const TempData_FlipCardInfo& info, DateTime now);
  // copies the server's new data, but keeps the player's progress and all earlier cards
  void Update(const FlipCardActivityData& fresh);

  const FlipCardTask* FindTask(FlipCardTaskTypeEnum type) const;
  FlipCardTask* FindTask(FlipCardTaskTypeEnum type, FlipCardTaskState state);
  FlipCardActivityPicData* FindCard(const std::string& picName);
  bool Has(const std::string& picName) const;  // whether the picture is on a card or is a prize

  std::string GetPrize() const { return rewardsPicNameArray.empty() ? "" : rewardsPicNameArray.front(); }
  PlayerRewards GetPresent() const;  // what the player would get now as the prize
  int CountPainted() const;          // number of cards that are turned and whose picture is painted
  bool IsAllPainted() const;
  bool IsPrizeWaiting() const;
  int CountFinished() const;  // CountPainted(), plus 1 if the prize picture was received and painted
  bool IsSomethingClaimable() const;
  bool HasTaskLeft() const;     // whether a task can still earn a token today
  bool WaitsForPlayer() const;  // whether the event's entrance shows a red dot
};
REFLECT(FlipCardActivityData, id, haveShowMainWindow, StartDt, EndDt, titleKey, descKey, containPicNameArray,
        haveClaimRewardPic, hintsForPrize, rewardsPicNameArray, tokenCount, finishedPicCount, taskArray,
        conditions, picRecord)

// The save file with all flip card events.
struct FlipCardActivitySaveData : BaseSaveData {
  // events in the order in which the server announced them
  std::vector<std::shared_ptr<FlipCardActivityData>> activityDataArray;
};
REFLECT_FROM(FlipCardActivitySaveData, BaseSaveData, activityDataArray)

}  // namespace vessa
