#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "framework/tools/MyVector2Int.h"

namespace vessa::dig {

// What all dig games store.
struct DigRecord {
  int activity_id = 0;
  int token = 0;                             // hammers or shovels
  std::vector<MyVector2Int> haveHitIndexV2;  // the broken blocks of the present board
  std::int64_t preAdTimeTick = 0;            // when the last video was counted
  MyVector2Int watchAdCountV2;               // a day of the year, and the videos of that day

  void FixData();  // what no game has written

protected:
  void Begin(int id, int tokens);
  bool IsAheadOf(const DigRecord& other) const;  // on the same board
};
REFLECT(DigRecord, activity_id, token, haveHitIndexV2, preAdTimeTick, watchAdCountV2)

struct DigSaveData : DigRecord {
  int curLevelIndex = 0;  // the number of boards: all are done
  int preFreeTokenDay = -1;

  int GetLevel() const { return curLevelIndex; }
  void SetLevel(int level) { curLevelIndex = level; }
  std::optional<int> GetFreeTokenDay() const { return preFreeTokenDay; }
  void SetFreeTokenDay(int day) { preFreeTokenDay = day; }
  void CountPainted(int) {}
  void Reset(int id);  // hammers that were taken today stay taken
  bool IsAheadOf(const DigSaveData& other) const;
  void FixData();
};
REFLECT_FROM(DigSaveData, DigRecord, curLevelIndex, preFreeTokenDay)

struct SaveData_SeasonDig : DigRecord {
  int levelIndex = 0;  // grows for ever
  int haveCollectToken_byPaint = 0;

  int GetLevel() const { return levelIndex; }
  void SetLevel(int level) { levelIndex = level; }
  static std::optional<int> GetFreeTokenDay() { return {}; }
  void SetFreeTokenDay(int) {}
  void CountPainted(int tokens) { haveCollectToken_byPaint += tokens; }
  void Reset(int id);
  bool IsAheadOf(const SaveData_SeasonDig& other) const;
  void FixData();
};
REFLECT_FROM(SaveData_SeasonDig, DigRecord, levelIndex, haveCollectToken_byPaint)

}  // namespace vessa::dig
