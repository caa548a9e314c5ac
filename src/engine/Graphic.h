#pragma once

#include <memory>

#include "engine/Component.h"
#include "engine/Material.h"
#include "engine/Mesh.h"

namespace engine {

// Whatever a canvas draws. It makes its mesh anew only after something has changed.
class Graphic : public Component {
public:
  void SetColor(Color color);
  Color GetColor() const { return m_color; }
  void SetAlpha(float alpha);
  float GetAlpha() const { return m_color.a; }

  void SetMaterial(std::shared_ptr<Material> material);  // null: the common one
  const std::shared_ptr<Material>& GetMaterial() const { return m_materialInUse; }

  bool m_takesTouches = true;

  // Its vertices, in the object's own space.
  virtual void MakeMesh(Mesh& mesh) { (void)mesh; }
  virtual std::shared_ptr<Texture> GetTexture() const { return nullptr; }
  void MarkChanged() { m_changed = true; }

  // What layouts give it when nothing else says so.
  virtual Vec2 GetPreferredSize() { return {}; }

private:
  friend class CanvasDrawing;

  Color m_color;
  std::string m_material;  // its name in assets/materials
  std::shared_ptr<Material> m_materialInUse;
  bool m_changed = true;
  Mesh m_mesh;

  REFLECT_FIELDS(Graphic, m_color, m_material, m_takesTouches)
};

// A component that changes the mesh of the graphic beside it, also its extra values; asked in listed order.
class MeshEffect {
public:
  virtual ~MeshEffect() = default;
  virtual void ChangeMesh(Mesh& mesh) = 0;
};

// A component that decides which touches the graphic beside it takes.
class TouchFilter {
public:
  virtual ~TouchFilter() = default;
  virtual bool TakesTouch(Vec2 screenPoint) = 0;
};

}  // namespace engine
