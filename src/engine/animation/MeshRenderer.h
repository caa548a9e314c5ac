#pragma once

#include <memory>

#include "engine/drawing/Drawable.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/scene/Component.h"

namespace engine {

// Draws a mesh at the position of its object. Drawable.h explains which cameras show it.
class MeshRenderer : public Component, public Drawable {
public:
  void SetMesh(std::shared_ptr<Mesh> mesh) { m_mesh = std::move(mesh); }
  const std::shared_ptr<Mesh>& GetMesh() const { return m_mesh; }
  void SetMaterial(std::shared_ptr<Material> material) { m_material = std::move(material); }
  const std::shared_ptr<Material>& GetMaterial() const { return m_material; }
  // Shader values for this renderer alone, which override those of the material.
  ShaderValues& Values() { return m_values; }

  // Sets the z-order among canvases, meshes and particles. If it is equal, the position in the scene tree
  // decides.
  void SetOrder(int order) { m_order = order; }
  int GetOrder() const override { return m_order; }
  void Draw(const View& view, DrawList& list) override;

private:
  std::shared_ptr<Mesh> m_mesh;
  std::shared_ptr<Material> m_material;
  ShaderValues m_values;
  int m_order = 0;

  REFLECT_FIELDS(MeshRenderer, m_order)
};

}  // namespace engine
