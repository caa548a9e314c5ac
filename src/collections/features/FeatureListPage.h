#pragma once

#include "gallery/ServerListPage.h"

namespace vessa {

struct FinishLoadFeatureConfigArgs;

// All collections and stories, in the News tab or in the gallery.
class FeatureListPage : public ServerListPage {
public:
  void OnInit() override;

protected:
  const ServerList& GetServerList() const override;
  Entries MakeEntries() override;

private:
  void OnPageLoaded(const FinishLoadFeatureConfigArgs& args);

  bool m_isInNews = false;

  REFLECT_FIELDS_FROM(FeatureListPage, ServerListPage, m_isInNews)
};

}  // namespace vessa
