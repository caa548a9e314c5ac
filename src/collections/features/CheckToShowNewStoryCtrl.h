#pragma once

#include "framework/Singleton.h"

namespace vessa {

struct EnterTomorrowArgs;
struct FinishLoadFeatureConfigArgs;

// Tells of each new story once, on its day, but not on the player's first one.
class CheckToShowNewStoryCtrl : public Singleton<CheckToShowNewStoryCtrl> {
  void OnInit() override;
  void Check();
  void OnListLoaded(const FinishLoadFeatureConfigArgs&) { Check(); }
  void OnEnterTomorrow(const EnterTomorrowArgs&) { Check(); }
  void OnGalleryShown(bool isShown)  // another moment for what had to give way
  {
    if (isShown)
      Check();
  }
};

}  // namespace vessa
