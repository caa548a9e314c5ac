#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "data/BaseSaveData.h"
#include "engine/base/DateTime.h"
#include "engine/base/Math.h"

// What the player has done in Easter week: four scenes with an egg each, and four gifts.
namespace vessa {

// They go forward only, a step at a time.
enum class EasterActivityGiftStatus : std::int32_t { None, CanReceive, Received };
enum class EasterActivityLevelStatus : std::int32_t {
  locked,
  canUnlock,  // waits for a touch
  unlocked,   // its egg was never seen
  finished
};

struct EasterActivityGiftInfo {
  int id = 0;  // from 1
  EasterActivityGiftStatus status{};

  std::pair<int, int> GetGiftReward() const;  // hints and video tokens
};
REFLECT(EasterActivityGiftInfo, id, status)

struct EasterActivityLevelData {
  int id = 0;  // from 1; the egg's scene is one less
  DateTime unlockDt;
  EasterActivityLevelStatus status{};

  bool CanUnlockByAd(DateTime now) const;  // it opens within a day
};
REFLECT(EasterActivityLevelData, id, unlockDt, status)

struct Vector2Data {
  float x = 0, y = 0;
};
REFLECT(Vector2Data, x, y)

struct StickerRecord {
  int index = 0;
  Vector2Data deltaPos;  // from the middle of the egg's square, which is 948 units wide

  void SetV2(float x, float y) { deltaPos = {x, y}; }
  Vec2 GetV2() const { return {deltaPos.x, deltaPos.y}; }
};
REFLECT(StickerRecord, index, deltaPos)

// A decorated egg. Without a choice an index is -1.
struct EasterGameRecord {
  int screenWidth = 0, screenHeight = 0;  // where it was begun
  int sceneIndex = 0;
  int baseColorIndex = -1, patternIndex = -1, expressionIndex = -1;
  bool haveRemoveWaterMark_0 = false, haveRemoveWaterMark_1 = false;  // stay as they are
  bool haveRemoveWaterMark_2 = false, haveRemoveWaterMark_3 = false;
  std::vector<StickerRecord> stickerRecords;  // the last one lies on top
  bool haveFinishedOnce = false;              // one decoration of each kind has been on it

  void SetAsLastSiblingOrderWithId(int id);
};
REFLECT(EasterGameRecord, screenWidth, screenHeight, sceneIndex, baseColorIndex, patternIndex,
        expressionIndex, haveRemoveWaterMark_0, haveRemoveWaterMark_1, haveRemoveWaterMark_2,
        haveRemoveWaterMark_3, stickerRecords, haveFinishedOnce)

enum class SelectType : std::int32_t { Color, Sticker, Emoji, Pattern };
REFLECT_ENUM(SelectType, Color, Sticker, Emoji, Pattern)

struct TotalEasterGameRecord {
  std::vector<EasterGameRecord> totalRecord;  // one for each scene at most
  std::vector<int> haveWatchAd;               // decorations that a video has opened

  // As they are stored there.
  static int CalcNumWithEggType(SelectType type, int index) { return int(type) * 100 + index; }
  bool IsOpenedByVideo(SelectType type, int index) const;
  void MarkRemoveAd(SelectType type, int index);

  EasterGameRecord* GetRecord(int sceneIndex);  // null: nobody has touched this egg
  EasterGameRecord& UseNewRecord(int sceneIndex);
};
REFLECT(TotalEasterGameRecord, totalRecord, haveWatchAd)

struct EasterActivityData {
  DateTime startDt, endDt;
  std::vector<EasterActivityGiftInfo> giftInfos;
  std::vector<EasterActivityLevelData> levelDatas;
  bool needShowRedTip = false;  // the player was never here
  TotalEasterGameRecord gameRecord;
  float gameTime = 0;  // seconds of this visit
  bool IsOpne = false;

  int GetUnlockLevelCount() const;
  int GetLockedLevelCount() const;
  EasterActivityGiftInfo* GetGiftInfo(int id);
  EasterActivityLevelData* GetLevelData(int id);
  EasterActivityGiftInfo* GetCanReceiveGiftInfo();  // the first
  bool CanShowRedTip() const;
};
REFLECT(EasterActivityData, startDt, endDt, giftInfos, levelDatas, needShowRedTip, gameRecord, gameTime,
        IsOpne)

struct EasterActivitySaveData : BaseSaveData {
  std::shared_ptr<EasterActivityData> easterActivityData;  // null until the player's first Easter
};
REFLECT_FROM(EasterActivitySaveData, BaseSaveData, easterActivityData)

}  // namespace vessa
