#include "rewards/PlayerRewards.h"

#include <algorithm>

#include "activities/common/ActivityWindow.h"
#include "activities/common/LimitCount.h"
#include "app/InnerLinkHelper.h"
#include "data/BonusPictures.h"
#include "data/DataHelper.h"
#include "engine/base/SplitList.h"
#include "engine/scene/SceneObject.h"
#include "framework/OwedAnswer.h"
#include "rewards/CommonRewardAnimWindow.h"
#include "rewards/GetPictureRewardWindow.h"
#include "rewards/GetRewardWindow.h"
#include "rewards/RewardPreviewWindow.h"
#include "ui/windows/UIManager.h"

namespace vessa {

PromisedRewards::PromisedRewards(const ActivityNetConfig_Reward& reward)
{
  AddPictures(reward.pic_id);
  AddProp(PropType::Hint, reward.cnt_hint);
  AddProp(PropType::Bucket, reward.cnt_bucket);
  AddProp(PropType::VideoToken, reward.cnt_ad_hint);
  AddProp(PropType::Npk, reward.cnt_npk);
}

void PromisedRewards::AddProp(PropType type, int count)
{
  if (count < 1)
    return;
  const auto same = std::ranges::find(props, type, &AddPropInfo::type);
  if (same != props.end())
    same->count = LimitCount(std::int64_t(same->count) + count);
  else
    props.push_back({type, LimitCount(count)});
}

void PromisedRewards::AddProp(std::span<const PropType> types, std::size_t place, int count)
{
  if (place < types.size())
    AddProp(types[place], count);
}

void PromisedRewards::AddPictures(const std::string& picNames)
{
  for (const std::string_view picName : SplitList(picNames))
    pictures.emplace_back(picName);
}

PlayerRewards PromisedRewards::ForPlayer() const
{
  constexpr int hints = 2;  // number of hints for each picture that the player already has
  PlayerRewards rewards;
  std::vector<std::string>& won = rewards.m_pictures.m_names;
  for (const std::string& picture : pictures) {
    if (DataHelper::CanWinPicture(picture) && std::ranges::find(won, picture) == won.end())
      won.push_back(picture);
  }
  PromisedRewards all = *this;
  if (instead.empty())
    rewards.m_hintsForPictures = hints * int(pictures.size() - won.size());
  all.AddProp(PropType::Hint, rewards.m_hintsForPictures);
  for (const AddPropInfo& prop : won.empty() ? instead : std::vector<AddPropInfo>())
    all.AddProp(prop.type, prop.count);
  rewards.m_props = std::move(all.props);
  return rewards;
}

std::vector<RewardItem::RewardData> PlayerRewards::GetItems() const
{
  std::vector<RewardItem::RewardData> items;
  for (const AddPropInfo& prop : m_props)
    items.push_back({.ItemType = prop.type, .ItemNum = prop.count});
  if (!m_pictures.IsEmpty())
    items.push_back({.ItemType = PropType::Pic, .ItemNum = int(m_pictures.GetNames().size())});
  std::ranges::sort(items, std::ranges::greater(), &RewardItem::RewardData::ItemType);
  return items;
}

PlayerRewards PlayerRewards::WithOnly(const std::string& picName) const
{
  PlayerRewards chosen = *this;
  chosen.m_pictures = m_pictures.Only(picName);
  return chosen;
}

void PlayerRewards::Give(PropChangedReason reason) const
{
  DataHelper::TryAddPicsToBonusList(m_pictures);
  if (!m_props.empty())
    DataHelper::AddMultiPropCount(m_props, reason);
}

void PlayerRewards::Pay(PropChangedReason reason)
{
  if (IsEmpty())
    return;
  m_held = std::make_shared<HeldProps>();
  Give(reason);
}

// Lets nutrients fly to their counter. RewardAniWindow animates the other props.
static void FlyNutrients(const std::vector<AddPropInfo>& props)
{
  const auto nutrients = std::ranges::find(props, PropType::Npk, &AddPropInfo::type);
  if (nutrients == props.end())
    return;
  GetRewardWindow* const gift = UIManager::Instance()->GetWindow<GetRewardWindow>();
  const SceneObject* const icon = gift ? gift->GetStartRect(PropType::Npk) : nullptr;
  CommonRewardAnimWindow::ShowView(
      {{.ItemType = PropType::Npk,
        .ItemGetNum = nutrients->count,
        .ShowObjInitPos = icon ? std::optional(icon->GetWorldPosition()) : std::nullopt}});
}

// Shows the first won picture. The window's button leads to all won pictures, its close button back to the
// event.
static void ShowPicture(const PrizePictures& pictures, const std::function<void()>& onEnd)
{
  if (pictures.IsEmpty())
    return onEnd();
  const auto onClose = [onEnd](bool isConfirmed) {
    onEnd();
    if (!isConfirmed)
      return;
    CloseActivityWindows();
    InnerLinkHelper::JumpToBonus();
  };
  GetPictureRewardWindow::ShowView(
      {.prizes = pictures, .onClose = onClose, .sound = "harvest_award", .canPass = true});
}

// Shows the gift first. The window with the won picture opens when the player has closed the gift.
void PlayerRewards::Show(Ref<const Tracked> owner, const std::string& title, std::function<void()> onEnd)
{
  // Keeps the counters unchanged until GetRewardWindow does that itself.
  const auto held = std::exchange(m_held, nullptr);
  const auto owed = OwedBy<bool>(owner, [onEnd = std::move(onEnd)](bool) {
    if (onEnd)
      onEnd();
  });
  if (IsEmpty())
    return;
  // Nutrients fly last, because the other windows would cover them.
  const auto finish = [props = m_props, owed] {
    FlyNutrients(props);
    owed(true);
  };
  GetRewardWindow::ShowView({.rewards = GetItems(),
                             .title = title,
                             .sound = "harvest_award",
                             .onEnd = [pictures = m_pictures, finish] { ShowPicture(pictures, finish); }});
}

void PlayerRewards::Preview(const std::string& title) const
{
  if (!IsEmpty())
    RewardPreviewWindow::ShowView({.title = title, .rewards = GetItems()});
}

}  // namespace vessa
