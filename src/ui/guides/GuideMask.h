#pragma once

#include <functional>

#include "engine/widgets/Image.h"
#include "framework/Engine.h"

namespace vessa {

// Dark layer with a hole around a target element, which reports whether touches hit the target. The sprite is
// drawn into the hole, and its lower left pixel gives the colour of the rest. Without a target nothing is
// dark, and every touch counts as a hit.
class GuideMask : public Graphic, public TouchFilter {
public:
  void Init();
  void SetTarget(SceneObject* target);
  void SetSprite(std::shared_ptr<Sprite> sprite);
  void SetRayStop(bool rayStop) { m_rayStop = rayStop; }
  void SetPointDownAct(std::function<void(bool onTarget)> act) { m_pointDownAct = std::move(act); }
  Rect GetBounds() const { return m_hole; }  // bounds of the hole, in the mask's local space

  bool TakesTouch(Vec2 screenPoint) override;
  void MakeMesh(Mesh& mesh) override;
  std::shared_ptr<Texture> GetTexture() const override { return m_sprite ? m_sprite->texture : nullptr; }

  void OnEnabled() override;
  void OnDisabled() override;
  void OnFrame() override;

private:
  void Refresh();

  std::shared_ptr<Sprite> m_sprite;
  bool m_rayStop = true;           // whether touches inside the hole are blocked as well
  bool m_sendClickMessage = true;  // whether hits are reported; if false, all touches are reported as misses
  float m_margin = 0;              // distance between the target and the edge of the hole

  Ref<SceneObject> m_targetItem;
  Rect m_hole;
  bool m_isRaycastTarget = false;
  // True from the second frame on. Until then, the touch that has opened the guide is ignored.
  bool m_run = false;
  bool m_haveRecordDown = false;
  std::function<void(bool)> m_pointDownAct;

  REFLECT_FIELDS_FROM(GuideMask, Graphic, m_sprite, m_rayStop, m_sendClickMessage, m_margin)
};

}  // namespace vessa
