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

// As the server writes what a level brings.
struct ActivityNetConfig_Reward {
  std::string pic_id;  // names, separated by commas
  int cnt_hint = 0;
  int cnt_bucket = 0;
  int cnt_ad_hint = 0;  // video tokens
  int cnt_npk = 0;
};
REFLECT(ActivityNetConfig_Reward, pic_id, cnt_hint, cnt_bucket, cnt_ad_hint, cnt_npk)

class PlayerRewards;

// Props and pictures as tables, settings and the server write them: for everybody. They can name pictures
// that a player has, so they can be neither shown nor paid. What he gets is ForPlayer().
struct PromisedRewards {
  std::vector<AddPropInfo> props;
  std::vector<std::string> pictures;
  std::vector<AddPropInfo> instead;  // for who has all these pictures; empty: two hints for each that he has

  PromisedRewards() = default;
  explicit PromisedRewards(const ActivityNetConfig_Reward& reward);
  void AddProp(PropType type, int count);  // more of the same; nothing unless positive
  // "place" is that of its type among those that an event's settings know; nothing for any other.
  void AddProp(std::span<const PropType> types, std::size_t place, int count);
  void AddPictures(const std::string& picNames);  // separated by commas

  PlayerRewards ForPlayer() const;
  bool IsEmpty() const { return props.empty() && pictures.empty(); }
};

// What this player gets: what he is shown, and what is paid. It comes from PromisedRewards::ForPlayer() only.
class PlayerRewards {
public:
  PlayerRewards() = default;  // nothing

  const std::vector<AddPropInfo>& GetProps() const { return m_props; }
  const PrizePictures& GetPictures() const { return m_pictures; }
  int GetHintsForPictures() const { return m_hintsForPictures; }  // among the props, in place of his own
  bool IsEmpty() const { return m_props.empty() && m_pictures.IsEmpty(); }
  std::vector<RewardItem::RewardData> GetItems() const;      // nutrients and pictures before all others
  PlayerRewards WithOnly(const std::string& picName) const;  // for who may choose one of the pictures

  // Gives them. To be called within the Files::Together of what they are for.
  void Give(PropChangedReason reason) const;
  // The same, and until they are shown, the counters wait; they also go on when the last copy of this has
  // gone.
  void Pay(PropChangedReason reason);
  // The present, the flight of the props, then the picture that was won. "title" is ready to be read; without
  // one the window has its own. onEnd comes once, also when there is nothing to show.
  void Show(Ref<const Tracked> owner, const std::string& title, std::function<void()> onEnd = {});
  // What they are, beforehand. "title" tells what brings them, ready to be read.
  void Preview(const std::string& title) const;

private:
  friend PromisedRewards;

  std::vector<AddPropInfo> m_props;
  PrizePictures m_pictures;
  int m_hintsForPictures = 0;
  std::shared_ptr<HeldProps> m_held;
};

}  // namespace vessa
