#pragma once

#include <functional>

#include "engine/widgets/Image.h"
#include "framework/Engine.h"

namespace vessa {

// Darkens the screen around one element, and tells whether touches land on it. The hole is the image's
// sprite, whose lower left pixel also colours the rest. Without a target nothing is dark, and every touch
// counts.
class GuideMask : public Graphic, public TouchFilter {
public:
  void Init();
  void SetTarget(SceneObject* target);
  void SetSprite(std::shared_ptr<Sprite> sprite);
  void SetRayStop(bool rayStop) { m_rayStop = rayStop; }
  void SetPointDownAct(std::function<void(bool onTarget)> act) { m_pointDownAct = std::move(act); }
  Rect GetBounds() const { return m_hole; }  // of the target, in the mask's own space

  bool TakesTouch(Vec2 screenPoint) override;
  void MakeMesh(Mesh& mesh) override;
  std::shared_ptr<Texture> GetTexture() const override { return m_sprite ? m_sprite->texture : nullptr; }

  void OnEnabled() override;
  void OnDisabled() override;
  void OnFrame() override;

private:
  void Refresh();

  std::shared_ptr<Sprite> m_sprite;
  bool m_rayStop = true;           // whether the mask also takes the touches inside the hole
  bool m_sendClickMessage = true;  // false: whoever uses it hears only of touches beside the target
  float m_margin = 0;              // by which the hole is larger than the target

  Ref<SceneObject> m_targetItem;
  Rect m_hole;
  bool m_isRaycastTarget = false;
  bool m_run = false;  // from its second frame on: the touch that opened the guide doesn't count
  bool m_haveRecordDown = false;
  std::function<void(bool)> m_pointDownAct;

  REFLECT_FIELDS_FROM(GuideMask, Graphic, m_sprite, m_rayStop, m_sendClickMessage, m_margin)
};

}  // namespace vessa
