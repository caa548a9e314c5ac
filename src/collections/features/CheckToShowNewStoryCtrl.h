#pragma once

#include "framework/Singleton.h"

namespace vessa {

// Announces a new story on its first day, at most once, unless the player has already begun it. New players
// don't get this pop-up on their first day.
class CheckToShowNewStoryCtrl : public Singleton<CheckToShowNewStoryCtrl> {
  void OnInit() override;
  void Check();
  void OnGalleryShown(bool isShown)  // tries again, in case another pop-up came first
  {
    if (isShown)
      Check();
  }
};

}  // namespace vessa
