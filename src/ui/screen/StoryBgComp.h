#pragma once

#include "ui/screen/BaseUIComponent.h"

namespace vessa {

// Lowers an object's upper edge by the height of the screen's notch. Works with any anchors.
void KeepClearOfNotch(SceneObject& object);

// Page behind the picture of a story. Its frame starts below the screen's notch.
class StoryBgComp : public BaseUIComponent {
protected:
  void OnInit() override;

private:
  Ref<SceneObject> m_frame;

  REFLECT_FIELDS_FROM(StoryBgComp, BaseUIComponent, m_frame)
};

}  // namespace vessa
