#pragma once

#include <string>
#include <vector>

#include "engine/base/Routine.h"
#include "framework/Singleton.h"

namespace vessa {

struct FinishLoadNetPictureDataListArgs;

// Controls the picture class "For you". It asks the player once what he likes, sends the answer to the
// server, and shows hints about the list.
class ForuCtrl : public Singleton<ForuCtrl> {
public:
  // Stores the tags that the player has selected, and requests a new list. The tags are sent with each
  // request for the list until one has succeeded. Does nothing if "tags" is empty.
  void WhenUserSelectTag(const std::vector<std::string>& tags);
  std::string TakeForuTag();
  // Shows a hint that points at the tab "For you", if the gallery is visible with another tab selected.
  void TryToShowForuCatalogGuide();

  // Queues the window that asks the player what he likes, if it is due: only once, not before his second day,
  // and only if the server has switched it on.
  void CheckToShowForuTagSelect();

private:
  void OnInit() override;
  void OnListLoaded(const FinishLoadNetPictureDataListArgs& args);
  void OnGalleryShown(bool isShown);

  void SetEnterForuClass(bool isNew);
  void WaitAnew();

  int m_openGalleryCount = 0;  // how often the gallery was opened in this run
  Routine m_asking;            // requests a list that matches the selected tags
  bool m_isTagOnItsWay = false;
  // Whether there is a new list and the hint on scrolling hasn't been shown yet.
  bool m_enterForuClass = false;
  Routine m_hesitation;  // waits until the player hesitates at the upper end of the list
};

}  // namespace vessa
