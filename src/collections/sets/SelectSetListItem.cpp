#include "collections/sets/SelectSetListItem.h"

#include "analytics/PictureEvents.h"
#include "analytics/StatisticsDataProxy.h"
#include "data/DataHelper.h"
#include "engine/base/Format.h"
#include "framework/ScreenOpeners.h"
#include "framework/tools/GameUtil.h"
#include "net/NetDataHelper.h"
#include "net/NetSelectSetConfig.h"

namespace vessa {

using namespace StatisticsHelper;

bool SelectSetListItem::HasNewTag(const NetSelectSetConfig& config)
{
  if (GetShare(NetDataHelper::GetSelectSetFinishProgress(&config, false)) == 1)
    return false;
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

static void Report(Action_SelectSetFunner action, const CollectionCard::Data& card)
{
  SendSelectSetFunnelStatistics(
      action, card.isInNews ? Sences_SelectSetFunner::events : Sences_SelectSetFunner::gallery, card.id);
}

bool SelectSetListItem::IsShowReported() const
{
  return DataHelper::IsExistSelectSetStatisticsAction(GetCard().id, int(Action_SelectSetFunner::show));
}

void SelectSetListItem::ReportShow() const
{
  Report(Action_SelectSetFunner::show, GetCard());
}

void SelectSetListItem::Open() const
{
  Report(Action_SelectSetFunner::click, GetCard());
  ScreenOpeners::ShowLastPictureSet(
      {.id = GetCard().id,
       .source = GetCard().isInNews ? Sences_FeatureFunner::events : Sences_FeatureFunner::gallery,
       .playAnimation = true});
}

}  // namespace vessa
