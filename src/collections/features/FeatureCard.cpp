#include "collections/features/FeatureCard.h"

#include "analytics/PictureEvents.h"
#include "analytics/StatisticsDataProxy.h"
#include "collections/CollectionLinks.h"
#include "data/DataHelper.h"
#include "framework/events/Data.h"
#include "framework/tools/GameUtil.h"
#include "net/NetDataHelper.h"
#include "ui/texts/Localization.h"

namespace vessa {

using namespace StatisticsHelper;

void FeatureBookItemBadgeComp::OnCreated()
{
  Subscribe(GameResponse::Data::onFeatureRewardInfoChanged, &FeatureBookItemBadgeComp::Refresh);
}

void FeatureBookItemBadgeComp::SetData(const NetFeatureConfig* config)
{
  m_featureId = config ? config->featureId : "";
  m_icon->LoadPicture(config ? config->badgePic : "");
  Refresh();
}

void FeatureBookItemBadgeComp::Refresh()
{
  const NetFeatureConfig* const config = NetDataHelper::GetNetFeatureConfig(m_featureId);
  const float share = GetShare(NetDataHelper::GetFeatureFinishProgress(config, true));
  const bool hasIcon = config && !config->badgePic.empty(),
             hasProgress = config && config->isShowProcess && share < 1 && (hasIcon || share > 0);
  GetObject().SetActive(hasIcon || hasProgress);
  m_icon->GetObject().SetActive(hasIcon);
  m_progressBar->GetObject().SetActive(hasProgress);
  m_progressBar->SetFillAmount(share);
  m_iconGray->SetUseGray(DataHelper::GetFeatureRewardType(m_featureId) == FeatureRewardStatus::UnFinish);
}

// Collections are new once a year. Those that the player has finished in an earlier year get no tag.
bool FeatureItem_BookTheme_New::HasNewTag(const NetFeatureConfig& config)
{
  return GameUtil::IsSameDay(config.unlockDate, DataHelper::GetDate()) &&
         GetShare(NetDataHelper::GetFeatureFinishProgress(&config, true)) < 1;
}

const NetFeatureConfig* FeatureItem_BookTheme_New::GetConfig() const
{
  return NetDataHelper::GetNetFeatureConfig(GetCard().id);
}

std::optional<CollectionCard::Info> FeatureItem_BookTheme_New::GetInfo() const
{
  const NetFeatureConfig* const config = GetConfig();
  if (!config)
    return {};
  return Info{.listPic = config->listPic,
              .title = config->title,
              .count = std::to_string(config->featureLength),
              .share = GetShare(NetDataHelper::GetFeatureFinishProgress(config, true)),
              .isNew = HasNewTag(*config)};
}

void FeatureItem_BookTheme_New::OnRefreshData(int index, const std::any& data)
{
  CollectionCard::OnRefreshData(index, data);
  const NetFeatureConfig* const config = GetConfig();
  m_badgeComp->SetData(config);
  m_author->GetObject().SetActive(config && !config->authorPic.empty());
  m_author->LoadPicture(config ? config->authorPic : "");
}

void FeatureItem_BookTheme_New::OnRefresh()
{
  CollectionCard::OnRefresh();
  const NetFeatureConfig* const config = GetConfig();
  if (!config)
    return;
  const bool isStory = config->type == FeatureThemeType::Books;
  m_obj_normalBg->SetActive(!isStory);
  m_obj_storyBg->SetActive(isStory);
  m_obj_storyFrame->SetActive(isStory);
  m_authorName->GetObject().SetActive(!config->authorName.empty());
  SetLocalizationText(m_authorName, config->authorName);
  m_badgeComp->Refresh();
}

void FeatureItem_BookTheme_New::OnRecycle()
{
  CollectionCard::OnRecycle();
  m_author->ReleaseTexture(false);
  m_badgeComp->SetData(nullptr);
}

static Sences_FeatureFunner GetSource(const CollectionCard::Data& card)
{
  return card.isInNews ? Sences_FeatureFunner::events : Sences_FeatureFunner::gallery;
}

bool FeatureItem_BookTheme_New::IsShowReported() const
{
  return DataHelper::IsExistFeatureStatisticsAction(GetCard().id, int(Action_FeatureFunner::show));
}

void FeatureItem_BookTheme_New::ReportShow() const
{
  SendFeatureFunnelStatistics(Action_FeatureFunner::show, GetSource(GetCard()), GetCard().id);
}

void FeatureItem_BookTheme_New::Open() const
{
  const Sences_FeatureFunner source = GetSource(GetCard());
  SendFeatureFunnelStatistics(Action_FeatureFunner::click, source, GetCard().id);
  GetCollectionOpener(GetCard().id)(
      {.id = GetCard().id, .source = source, .playAnimation = true, .autoGetReward = true});
}

}  // namespace vessa
