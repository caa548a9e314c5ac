#include "collections/features/RewardWindow_Feature.h"

#include <algorithm>

#include "collections/features/FeaturePresent.h"
#include "data/DataHelper.h"
#include "engine/base/Format.h"
#include "net/NetDataHelper.h"
#include "rewards/RewardAniWindow.h"
#include "ui/texts/Localization.h"
#include "ui/windows/UIManager.h"

namespace vessa {

RewardWindow_Feature* RewardWindow_Feature::ShowView(const std::string& featureId)
{
  return UIManager::Instance()->ShowWindow<RewardWindow_Feature>(
      std::make_shared<UIWindowContextData>("", featureId));
}

void RewardWindow_Feature::OnInit()
{
  Subscribe(m_btn->onClick, &RewardWindow_Feature::Claim);
  Subscribe(m_btnclose->onClick, &RewardWindow_Feature::Claim);
}

void RewardWindow_Feature::OnBeforeShow(UIWindowContextData* showData)
{
  const auto* const featureId = OpenedWith<std::string>(showData);
  m_featureId = featureId ? *featureId : "";
  const NetFeatureConfig* const config = NetDataHelper::GetNetFeatureConfig(m_featureId);
  const FeatureRewardStatus status = DataHelper::GetFeatureRewardType(m_featureId);
  const bool isStory = config && config->type == FeatureThemeType::Books;
  const bool isFinished = status == FeatureRewardStatus::Got;
  m_obj_head_feature->SetActive(!isStory);
  m_obj_head_story->SetActive(isStory);
  m_obj_skin_unfinish->SetActive(status == FeatureRewardStatus::UnFinish);
  m_obj_skin_getReward->SetActive(status == FeatureRewardStatus::NoGet);
  m_obj_skin_finished->SetActive(isFinished);
  m_headGray->SetUseGray(status == FeatureRewardStatus::UnFinish);
  m_head->LoadPicture(config ? config->badgePic : "");
  SetLocalizationText(m_txt_title, config ? config->title : "");
  SetLocalizationText(m_txt_desc, status == FeatureRewardStatus::UnFinish
                                      ? "Complete the Collection pack to earn the reward!"
                                      : "Completion Rewards");
  const Vec2Int progress = NetDataHelper::GetFeatureFinishProgress(config, true);
  m_txt_progress->SetText(Format("{0}/{1}", progress.x, progress.y));
  m_progress->SetActive(!isFinished);
  ShowRewards();
}

void RewardWindow_Feature::ShowRewards()
{
  const auto items = FeaturePresent::GetItems(m_featureId);
  for (const auto& [row, type] : {std::pair(m_rwi_hint.Get(), PropType::Hint),
                                  {m_rwi_video.Get(), PropType::VideoToken},
                                  {m_rwi_pic.Get(), PropType::Pic}}) {
    const auto item = std::ranges::find(items, type, &RewardItem::RewardData::ItemType);
    row->GetObject().SetActive(item != items.end());
    row->GetIcon().SetActive(true);  // the icon was hidden if an earlier reward flew away
    if (item != items.end())
      row->Refresh(*item);
  }
}

void RewardWindow_Feature::Claim()
{
  if (IsLock())
    return;
  const bool isStory = NetDataHelper::GetFeatureType(m_featureId) == FeatureThemeType::Books;
  const bool isPaid = isStory ? DataHelper::GatherFeatureReward_Story(m_featureId)
                              : DataHelper::GatherFeatureReward(m_featureId);
  // If the reward flies to its counter, OnFinishAni() closes the window afterwards.
  if (!isPaid || !UIManager::Instance()->IsWindowShown(std::string(RewardAniWindow::className)))
    Hide();
}

void RewardWindow_Feature::OnAfterHide(UIWindowContextData*)
{
  m_head->ReleaseTexture(false);
}

RewardItem* RewardWindow_Feature::FindItem(PropType type) const
{
  return type == PropType::Hint         ? m_rwi_hint.Get()
         : type == PropType::VideoToken ? m_rwi_video.Get()
                                        : nullptr;
}

SceneObject* RewardWindow_Feature::GetStartRect(PropType type)
{
  const RewardItem* const item = FindItem(type);
  return item && item->GetObject().IsActive() ? &item->GetIcon() : nullptr;
}

void RewardWindow_Feature::OnStartAni(PropType type)
{
  if (const RewardItem* const item = FindItem(type))
    item->GetIcon().SetActive(false);
}

}  // namespace vessa
