#pragma once

#include "gallery/ServerListPage.h"

namespace vessa {

struct FinishLoadSelectSetConfigArgs;

// All curated sets, in the News tab or in the gallery. Big ones have a line of their own.
class SelectSetListPage : public ServerListPage {
public:
  void OnInit() override;

protected:
  const ServerList& GetServerList() const override;
  Entries MakeEntries() override;

private:
  void OnPageLoaded(const FinishLoadSelectSetConfigArgs& args);

  bool m_isInNews = false;

  REFLECT_FIELDS_FROM(SelectSetListPage, ServerListPage, m_isInNews)
};

}  // namespace vessa
