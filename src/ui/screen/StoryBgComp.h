#pragma once

#include "ui/screen/BaseUIComponent.h"

namespace vessa {

// Lowers the upper edge of an object, whatever its anchors are.
void KeepClearOfNotch(SceneObject& object);

// The page on which a story's picture stands. Its frame keeps clear of a notch.
class StoryBgComp : public BaseUIComponent {
protected:
  void OnInit() override;

private:
  Ref<SceneObject> m_frame;

  REFLECT_FIELDS_FROM(StoryBgComp, BaseUIComponent, m_frame)
};

}  // namespace vessa
