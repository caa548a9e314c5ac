#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Image.h"
#include "framework/Engine.h"

namespace vessa {

// Tells which of several pages is seen. With a single one there is nothing to tell.
class PageDots : public Component {
public:
  void Show(int count, int chosen);

private:
  Ref<SceneObject> m_dot;  // all others are its copies
  std::string m_color = "line", m_chosenColor = "quietText";
  std::vector<Ref<SceneObject>> m_dots;

  REFLECT_FIELDS(PageDots, m_dot, m_color, m_chosenColor)
};

}  // namespace vessa
