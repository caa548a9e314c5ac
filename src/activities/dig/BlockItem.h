#pragma once

#include <functional>

#include "engine/animation/SkeletonGraphic.h"
#include "engine/widgets/Button.h"
#include "framework/tools/MyVector2Int.h"

namespace vessa::dig {

// A block of a board: ui/DigBlock. It keeps its cell as long as the board lasts.
class BlockItem : public Component {
public:
  void SetCell(MyVector2Int cell, const std::shared_ptr<const SkeletonData>& figure);
  MyVector2Int GetCell() const { return m_cell; }
  // It breaks at once. On the layer its crumbs and the tool lie over all other blocks.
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
