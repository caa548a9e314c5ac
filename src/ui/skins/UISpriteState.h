#pragma once

#include "engine/widgets/Image.h"
#include "framework/Engine.h"

namespace vessa {

// While selected, shows another sprite on an image and gives its own object another scale.
class UISpriteState : public Component {
public:
  void SetSelect(bool isSelected);
  bool IsSelect() const { return m_isSelected; }

  void OnCreated() override { Init(); }

private:
  void Init();

  Maybe<Image> m_targetSprite;  // image to change; default: the Image of this object
  std::shared_ptr<Sprite> m_sprite_Selected;
  Vec3 m_scale_selected{1, 1, 1};
  std::shared_ptr<Sprite> m_sprite_Normal;  // sprite that the template sets
  Vec3 m_scale_Normal;
  bool m_isInit = false;
  bool m_isSelected = false;

  REFLECT_FIELDS(UISpriteState, m_targetSprite, m_sprite_Selected, m_scale_selected)
};

}  // namespace vessa
