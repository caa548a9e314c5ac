#include "collections/features/FeatureListPage.h"

#include "collections/features/FeatureCard.h"
#include "framework/events/NetLoad.h"
#include "framework/events/Opening.h"
#include "gallery/lists/ScrollViewItemSizeUtil.h"
#include "net/NetDataHelper.h"
#include "net/ServerRecords.h"

namespace vessa {

using Sizes = ScrollViewItemSizeUtil;

const ServerList& FeatureListPage::GetServerList() const
{
  using namespace NetConfigDataLoadHelper;
  static constexpr ServerList list{"Feature",
                                   &NetDataHelper::IsNetFeatureListNeedRequest,
                                   &NetDataHelper::IsNetFeatureListLoading,
                                   &NetDataHelper::IsNetFeatureListEnd,
                                   &LoadFeatureConfigByPullDown,
                                   &LoadFeatureConfigByScrollUp};
  return list;
}

void FeatureListPage::OnInit()
{
  ServerListPage::OnInit();
  Subscribe(GameResponse::NetLoad::onAfterFinishLoadFeatureConfig, &FeatureListPage::OnPageLoaded);
}

FeatureListPage::Entries FeatureListPage::MakeEntries()
{
  const Vec2 size = FeatureItem_BookTheme_New::GetItemSize(Sizes::GetListAdaptType());
  const Ref<IPictureWindowAgent> window = GetObject().GetAbove<IPictureWindowAgent>();
  Entries entries;
  for (const NetFeatureConfig* const config : NetDataHelper::GetNetFeatureConfigList())
    entries.push_back(MakeEntry(config->featureId, "FeatureItem_BookTheme_New", size, true, [&] {
      return CollectionCard::Data{config->featureId, window, m_isInNews};
    }));
  return entries;
}

}  // namespace vessa
