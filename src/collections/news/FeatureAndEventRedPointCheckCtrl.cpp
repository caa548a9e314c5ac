#include "collections/news/FeatureAndEventRedPointCheckCtrl.h"

#include <algorithm>

#include "app/InnerLinkHelper.h"
#include "collections/features/FeatureCard.h"
#include "collections/sets/SelectSetListItem.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/ServerConfigHelper.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/events/NetLoad.h"
#include "framework/events/Screens.h"
#include "framework/tools/ParseHelper.h"
#include "net/NetDataHelper.h"
#include "net/NetEventConfig.h"
#include "net/NetSelectSetConfig.h"
#include "net/ServerRecords.h"

namespace vessa {

namespace {

using Ids = std::vector<std::string>;
using Control = FeatureAndEventRedPointCheckCtrl;

Ids ListNewFeatures()
{
  Ids ids;
  if (!ServerConfigHelper::UseNewEventsWindowUI())
    return ids;
  for (const NetFeatureConfig* const config : NetDataHelper::GetNetFeatureConfigList()) {
    if (FeatureItem_BookTheme_New::HasNewTag(*config))
      ids.push_back(config->featureId);
  }
  return ids;
}

Ids ListNewEvents()
{
  Ids ids;
  if (const auto* const news = NetDataHelper::GetNetEventConfigs()) {
    for (const NetEventConfig& item : *news) {
      if (Control::IsNew(item))
        ids.push_back(std::to_string(item.newsId));
    }
  }
  return ids;
}

// Returns today's new sets. Large sets (type 1) never get a red dot.
Ids ListNewSelectSets()
{
  Ids ids;
  if (!ServerConfigHelper::UseNewEventsWindowUI() || !ServerConfigHelper::GetSelectedTestStatus())
    return ids;
  for (const NetSelectSetConfig* const config : NetDataHelper::GetSelectSetConfigList()) {
    if (config->type == 0 && SelectSetListItem::HasNewTag(*config))
      ids.push_back(config->id);
  }
  return ids;
}

}  // namespace

bool Control::IsNew(const NetEventConfig& item)
{
  constexpr int longest = 7;
  const InnerLinkHelper::PlaceState place = InnerLinkHelper::GetState(item.deepLink);
  const bool isOld = place.since > DateTime::Min() && (DataHelper::GetDate() - place.since).Days() >= longest;
  return !isOld && !place.isBegun && !NetDataHelper::IsRemovedEventConfigNewTag(item.newsId);
}

void Control::OnInit()
{
  using enum RedPointType;
  m_kinds = {{feature, {"_NewFeatureRedTipShowRecord_", &ListNewFeatures, {}, {}}},
             {event_, {"_NewEventRedTipShowRecord_", &ListNewEvents, {}, {}}},
             {selectSet, {"_NewSelectSetRedTipShowRecord_", &ListNewSelectSets, {}, {}}}};
  for (auto& [type, kind] : m_kinds) {
    const std::string stored = GamePrefs::GetString(kind.key);
    if (!stored.empty()) {
      const auto parts = ParseHelper::Split(stored, '|');
      kind.hasShown.assign(parts.begin(), parts.end());
    }
  }
  CheckAll();
  using namespace GameResponse;
  NetLoad::onAfterFinishLoadFeatureConfig.Subscribe(this, &Control::OnListLoaded<feature>);
  NetLoad::onAfterFinishLoadEventConfig.Subscribe(this, &Control::OnListLoaded<event_>);
  NetLoad::onAfterFinishLoadSelectSetConfig.Subscribe(this, &Control::OnListLoaded<selectSet>);
  Common::onRefreshNetGlobalConfig.Subscribe(this, &Control::CheckAll);
  Common::onAfterEnterTomorrow.Subscribe(this, &Control::CheckAll);
  Data::onRecordFinishPic.Subscribe(this, &Control::CheckAll);
  Data::onMyPictureSyncFinish.Subscribe(this, &Control::CheckAll);
}

bool Control::GetRedPointStatus(RedPointType type) const
{
  return !m_kinds.at(type).needShow.empty();
}

void Control::CheckAll()
{
  for (const RedPointType type : {RedPointType::feature, RedPointType::event_, RedPointType::selectSet})
    Check(type);
}

void Control::Check(RedPointType type)
{
  Kind& kind = m_kinds.at(type);
  kind.needShow = kind.listNew();
  std::erase_if(kind.needShow, [&](const std::string& id) { return std::ranges::count(kind.hasShown, id); });
  SendRedPointChangedMsg(type);
}

void Control::OnShowEventListView()
{
  const Ids ids = m_kinds.at(RedPointType::event_).needShow;
  MarkSeen(RedPointType::event_, ids);
}

void Control::MarkSeen(RedPointType type, const Ids& ids)
{
  Kind& kind = m_kinds.at(type);
  const auto seen = std::erase_if(kind.needShow, [&](const std::string& id) {
    const bool isSeen = std::ranges::count(ids, id) > 0;
    if (isSeen)
      kind.hasShown.push_back(id);
    return isSeen;
  });
  if (seen == 0)
    return;
  GamePrefs::SetString(kind.key, ParseHelper::ParseListToString(kind.hasShown, "|"));
  SendRedPointChangedMsg(type);
}

void Control::SendRedPointChangedMsg(RedPointType type) const
{
  UIBridge::onFeatureAndEventRedPointStatusChanged.Raise(
      {.type = type, .showRedPoint = GetRedPointStatus(type)});
}

}  // namespace vessa
