#include "collections/sets/SelectSetListPage.h"

#include "collections/CollectionCard.h"
#include "framework/events/NetLoad.h"
#include "framework/events/Opening.h"
#include "gallery/lists/ScrollViewItemSizeUtil.h"
#include "net/NetDataHelper.h"
#include "net/NetSelectSetConfig.h"
#include "net/ServerRecords.h"

namespace vessa {

using Sizes = ScrollViewItemSizeUtil;

const ServerList& SelectSetListPage::GetServerList() const
{
  using namespace NetConfigDataLoadHelper;
  static constexpr ServerList list{"SelectSet",
                                   &NetDataHelper::IsSelectSetNeedRequest,
                                   &NetDataHelper::IsSelectSetListLoading,
                                   &NetDataHelper::IsSelectSetListEnd,
                                   &LoadSelectSetConfigByPullDown,
                                   &LoadSelectSetConfigByScrollUp};
  return list;
}

void SelectSetListPage::OnInit()
{
  ServerListPage::OnInit();
  Subscribe(GameResponse::NetLoad::onAfterFinishLoadSelectSetConfig, &SelectSetListPage::OnPageLoaded);
}

SelectSetListPage::Entries SelectSetListPage::MakeEntries()
{
  const ListAdaptType adapt = Sizes::GetListAdaptType();
  const Ref<IPictureWindowAgent> window = GetObject().GetAbove<IPictureWindowAgent>();
  Entries entries;
  for (const NetSelectSetConfig* const config : NetDataHelper::GetSelectSetConfigList()) {
    const bool isBig = config->type == 1;
    const Vec2 size =
        isBig ? Sizes::Get_Real_SelectSetBig_Size(adapt) : Sizes::Get_Real_SelectSetSmall_Size(adapt);
    entries.push_back(
        MakeEntry(config->id, isBig ? "SelectSetBigListItem" : "SelectSetListItem", size, isBig, [&] {
          return CollectionCard::Data{config->id, window, m_isInNews};
        }));
  }
  return entries;
}

}  // namespace vessa
