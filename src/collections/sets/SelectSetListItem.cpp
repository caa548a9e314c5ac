#include "collections/sets/SelectSetListItem.h"

#include "analytics/PictureEvents.h"
#include "analytics/StatisticsDataProxy.h"
#include "data/DataHelper.h"
#include "engine/Format.h"
#include "framework/GameUtil.h"
#include "framework/ScreenOpeners.h"
#include "net/NetDataHelper.h"
#include "net/NetSelectSetConfig.h"

namespace vessa {

using namespace StatisticsHelper;

bool SelectSetListItem::HasNewTag(const NetSelectSetConfig& config)
{
  const DateTime today = DataHelper::GetDate();
  if (config.type == 1)
    return GameUtil::CompareDay(config.startNewTime, today) >= 0 &&
           GameUtil::CompareDay(config.endNewTime, today) <= 0;
  return config.type == 0 && GameUtil::IsSameDay(config.unlockDate, today);
}

std::optional<CollectionCard::Info> SelectSetListItem::GetInfo() const
{
  const NetSelectSetConfig* const config = NetDataHelper::GetSelectSetConfig(GetCard().id);
  if (!config)
    return {};
  const Vec2Int progress = NetDataHelper::GetSelectSetFinishProgress(config, false);
  return Info{.listPic = config->listPic,
              .title = config->title,
              .count = Format("{0}/{1}", progress.x, progress.y),
              .share = GetShare(progress),
              .isNew = HasNewTag(*config)};
}

bool SelectSetListItem::IsShowReported() const
{
  return DataHelper::IsExistSelectSetStatisticsAction(GetCard().id, int(Action_SelectSetFunner::show));
}

void SelectSetListItem::ReportShow() const
{
  SendSelectSetFunnelStatistics(
      Action_SelectSetFunner::show,
      GetCard().isInNews ? Sences_SelectSetFunner::events : Sences_SelectSetFunner::gallery, GetCard().id);
}

void SelectSetListItem::Open() const
{
  const bool isInNews = GetCard().isInNews;
  SendSelectSetFunnelStatistics(Action_SelectSetFunner::click,
                                isInNews ? Sences_SelectSetFunner::events : Sences_SelectSetFunner::gallery,
                                GetCard().id);
  ScreenOpeners::ShowLastPictureSet(
      {.id = GetCard().id,
       .source = isInNews ? Sences_FeatureFunner::events : Sences_FeatureFunner::gallery,
       .playAnimation = true});
}

}  // namespace vessa
