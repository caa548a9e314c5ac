/*
 * Searches and updates the saved data of the Easter event. Entries are found by a linear search
 * for an ID, index or status, and the lookups return null if there is no match. The returned
 * pointers and references lead into the vectors themselves, so changes through them alter the data
 * directly, and they become invalid when the vector reallocates. Nothing is written to disk here;
 * storing is up to the caller.
 */
#include "activities/easter/EasterRecords.h"

#include <algorithm>

#include "engine/app/Application.h"

namespace vessa {

// A template because gifts and levels are separate types that share just the member "id".
template <class List>
static auto* FindById(List& list, int id)
{
  const auto found = std::ranges::find(list, id, [](const auto& each) { return each.id; });
  return found == list.end() ? nullptr : &*found;
}

std::pair<int, int> EasterActivityGiftInfo::GetGiftReward() const
{
  switch (id) {
    case 2:
    case 3:
      return {1, 0};
    case 4:
      return {3, 1};
    // Gift 1 and unknown IDs give zero hints and zero tokens.
    default:
      return {};
  }
}

bool EasterActivityLevelData::CanUnlockByAd(DateTime now) const
{
  // The comparison is strict: with exactly 24 hours left the result is still false. It remains
  // true after unlockDt for as long as the status is locked.
  return status == EasterActivityLevelStatus::locked && now.AddDays(1) > unlockDt;
}

void EasterGameRecord::SetAsLastSiblingOrderWithId(int id)
{
  const auto sticker = std::ranges::find(stickerRecords, id, &StickerRecord::index);
  // Rotating by one place moves the sticker to the top and keeps the order of the others: raising
  // 5 in 5, 2, 7 gives 2, 7, 5. An ID that isn't on the egg changes nothing.
  if (sticker != stickerRecords.end())
    std::rotate(sticker, sticker + 1, stickerRecords.end());
}

bool TotalEasterGameRecord::IsOpenedByVideo(SelectType type, int index) const
{
  // Sticker 7 is stored as 107, for example. Indexes must stay below 100, or they would run into
  // the numbers of the next kind.
  return std::ranges::count(haveWatchAd, CalcNumWithEggType(type, index)) > 0;
}

void TotalEasterGameRecord::MarkRemoveAd(SelectType type, int index)
{
  if (!IsOpenedByVideo(type, index))
    haveWatchAd.push_back(CalcNumWithEggType(type, index));
}

EasterGameRecord* TotalEasterGameRecord::GetRecord(int sceneIndex)
{
  const auto record = std::ranges::find(totalRecord, sceneIndex, &EasterGameRecord::sceneIndex);
  return record == totalRecord.end() ? nullptr : &*record;
}

EasterGameRecord& TotalEasterGameRecord::UseNewRecord(int sceneIndex)
{
  EasterGameRecord* const old = GetRecord(sceneIndex);
  // Reusing the old entry keeps one record for each scene. Adding a new one can move the others in
  // memory, so references obtained earlier must not be used afterwards.
  EasterGameRecord& record = old ? *old : totalRecord.emplace_back();
  const Vec2 screen = Application::GetScreenSize();
  // Assigning a whole record also resets what isn't named here: the decoration indexes return to
  // -1, and the stickers and haveFinishedOnce are cleared.
  record = {.screenWidth = int(screen.x), .screenHeight = int(screen.y), .sceneIndex = sceneIndex};
  return record;
}

int EasterActivityData::GetUnlockLevelCount() const
{
  return int(std::ranges::count_if(levelDatas, [](const EasterActivityLevelData& level) {
    return level.status >= EasterActivityLevelStatus::unlocked;
  }));
}

int EasterActivityData::GetLockedLevelCount() const
{
  // Scenes with status canUnlock are in neither this count nor GetUnlockLevelCount(), so the two
  // needn't add up to the number of levels.
  return int(
      std::ranges::count(levelDatas, EasterActivityLevelStatus::locked, &EasterActivityLevelData::status));
}

EasterActivityGiftInfo* EasterActivityData::GetGiftInfo(int id)
{
  return FindById(giftInfos, id);
}

EasterActivityLevelData* EasterActivityData::GetLevelData(int id)
{
  return FindById(levelDatas, id);
}

EasterActivityGiftInfo* EasterActivityData::GetCanReceiveGiftInfo()
{
  const auto gift =
      std::ranges::find(giftInfos, EasterActivityGiftStatus::CanReceive, &EasterActivityGiftInfo::status);
  return gift == giftInfos.end() ? nullptr : &*gift;
}

bool EasterActivityData::CanShowRedTip() const
{
  // A scene that could be opened early with a video doesn't count, because its status is still
  // locked.
  return needShowRedTip ||
         std::ranges::count(giftInfos, EasterActivityGiftStatus::CanReceive,
                            &EasterActivityGiftInfo::status) > 0 ||
         std::ranges::count(levelDatas, EasterActivityLevelStatus::canUnlock,
                            &EasterActivityLevelData::status) > 0;
}

}  // namespace vessa
