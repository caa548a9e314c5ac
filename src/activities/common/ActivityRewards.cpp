#include "activities/common/ActivityRewards.h"

#include "data/BonusPictures.h"
#include "data/DataHelper.h"
#include "engine/PostToMain.h"
#include "engine/SplitList.h"

namespace vessa {

ActivityRewards::ActivityRewards(const ActivityNetConfig_Reward& reward)
{
  AddPictures(reward.pic_id);
  AddProp(PropType::Hint, reward.cnt_hint);
  AddProp(PropType::Bucket, reward.cnt_bucket);
  AddProp(PropType::VideoToken, reward.cnt_ad_hint);
  AddProp(PropType::Npk, reward.cnt_npk);
}

void ActivityRewards::AddProp(PropType type, int count)
{
  if (count > 0)
    props.push_back({type, count});
}

void ActivityRewards::AddPictures(const std::string& picNames)
{
  for (const std::string_view picName : SplitList(picNames))
    pictures.emplace_back(picName);
}

std::vector<RewardItem::RewardData> ActivityRewards::GetItems() const
{
  std::vector<RewardItem::RewardData> items;
  for (const AddPropInfo& prop : props)
    items.push_back({.ItemType = prop.type, .ItemNum = prop.count});
  if (!pictures.empty())
    items.push_back({.ItemType = PropType::Pic, .ItemNum = int(pictures.size())});
  return items;
}

void ActivityRewards::Pay(PropChangedReason reason)
{
  if (IsEmpty())
    return;
  m_held = std::make_shared<HeldProps>();
  DataHelper::TryAddPicsToBonusList(pictures);
  DataHelper::AddMultiPropCount(props, reason);
}

void ActivityRewards::Show(Ref<const Tracked> owner, const std::string&, std::function<void()> onEnd)
{
  m_held.reset();
  if (onEnd)
    PostToMain(owner.Get(), std::move(onEnd));
}

void ActivityRewards::Preview(const std::string&) const {}

}  // namespace vessa
