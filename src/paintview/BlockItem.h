#pragma once

#include <memory>

#include "engine/Button.h"
#include "engine/Image.h"
#include "engine/SceneObject.h"
#include "engine/Text.h"
#include "framework/Engine.h"
#include "paint/PaintRuntimeData.h"

namespace vessa {

// A colour of the palette: its number, how much of it is painted, and a check mark at the end.
class BlockItem : public Component {
public:
  void Refresh(RuntimeRoomGroupPtr group);
  void RefreshFillAmount();
  void SetOnClick(std::function<void(BlockItem&)> onClick) { m_onClick = std::move(onClick); }

  int GetGroupID() const { return m_group ? m_group->groupID : -1; }
  bool IsFinish() const { return m_group && m_group->remainRooms.empty(); }
  bool IsSelected() const { return m_isSelected; }
  bool IsFlying() const { return m_flight.IsActive(); }
  float GetWidth() const;
  float GetX() const { return GetObject().GetPosition().x; }

  void PlaySelectAnimation(bool isSelected, std::function<void()> onUpdate);
  void PlayFinishAnimation(std::function<void()> onFinish);
  void MoveTo(float x, float seconds);
  void FlyTo(float x, std::function<void()> onFinish);  // in a bow over the others
  Sequence PlayBounce(float delay);
  void EndAnimations();  // in the rest pose, without any call

  void OnCreated() override;

private:
  void OnClick();
  void SetFinishStatus();

  Ref<SceneObject> m_scaleNode;
  Ref<Image> m_img_item;
  Ref<Text> m_txt_id;
  Ref<Image> m_img_progress;
  Ref<Image> m_img_correctFrame;
  Ref<Image> m_img_subColor;
  Ref<Button> m_button;

  RuntimeRoomGroupPtr m_group;
  std::function<void(BlockItem&)> m_onClick;
  bool m_isSelected = false;
  Sequence m_selection, m_finish, m_move, m_flight;

  REFLECT_FIELDS(BlockItem, m_scaleNode, m_img_item, m_txt_id, m_img_progress, m_img_correctFrame,
                 m_img_subColor, m_button)
};

}  // namespace vessa
