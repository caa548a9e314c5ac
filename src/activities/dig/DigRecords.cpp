#include "activities/dig/DigRecords.h"

#include <algorithm>

#include "activities/common/LimitCount.h"

namespace vessa::dig {

void DigRecord::FixData()
{
  token = LimitCount(token);
  watchAdCountV2.y = std::max(watchAdCountV2.y, 0);
}

void DigRecord::Begin(int id, int tokens)
{
  activity_id = id;
  token = tokens;
  haveHitIndexV2.clear();
  preAdTimeTick = 0;
  watchAdCountV2 = {};
}

bool DigRecord::IsAheadOf(const DigRecord& other) const
{
  const auto broken = haveHitIndexV2.size(), otherBroken = other.haveHitIndexV2.size();
  return broken != otherBroken ? broken > otherBroken : token > other.token;
}

void DigSaveData::Reset(int id)
{
  Begin(id, 3);
  curLevelIndex = 0;
}

bool DigSaveData::IsAheadOf(const DigSaveData& other) const
{
  return curLevelIndex != other.curLevelIndex ? curLevelIndex > other.curLevelIndex
                                              : DigRecord::IsAheadOf(other);
}

void DigSaveData::FixData()
{
  DigRecord::FixData();
  curLevelIndex = std::max(curLevelIndex, 0);
}

void SaveData_SeasonDig::Reset(int id)
{
  Begin(id, 1);
  levelIndex = haveCollectToken_byPaint = 0;
}

bool SaveData_SeasonDig::IsAheadOf(const SaveData_SeasonDig& other) const
{
  return levelIndex != other.levelIndex ? levelIndex > other.levelIndex : DigRecord::IsAheadOf(other);
}

void SaveData_SeasonDig::FixData()
{
  DigRecord::FixData();
  levelIndex = std::max(levelIndex, 0);
}

}  // namespace vessa::dig
