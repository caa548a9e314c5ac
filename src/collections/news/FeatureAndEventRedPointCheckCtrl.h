#pragma once

#include <map>
#include <string>
#include <vector>

#include "framework/Singleton.h"
#include "framework/events/Screens.h"

namespace vessa {

struct NetEventConfig;

// What the News tab has that the player hasn't looked at: collections and sets of today, and new items among
// the news.
class FeatureAndEventRedPointCheckCtrl : public Singleton<FeatureAndEventRedPointCheckCtrl> {
public:
  // For a week, unless the player has seen the item, or begun what it tells of.
  static bool IsNew(const NetEventConfig& item);
  bool GetRedPointStatus(RedPointType type) const;

  void ShowFeatureDetail(const std::string& featureId) { MarkSeen(RedPointType::feature, {featureId}); }
  void ShowSelectSetDetail(const std::string& id) { MarkSeen(RedPointType::selectSet, {id}); }
  void OnShowEventListView();

private:
  using Ids = std::vector<std::string>;
  struct Kind {
    const char* key;  // of the stored ones
    Ids (*listNew)();
    Ids hasShown, needShow;
  };

  void OnInit() override;
  void Check(RedPointType type);
  void CheckAll();
  void MarkSeen(RedPointType type, const Ids& ids);
  void SendRedPointChangedMsg(RedPointType type) const;
  template <RedPointType type, class Args>
  void OnListLoaded(const Args&)
  {
    Check(type);
    if (type != RedPointType::event_)  // the news tell of them
      Check(RedPointType::event_);
  }
  template <class Args>
  void OnAllChanged(const Args&)
  {
    CheckAll();
  }

  std::map<RedPointType, Kind> m_kinds;
};

}  // namespace vessa
