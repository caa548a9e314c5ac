#pragma once

#include <functional>

#include "engine/animation/SkeletonGraphic.h"
#include "engine/widgets/Button.h"
#include "framework/tools/MyVector2Int.h"

namespace vessa::dig {

// One block of a DigBoard that the player can touch to break. Template: ui/DigBlock.
class BlockItem : public Component {
public:
  void SetCell(MyVector2Int cell, const std::shared_ptr<const SkeletonData>& figure);
  MyVector2Int GetCell() const { return m_cell; }
  // Plays the breaking animation, then destroys the block. The animation moves to "layer", so that crumbs and
  // shovel are drawn above all other blocks. onGone is called when the block has disappeared, before the
  // animation ends.
  void Break(SceneObject& layer, std::function<void()> onGone);
  void Hop(float delay);
  Event<MyVector2Int> onTouch;

  void OnCreated() override;

private:
  void OnClick() { onTouch.Raise(m_cell); }

  Ref<SkeletonGraphic> m_figure;
  MyVector2Int m_cell;

  REFLECT_FIELDS(BlockItem, m_figure)
};

}  // namespace vessa::dig
