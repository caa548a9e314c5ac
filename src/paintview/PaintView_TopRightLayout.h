#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

enum class PaintViewIcon : std::int32_t { QuickPainter, Hint };
REFLECT_ENUM(PaintViewIcon, QuickPainter, Hint)

// A tool in the upper right corner of the painting screen, as the template lists it.
struct PaintViewICon {
  PaintViewIcon type{};
  float width = 120;
  Ref<SceneObject> rect;  // anchored to the right edge of the row of tools
  bool isShow = false;
};
REFLECT(PaintViewICon, type, width, rect)

// Arranges the tools in the upper right corner. Hidden tools leave no gap.
class PaintView_TopRightLayout : public Component {
public:
  void Refresh(bool animation);

  void OnBeforeShow() { Refresh(false); }
  void OnBeforeHide();

private:
  bool ItemIsShow(const PaintViewICon& icon) const;
  void Place(PaintViewICon& icon, float x, bool animation);

  float m_space = 24;
  float m_space_left = 0, m_space_right = 0;
  std::vector<PaintViewICon> m_list_icon;  // from left to right
  Sequence m_moves;

  REFLECT_FIELDS(PaintView_TopRightLayout, m_space, m_space_left, m_space_right, m_list_icon)
};

}  // namespace vessa
