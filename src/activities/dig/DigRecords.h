#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "framework/tools/MyVector2Int.h"

namespace vessa::dig {

// Saved data that all dig games have.
struct DigRecord {
  int activity_id = 0;
  int token = 0;                             // number of hammers or shovels that the player has
  std::vector<MyVector2Int> haveHitIndexV2;  // cells of the current board whose blocks are broken
  std::int64_t preAdTimeTick = 0;            // Unix time in seconds of the last video that earned tokens
  MyVector2Int watchAdCountV2;               // x: a day of the year, y: number of videos watched on that day

  void FixData();  // corrects impossible values from damaged files

protected:
  void Begin(int id, int tokens);
  bool IsAheadOf(const DigRecord& other) const;  // compares progress on the same board
};
REFLECT(DigRecord, activity_id, token, haveHitIndexV2, preAdTimeTick, watchAdCountV2)

// Saved data of the treasure hunt.
struct DigSaveData : DigRecord {
  int curLevelIndex = 0;  // index of the current board; equals the number of boards when all are finished
  int preFreeTokenDay = -1;

  int GetLevel() const { return curLevelIndex; }
  void SetLevel(int level) { curLevelIndex = level; }
  std::optional<int> GetFreeTokenDay() const { return preFreeTokenDay; }
  void SetFreeTokenDay(int day) { preFreeTokenDay = day; }
  void CountPainted(int) {}
  // Starts an empty record. Keeps preFreeTokenDay, so that today's free hammers can't be taken twice.
  void Reset(int id);
  bool IsAheadOf(const DigSaveData& other) const;
  void FixData();
};
REFLECT_FROM(DigSaveData, DigRecord, curLevelIndex, preFreeTokenDay)

// Saved data of the dig game in the garden.
struct SaveData_SeasonDig : DigRecord {
  int levelIndex = 0;  // number of finished boards; grows without limit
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
