#pragma once

#include "gallery/ServerListPage.h"

namespace vessa {

struct FinishLoadEventConfigArgs;

// The news.
class EventListPage : public ServerListPage {
public:
  void OnInit() override;

protected:
  const ServerList& GetServerList() const override;
  Entries MakeEntries() override;

private:
  void OnPageLoaded(const FinishLoadEventConfigArgs& args);

  REFLECT_FIELDS_FROM(EventListPage, ServerListPage)
};

}  // namespace vessa
