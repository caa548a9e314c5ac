#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "data/BaseSaveData.h"
#include "engine/base/DateTime.h"
#include "engine/base/Math.h"

// Saved data of the Easter event: four scenes with an egg each, and the gifts for opening them.
namespace vessa {

// Gifts and levels go through these statuses one by one and never back.
enum class EasterActivityGiftStatus : std::int32_t { None, CanReceive, Received };
enum class EasterActivityLevelStatus : std::int32_t {
  locked,
  canUnlock,  // the scene can be opened with a touch
  unlocked,   // the scene is open, but the player hasn't opened its egg yet
  finished
};

// A gift. The player can take it when he has opened as many scenes as its ID says. Gift 1 is empty and counts
// as received from the start.
struct EasterActivityGiftInfo {
  int id = 0;  // ID of the gift, starting with 1
  EasterActivityGiftStatus status{};

  std::pair<int, int> GetGiftReward() const;  // returns the number of hints and the number of video tokens
};
REFLECT(EasterActivityGiftInfo, id, status)

// A level: a scene with an egg to decorate. One more level becomes available each day.
struct EasterActivityLevelData {
  int id = 0;  // ID of the level, starting with 1. The scene index of the level's egg is id - 1.
  DateTime unlockDt;
  EasterActivityLevelStatus status{};

  // Whether the player can unlock the scene early with a video. That is possible in the last 24 hours before
  // the scene unlocks by itself.
  bool CanUnlockByAd(DateTime now) const;
};
REFLECT(EasterActivityLevelData, id, unlockDt, status)

// A position that is saved as an object with x and y. JSON stores a Vec2 as a text instead.
struct Vector2Data {
  float x = 0, y = 0;
};
REFLECT(Vector2Data, x, y)

// A sticker on a decorated egg.
struct StickerRecord {
  int index = 0;
  Vector2Data deltaPos;  // relative to the centre of the egg's square, which is 948 canvas units wide

  void SetV2(float x, float y) { deltaPos = {x, y}; }
  Vec2 GetV2() const { return {deltaPos.x, deltaPos.y}; }
};
REFLECT(StickerRecord, index, deltaPos)

// A decorated egg. An index of -1 means that nothing was chosen.
struct EasterGameRecord {
  int screenWidth = 0, screenHeight = 0;  // screen size in pixels when the egg was started
  int sceneIndex = 0;
  int baseColorIndex = -1, patternIndex = -1, expressionIndex = -1;
  // These four flags aren't used. They are kept because older saves contain them.
  bool haveRemoveWaterMark_0 = false, haveRemoveWaterMark_1 = false;
  bool haveRemoveWaterMark_2 = false, haveRemoveWaterMark_3 = false;
  std::vector<StickerRecord> stickerRecords;  // stickers on the egg in z-order, the topmost one last
  // true once the egg has had one decoration of each kind at the same time; false again after a reset
  bool haveFinishedOnce = false;

  void SetAsLastSiblingOrderWithId(int id);
};
REFLECT(EasterGameRecord, screenWidth, screenHeight, sceneIndex, baseColorIndex, patternIndex,
        expressionIndex, haveRemoveWaterMark_0, haveRemoveWaterMark_1, haveRemoveWaterMark_2,
        haveRemoveWaterMark_3, stickerRecords, haveFinishedOnce)

enum class SelectType : std::int32_t { Color, Sticker, Emoji, Pattern };
REFLECT_ENUM(SelectType, Color, Sticker, Emoji, Pattern)

// The player's eggs, and the decorations that he has unlocked.
struct TotalEasterGameRecord {
  std::vector<EasterGameRecord> totalRecord;  // the eggs that the player has opened, one for each scene
  std::vector<int> haveWatchAd;  // decorations unlocked with videos, as numbers from CalcNumWithEggType()

  // Returns the number that stands for a decoration in haveWatchAd.
  static int CalcNumWithEggType(SelectType type, int index) { return int(type) * 100 + index; }
  bool IsOpenedByVideo(SelectType type, int index) const;
  void MarkRemoveAd(SelectType type, int index);

  EasterGameRecord* GetRecord(int sceneIndex);  // null if the player has never opened this egg
  EasterGameRecord& UseNewRecord(int sceneIndex);
};
REFLECT(TotalEasterGameRecord, totalRecord, haveWatchAd)

// The player's data of one Easter event.
struct EasterActivityData {
  DateTime startDt, endDt;
  std::vector<EasterActivityGiftInfo> giftInfos;
  std::vector<EasterActivityLevelData> levelDatas;
  bool needShowRedTip = false;  // true for a new event until the player opens its window
  TotalEasterGameRecord gameRecord;
  float gameTime = 0;  // seconds in the event's windows since the last report about the visit
  bool IsOpne = false;

  int GetUnlockLevelCount() const;
  int GetLockedLevelCount() const;
  EasterActivityGiftInfo* GetGiftInfo(int id);
  EasterActivityLevelData* GetLevelData(int id);
  EasterActivityGiftInfo* GetCanReceiveGiftInfo();  // first gift that can be received; null if there is none
  bool CanShowRedTip() const;
};
REFLECT(EasterActivityData, startDt, endDt, giftInfos, levelDatas, needShowRedTip, gameRecord, gameTime,
        IsOpne)

// The save file of the Easter event.
struct EasterActivitySaveData : BaseSaveData {
  std::shared_ptr<EasterActivityData> easterActivityData;  // null until the player's first Easter event
};
REFLECT_FROM(EasterActivitySaveData, BaseSaveData, easterActivityData)

}  // namespace vessa
