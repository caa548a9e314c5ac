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

// Prize pictures that are new for this player: neither won nor started yet. Only PromisedRewards::ForPlayer()
// creates such lists; it also decides what replaces pictures that the player already has.
// TryAddPicsToBonusList() takes this type, so that no prize is given without that check.
class PrizePictures {
public:
  PrizePictures() = default;
  const std::vector<std::string>& GetNames() const { return m_names; }
  bool IsEmpty() const { return m_names.empty(); }
  // Returns a list with just this picture, or an empty list if the picture isn't one of these prizes.
  PrizePictures Only(const std::string& picName) const;

private:
  friend PromisedRewards;

  std::vector<std::string> m_names;
};

// Functions for the pictures that the player has won, and for rewards of events that are opened by a link
namespace DataHelper {

// Adds prizes to the top of the player's won pictures, the last one first. Pictures without a catalogue entry
// are shown as soon as the server has sent it. Returns false if the player already has all of them.
bool TryAddPicsToBonusList(const PrizePictures& pictures);
// Adds pictures that already belong to the player according to other saved data, for example won on another
// device. Gives no other reward. Returns false if nothing is new.
bool RestoreWonPictures(const std::vector<std::string>& picNames);
bool IsPicInBonusList(const std::string& picName);
// Whether the picture can still be given as a prize: it is neither won nor started, and the server hasn't
// answered that it doesn't know the picture.
bool CanWinPicture(const std::string& picName);
// Returns the won pictures whose catalogue entries are known, newest first.
std::vector<PicDataPtr> GetFacebookPicList();
PicDataPtr GetFacebookPic(const std::string& picName);

PropType ToPropType(RedeemingRewardType type);  // Unknown types become hints.
// Whether the player has received the reward of this event. True for an empty ID.
bool IsExistEvent(const std::string& eventId);
// Returns the hints, tokens and other items that an event promises, without the pictures.
std::vector<AddPropInfo> GetProps(const TempData_RewardInfoConfig& reward);
// Gives the hints, tokens and other items of an event's reward, but not its pictures. Does nothing if the
// player has already received them.
void GatherRedeemingReward(const std::string& eventId, const TempData_RewardInfoConfig& reward);

}  // namespace DataHelper

}  // namespace vessa
