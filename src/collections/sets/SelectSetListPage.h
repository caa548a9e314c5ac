#pragma once

#include "collections/news/NewsPage.h"
#include "framework/AppConst.h"
#include "framework/events/Screens.h"
#include "gallery/GalleryPage.h"
#include "gallery/lists/ServerListPage.h"

namespace vessa {

// The list of all curated sets. A large set fills a whole row.
class SelectSetListPage : public ServerListPage {
public:
  void OnInit() override;

protected:
  const ServerList& GetServerList() const override;
  Entries MakeEntries() override;

private:
  bool m_isInNews = false;

  REFLECT_FIELDS_FROM(SelectSetListPage, ServerListPage, m_isInNews)
};

// Page of the gallery with all curated sets.
class SelectSetListPanel : public GalleryPage<SelectSetListPage> {
protected:
  int GetClassId() const override { return AppConst::kPicClassId_SelectSet; }

  REFLECT_FIELDS_FROM(SelectSetListPanel, SelectSetListPage)
};

// Page of the News tab with all curated sets.
class SelectSetListViewInNew : public NewsPage<SelectSetListPage, RedPointType::selectSet> {
  REFLECT_FIELDS_FROM(SelectSetListViewInNew, SelectSetListPage)
};

}  // namespace vessa
