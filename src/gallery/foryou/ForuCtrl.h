#pragma once

#include <string>
#include <vector>

#include "engine/base/Routine.h"
#include "framework/Singleton.h"
#include "framework/events/Opening.h"

namespace vessa {

struct FinishLoadGroupConfigArgs;
struct FinishLoadNetPictureDataListArgs;
struct PictureItemClickArgs;
struct RequestPageChangeArgs;

// The pictures "For you": what the player has said that he likes, and the hints that lead to them.
class ForuCtrl : public Singleton<ForuCtrl> {
public:
  // The labels go with each request for the list, until one of them has succeeded.
  void WhenUserSelectTag(const std::vector<std::string>& tags);
  std::string TakeForuTag();
  void TryToShowForuCatalogGuide();  // points at the tab, where the player isn't there already

  // Asks once what the player likes, from his second day on.
  void CheckToShowForuTagSelect();

private:
  void OnInit() override;
  void OnListLoaded(const FinishLoadNetPictureDataListArgs& args);
  void OnGalleryShown(bool isShown);
  template <class... Args>
  void CheckAfter(const Args&...)
  {
    CheckToShowForuTagSelect();
  }

  void SetEnterForuClass(bool isNew);
  void WaitAnew();
  template <class... Args>
  void WaitAnewAfter(const Args&...)
  {
    WaitAnew();
  }

  int m_openGalleryCount = 0;  // in this run
  Routine m_asking;            // for a list with the labels
  bool m_isTagOnItsWay = false;
  bool m_enterForuClass = false;  // there is a new list, and nobody has been shown how to scroll it
  Routine m_hesitation;           // of the player, at its upper end
};

}  // namespace vessa
