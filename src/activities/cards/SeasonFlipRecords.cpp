/*
 * Converts a card's settings into rewards and orders and repairs the saved records of the game.
 */
#include "activities/cards/SeasonFlipRecords.h"

#include <algorithm>
#include <tuple>

#include "activities/common/LimitCount.h"

namespace vessa {

PromisedRewards LevelReward_SeasonFlip::GetRewards() const
{
  // Indexed by the type's value minus 1, so the order must follow the enum: Bucket is 3 and finds
  // types[2]. Pic only fills the position of Picture, which takes the other branch.
  static constexpr PropType types[] = {PropType::Hint, PropType::VideoToken, PropType::Bucket, PropType::Pic,
                                       PropType::Npk};
  PromisedRewards rewards;
  if (IsPicture())
    rewards.AddPictures(para_str);
  else
    rewards.AddProp(types, std::size_t(reward) - 1, para_int);
  return rewards;
}

LevelReward_SeasonFlip LevelReward_SeasonFlip::ForPlayer() const
{
  if (!IsPicture() || GetRewards().IsEmpty())
    return *this;
  const PlayerRewards rewards = GetRewards().ForPlayer();
  LevelReward_SeasonFlip here{.reward = reward, .weight = weight};
  // Joins the names that are left for this player. Only if there are none does the card become
  // hints.
  for (const std::string& picture : rewards.GetPictures().GetNames())
    here.para_str += (here.para_str.empty() ? "" : ",") + picture;
  if (rewards.GetPictures().IsEmpty()) {
    here.reward = RewardType_SeasonFlip::Hint;
    here.para_int = rewards.GetHintsForPictures();
  }
  return here;
}

void SaveData_SeasonFlip::Reset(int id)
{
  *this = {.activity_id = id, .token = 1};
}

bool SaveData_SeasonFlip::IsAheadOf(const SaveData_SeasonFlip& other) const
{
  const auto progress = [](const SaveData_SeasonFlip& save) {
    return std::tuple(save.chapterIndex, save.CountTurned(), save.token);
  };
  // Tuples compare from left to right: round 2 with one turned card is ahead of round 1 with
  // eight. Tokens decide only if both are equal.
  return progress(*this) > progress(other);
}

void SaveData_SeasonFlip::FixData()
{
  token = LimitCount(token);
  chapterIndex = std::max(chapterIndex, 0);
  std::vector<int> places;
  // Keeps the order, since it links cards to rewards: 4, 4, 12, 0 becomes 4, 0.
  for (const int place : list_haveFlipCardIndex) {
    if (place >= 0 && place < cards && std::ranges::find(places, place) == places.end())
      places.push_back(place);
  }
  list_haveFlipCardIndex = std::move(places);
}

}  // namespace vessa
