#pragma once

#include "collections/news/NewsPage.h"
#include "framework/AppConst.h"
#include "framework/events/Screens.h"
#include "gallery/GalleryPage.h"
#include "gallery/lists/ServerListPage.h"

namespace vessa {

// The list of all collections and stories.
class FeatureListPage : public ServerListPage {
public:
  void OnInit() override;

protected:
  const ServerList& GetServerList() const override;
  Entries MakeEntries() override;

private:
  bool m_isInNews = false;

  REFLECT_FIELDS_FROM(FeatureListPage, ServerListPage, m_isInNews)
};

// Page of the gallery with all collections and stories.
class FeatureListPanel : public GalleryPage<FeatureListPage> {
protected:
  int GetClassId() const override { return AppConst::kPicClassId_Feature; }

  REFLECT_FIELDS_FROM(FeatureListPanel, FeatureListPage)
};

// Page of the News tab with all collections and stories.
class FeatureListPanel_TestB : public NewsPage<FeatureListPage, RedPointType::feature> {
  REFLECT_FIELDS_FROM(FeatureListPanel_TestB, FeatureListPage)
};

}  // namespace vessa
