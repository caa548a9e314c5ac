#pragma once

#include <map>
#include <string>
#include <vector>

#include "framework/Singleton.h"
#include "framework/events/Screens.h"

namespace vessa {

struct NetEventConfig;

// Decides which parts of the News tab have a red dot, because the player hasn't seen something new: today's
// collections and sets, and new items in the news.
class FeatureAndEventRedPointCheckCtrl : public Singleton<FeatureAndEventRedPointCheckCtrl> {
public:
  // True if the player has neither seen the item nor started what it links to, and if that appeared less than
  // a week ago or at an unknown date.
  static bool IsNew(const NetEventConfig& item);
  bool GetRedPointStatus(RedPointType type) const;

  void ShowFeatureDetail(const std::string& featureId) { MarkSeen(RedPointType::feature, {featureId}); }
  void ShowSelectSetDetail(const std::string& id) { MarkSeen(RedPointType::selectSet, {id}); }
  void OnShowEventListView();

private:
  using Ids = std::vector<std::string>;
  struct Kind {
    const char* key;  // preference key under which the seen IDs are stored
    Ids (*listNew)();
    Ids hasShown, needShow;
  };

  void OnInit() override;
  void Check(RedPointType type);
  void CheckAll();
  void MarkSeen(RedPointType type, const Ids& ids);
  void SendRedPointChangedMsg(RedPointType type) const;
  template <RedPointType type>
  void OnListLoaded()
  {
    Check(type);
    // The news items are checked, too, because they can link to collections and sets.
    if (type != RedPointType::event_)
      Check(RedPointType::event_);
  }

  std::map<RedPointType, Kind> m_kinds;
};

}  // namespace vessa
