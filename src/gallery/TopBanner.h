#pragma once

#include "engine/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// The strip above the gallery's pictures: what features invite to, or a still picture.
class TopBanner : public Component {
public:
  void OnCreated() override;
  void OnEnabled() override { Refresh(); }

private:
  void Refresh();

  Ref<SceneObject> m_allBannersRoot;
  Ref<SceneObject> m_picture;

  REFLECT_FIELDS(TopBanner, m_allBannersRoot, m_picture)
};

}  // namespace vessa
