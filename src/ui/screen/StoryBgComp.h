#pragma once

#include "ui/screen/BaseUIComponent.h"

namespace vessa {

// Lowers an object's upper edge by UIConst::GetIphoneXDistanceIfNeed(). Works with any anchors.
void KeepClearOfNotch(SceneObject& object);

// Page behind the picture of a story. KeepClearOfNotch() lowers the upper edge of its frame.
class StoryBgComp : public BaseUIComponent {
protected:
  void OnInit() override;

private:
  Ref<SceneObject> m_frame;

  REFLECT_FIELDS_FROM(StoryBgComp, BaseUIComponent, m_frame)
};

}  // namespace vessa
