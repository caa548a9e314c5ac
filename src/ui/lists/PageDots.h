#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Image.h"
#include "framework/Engine.h"

namespace vessa {

// Row of dots that shows which page is visible. With a single page, no dot is shown.
class PageDots : public Component {
public:
  void Show(int count, int chosen);

private:
  Ref<SceneObject> m_dot;  // first dot; the others are copies of it
  std::string m_color = "line", m_chosenColor = "quietText";
  std::vector<Ref<SceneObject>> m_dots;

  REFLECT_FIELDS(PageDots, m_dot, m_color, m_chosenColor)
};

}  // namespace vessa
