#pragma once

#include "engine/animation/Particles.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"
#include "paint/PaintRuntimeData.h"

namespace vessa {

// A colour button in the palette: shows the colour's number, how much of the colour is painted, and a check
// mark when it is finished.
class BlockItem : public Component {
public:
  using Done = std::function<void()>;

  void SetOnClick(std::function<void(BlockItem&)> onClick) { m_onClick = std::move(onClick); }
  void SetAdjustScale(float scale);  // scales the button; below 1 on wide screens
  void Refresh(RuntimeRoomGroupPtr group);
  void RefreshFillAmount();

  int GetGroupID() const { return m_group ? m_group->groupID : -1; }
  bool IsFinish() const { return m_group && m_group->remainRooms.empty(); }
  bool IsSelected() const { return m_isSelected; }
  bool IsFlying() const { return m_flight.IsActive(); }
  float GetWidth() const;
  float GetX() const { return GetObject().GetPosition().x; }
  void SetX(float x) { GetObject().SetPosition({x, GetObject().GetPosition().y}); }

  void PlaySelectAnimation(bool isSelected, Done onUpdate);
  void PlayFinishAnimation(Done onFinish);
  void FlyTo(float x, Done onFinish);  // moves in an arc above the other buttons
  void PlayBounce(float delay);
  void EndAnimations();  // jumps to the rest pose, without calling callbacks

  void OnCreated() override;

  // Distance in canvas units from the button's new place, measured when the palette starts to rearrange its
  // buttons.
  float detour = 0;

private:
  void OnClick();
  void ShowUnfinished();
  void SetFinishStatus();

  Ref<SceneObject> m_adjustNode, m_scaleNode;
  Ref<Image> m_shadow;
  Ref<Image> m_ring;
  Ref<Image> m_img_item;
  Ref<Text> m_txt_id;
  Ref<Image> m_img_progress;
  Ref<Image> m_img_correctFrame;
  Ref<Image> m_img_subColor;
  Ref<Particles> m_particle;    // burst when the colour is finished
  Ref<Particles> m_obj_effect;  // trail while the button flies
  Ref<Button> m_button;

  RuntimeRoomGroupPtr m_group;
  std::function<void(BlockItem&)> m_onClick;
  bool m_isSelected = false;
  Sequence m_selection, m_finish, m_flight, m_bounce;

  REFLECT_FIELDS(BlockItem, m_adjustNode, m_scaleNode, m_shadow, m_ring, m_img_item, m_txt_id, m_img_progress,
                 m_img_correctFrame, m_img_subColor, m_particle, m_obj_effect, m_button)
};

}  // namespace vessa
