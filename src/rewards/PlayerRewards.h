#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "data/BonusPictures.h"
#include "data/HeldProps.h"
#include "data/Props.h"
#include "rewards/RewardItem.h"

namespace vessa {

// Reward for a level of an event, as the server's settings contain it.
struct ActivityNetConfig_Reward {
  std::string pic_id;  // names of pictures, separated by commas
  int cnt_hint = 0;
  int cnt_bucket = 0;
  int cnt_ad_hint = 0;  // number of video tokens
  int cnt_npk = 0;
};
REFLECT(ActivityNetConfig_Reward, pic_id, cnt_hint, cnt_bucket, cnt_ad_hint, cnt_npk)

class PlayerRewards;

// Rewards as configured in tables or by the server, the same for all players. They may contain pictures that
// a player already has, so they can't be shown or paid directly. ForPlayer() returns what the player really
// gets.
struct PromisedRewards {
  // hints, tokens, buckets and nutrients
  std::vector<AddPropInfo> props;
  std::vector<std::string> pictures;
  // Props for a player who already has all of these pictures. If empty, he gets two hints for each picture
  // that he already has.
  std::vector<AddPropInfo> instead;

  PromisedRewards() = default;
  explicit PromisedRewards(const ActivityNetConfig_Reward& reward);
  // increases the count if the type is already there; ignores counts below 1
  void AddProp(PropType type, int count);
  // Adds the type at index "place" of "types", a list in the order in which an event's settings number their
  // reward types. Does nothing if the index is invalid.
  void AddProp(std::span<const PropType> types, std::size_t place, int count);
  void AddPictures(const std::string& picNames);  // picture names, separated by commas

  PlayerRewards ForPlayer() const;
  bool IsEmpty() const { return props.empty() && pictures.empty(); }
};

// Rewards that this player gets, to be shown and paid. PromisedRewards::ForPlayer() creates them.
class PlayerRewards {
public:
  PlayerRewards() = default;

  const std::vector<AddPropInfo>& GetProps() const { return m_props; }
  const PrizePictures& GetPictures() const { return m_pictures; }
  // number of hints in GetProps() that replace pictures which the player already has
  int GetHintsForPictures() const { return m_hintsForPictures; }
  bool IsEmpty() const { return m_props.empty() && m_pictures.IsEmpty(); }
  // returns all rewards to show; nutrients and pictures come first
  std::vector<RewardItem::RewardData> GetItems() const;
  // returns a copy with only this picture, for players who can choose one
  PlayerRewards WithOnly(const std::string& picName) const;

  // Adds the rewards to the player's data. Call this in the same Files::Together scope as the change that
  // earns them.
  void Give(PropChangedReason reason) const;
  // Like Give(), but the counters on the screen change only during Show(), or when the last copy of this
  // object is destroyed.
  void Pay(PropChangedReason reason);
  // Shows the rewards to the player: first the gift, then hints, tokens and buckets flying to their counters,
  // then a won picture, and at last nutrients flying to theirs. "title" is a translated text; empty: the
  // default title. onEnd is called once after the last of these windows has closed, also if there is nothing
  // to show. Nutrients may still be flying then.
  void Show(Ref<const Tracked> owner, const std::string& title, std::function<void()> onEnd = {});
  // Shows which rewards the player can earn. "title" is a translated text that says how.
  void Preview(const std::string& title) const;

private:
  friend PromisedRewards;

  std::vector<AddPropInfo> m_props;
  PrizePictures m_pictures;
  int m_hintsForPictures = 0;
  std::shared_ptr<HeldProps> m_held;
};

}  // namespace vessa
