/*
 * Hands the mesh and the object's world matrix to the draw list, with the view's alpha as a shader
 * value.
 */
#include "engine/animation/MeshRenderer.h"

#include "engine/scene/SceneObject.h"

namespace engine {

void MeshRenderer::Draw(const View& view, DrawList& list)
{
  if (!m_mesh)
    return;
  m_values.SetNumber("_GroupAlpha", view.alpha);
  list.Add({m_material, nullptr, view.area}, m_mesh, GetObject().GetToWorld(), view.toTarget, m_values);
}

}  // namespace engine
