#pragma once

#include <algorithm>

#include "engine/scene/Graphic.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// Colours a graphic with a vertical gradient, multiplied by the graphic's own colour.
class UIGradient : public Component, public MeshEffect {
public:
  void ChangeMesh(Mesh& mesh) override;

private:
  StyleColor m_TopColor, m_BottomColor;

  REFLECT_FIELDS(UIGradient, m_TopColor, m_BottomColor)
};

inline void UIGradient::ChangeMesh(Mesh& mesh)
{
  if (mesh.vertices.empty())
    return;
  const auto [low, high] =
      std::ranges::minmax_element(mesh.vertices, {}, [](const Vertex& vertex) { return vertex.position.y; });
  const float bottom = low->position.y, height = high->position.y - bottom;
  const Color own = GetObject().Get<Graphic>()->GetColor();
  for (Vertex& vertex : mesh.vertices) {
    const float share = height > 0 ? (vertex.position.y - bottom) / height : 0;
    vertex.color = Lerp(m_BottomColor, m_TopColor, share) * own;
  }
}

}  // namespace vessa
