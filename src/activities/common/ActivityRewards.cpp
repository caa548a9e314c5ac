#include "activities/common/ActivityRewards.h"

#include <algorithm>

#include "activities/common/ActivityWindow.h"
#include "activities/common/LimitCount.h"
#include "app/InnerLinkHelper.h"
#include "data/BonusPictures.h"
#include "data/DataHelper.h"
#include "engine/SceneObject.h"
#include "engine/SplitList.h"
#include "framework/OwedAnswer.h"
#include "rewards/CommonRewardAnimWindow.h"
#include "rewards/GetPictureRewardWindow.h"
#include "rewards/GetRewardWindow.h"
#include "rewards/RewardPreviewWindow.h"
#include "ui/GameSoundHelp.h"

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
  if (count < 1)
    return;
  const auto same = std::ranges::find(props, type, &AddPropInfo::type);
  if (same != props.end())
    same->count = LimitCount(std::int64_t(same->count) + count);
  else
    props.push_back({type, LimitCount(count)});
}

void ActivityRewards::AddProp(std::span<const PropType> types, std::size_t place, int count)
{
  if (place < types.size())
    AddProp(types[place], count);
}

void ActivityRewards::AddPictures(const std::string& picNames)
{
  for (const std::string_view picName : SplitList(picNames))
    pictures.emplace_back(picName);
}

ActivityRewards ActivityRewards::ForPlayer() const
{
  constexpr int hints = 2;  // for each
  ActivityRewards rewards;
  rewards.props = props;
  std::ranges::copy_if(pictures, std::back_inserter(rewards.pictures), &DataHelper::CanWinPicture);
  rewards.AddProp(PropType::Hint, hints * int(pictures.size() - rewards.pictures.size()));
  return rewards;
}

std::vector<RewardItem::RewardData> ActivityRewards::GetItems() const
{
  std::vector<RewardItem::RewardData> items;
  for (const AddPropInfo& prop : props)
    items.push_back({.ItemType = prop.type, .ItemNum = prop.count});
  if (!pictures.empty())
    items.push_back({.ItemType = PropType::Pic, .ItemNum = int(pictures.size())});
  std::ranges::sort(items, std::ranges::greater(), &RewardItem::RewardData::ItemType);
  return items;
}

int ActivityRewards::CountNutrients() const
{
  int count = 0;
  for (const AddPropInfo& prop : props)
    count += prop.type == PropType::Npk ? prop.count : 0;
  return count;
}

void ActivityRewards::Pay(PropChangedReason reason)
{
  if (IsEmpty())
    return;
  m_held = std::make_shared<HeldProps>();
  DataHelper::TryAddPicsToBonusList(pictures);
  DataHelper::AddMultiPropCount(props, reason);
}

// All others fly by themselves.
static void FlyNutrients(int count)
{
  if (count == 0)
    return;
  IPropStartWindow* const window = FindPropStartWindow();
  const SceneObject* const icon = window ? window->GetStartRect(PropType::Npk) : nullptr;
  CommonRewardAnimWindow::ShowView(
      {{.ItemType = PropType::Npk,
        .ItemGetNum = count,
        .ShowObjInitPos = icon ? std::optional(icon->GetWorldPosition()) : std::nullopt}});
}

// Its button leads to all that were won, its cross back to the event.
static void ShowPicture(const std::vector<std::string>& pictures, const std::function<void()>& onEnd)
{
  if (pictures.empty())
    return onEnd();
  const auto onClose = [onEnd](bool isConfirmed) {
    onEnd();
    if (!isConfirmed)
      return;
    GoPainting();
    InnerLinkHelper::JumpToBonus();
  };
  GetPictureRewardWindow::ShowView({.pictureId = pictures.front(), .onClose = onClose, .canPass = true});
}

// Nothing of the rest comes before the player has closed the first.
void ActivityRewards::Show(Ref<const Tracked> owner, const std::string& title, std::function<void()> onEnd)
{
  const auto held = std::exchange(m_held, nullptr);  // until the window holds them
  const auto owed = OwedBy<bool>(owner, [onEnd = std::move(onEnd)](bool) {
    if (onEnd)
      onEnd();
  });
  if (IsEmpty())
    return;
  GameSoundHelp::PlaySound2D("harvest_award");
  GetRewardWindow::ShowView(
      {.rewards = GetItems(),
       .title = title,
       .onTake = [nutrients = CountNutrients()] { FlyNutrients(nutrients); },
       .onEnd = [pictures = pictures, owed] { ShowPicture(pictures, [owed] { owed(true); }); }});
}

void ActivityRewards::Preview(const std::string& title) const
{
  if (!IsEmpty())
    RewardPreviewWindow::ShowView({.title = title, .rewards = GetItems()});
}

}  // namespace vessa
