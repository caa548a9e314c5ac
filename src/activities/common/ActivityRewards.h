#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <vector>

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

// Props and pictures that an event promises, pays and shows. Settings and tables can name pictures that the
// player has, so whoever shows or pays them takes what ForPlayer() gives.
struct ActivityRewards {
  std::vector<AddPropInfo> props;
  std::vector<std::string> pictures;

  ActivityRewards() = default;
  explicit ActivityRewards(const ActivityNetConfig_Reward& reward);
  void AddProp(PropType type, int count);  // more of the same; nothing unless positive
  // "place" is that of its type among those that an event's settings know; nothing for any other.
  void AddProp(std::span<const PropType> types, std::size_t place, int count);
  void AddPictures(const std::string& picNames);  // separated by commas

  // With hints in place of pictures that he has.
  ActivityRewards ForPlayer() const;

  bool IsEmpty() const { return props.empty() && pictures.empty(); }
  std::vector<RewardItem::RewardData> GetItems() const;  // nutrients and pictures before all others

  // Gives them. To be called within the Files::Together of what they are for. Until they are shown, the
  // counters wait; they also go on when the last copy of this has gone.
  void Pay(PropChangedReason reason);
  // The present, the flight of the props, then the picture that was won. "title" is ready to be read; without
  // one the window has its own. onEnd comes once, also when there is nothing to show.
  void Show(Ref<const Tracked> owner, const std::string& title, std::function<void()> onEnd = {});
  // What they are, beforehand. "title" tells what brings them, ready to be read.
  void Preview(const std::string& title) const;

private:
  int CountNutrients() const;

  std::shared_ptr<HeldProps> m_held;
};

}  // namespace vessa
