#pragma once

#include "collections/news/NewsPage.h"
#include "framework/events/Screens.h"
#include "gallery/lists/ServerListPage.h"

namespace vessa {

// The list of news items.
class EventListPage : public NewsPage<ServerListPage, RedPointType::event_> {
public:
  void OnInit() override;

protected:
  const ServerList& GetServerList() const override;
  Entries MakeEntries() override;

  REFLECT_FIELDS_FROM(EventListPage, ServerListPage)
};

}  // namespace vessa
