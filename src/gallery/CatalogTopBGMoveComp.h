#pragma once

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// Shadow below the tabs. It is only visible while pictures are beneath the tabs.
class CatalogTopBGMoveComp : public Component {
public:
  void SetBgShowOrHide(bool show);

  void OnEnabled() override;

private:
  void Place(float progress);

  Ref<SceneObject> m_moveContent;
  bool m_showFixedShadowBg = false;
  Sequence m_slide;

  REFLECT_FIELDS(CatalogTopBGMoveComp, m_moveContent)
};

}  // namespace vessa
