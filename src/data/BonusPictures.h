#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/PicData.h"
#include "data/Props.h"

namespace vessa {

enum class RedeemingRewardType : std::int32_t;
struct TempData_RewardInfoConfig;
struct PromisedRewards;

// Pictures that are a present for this player: he has neither won nor painted them. Only
// PromisedRewards::ForPlayer() finds some, which also knows what he gets in place of all others. So no screen
// and no payment can go past it.
class PrizePictures {
public:
  PrizePictures() = default;
  const std::vector<std::string>& GetNames() const { return m_names; }
  bool IsEmpty() const { return m_names.empty(); }
  PrizePictures Only(const std::string& picName) const;  // none, if it isn't one of them

private:
  friend PromisedRewards;

  std::vector<std::string> m_names;
};

// Pictures that the player has won, and what links to events have brought him.
namespace DataHelper {

// All of them are his, also those whose records nobody knows yet: they show as soon as the server has told
// about them. The last one stands first. False: he has them all.
bool TryAddPicsToBonusList(const PrizePictures& pictures);
// The same for what is his already, as his records tell: won on another device, for instance, or turned over
// as a card. Nothing is promised or paid by that.
bool RestoreWonPictures(const std::vector<std::string>& picNames);
bool IsPicInBonusList(const std::string& picName);
// Whether it can still be a present: he has neither won nor painted it. So can one whose record is on its
// way.
bool CanWinPicture(const std::string& picName);
std::vector<PicDataPtr> GetFacebookPicList();  // the newest first
PicDataPtr GetFacebookPic(const std::string& picName);

PropType ToPropType(RedeemingRewardType type);  // what nobody knows is a hint
bool IsExistEvent(const std::string& eventId);  // he has its reward; so it is without an id
std::vector<AddPropInfo> GetProps(const TempData_RewardInfoConfig& reward);  // that an event promises
// Pays them, once.
void GatherRedeemingReward(const std::string& eventId, const TempData_RewardInfoConfig& reward);

}  // namespace DataHelper

}  // namespace vessa
