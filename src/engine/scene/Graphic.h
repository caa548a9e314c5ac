#pragma once

#include <memory>

#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/StyleColor.h"
#include "engine/scene/Component.h"

namespace engine {

bool FromText(std::string_view name, std::shared_ptr<Material>& value);  // a file of assets/materials

// Whatever a canvas draws. Its mesh is made anew only after something has changed.
class Graphic : public Component {
public:
  void SetColor(Color color);
  // A colour of the common list, such as "quietText". It follows the skin until another one is set.
  void SetStyleColor(std::string_view name);
  void SetStyleColor(const StyleColor& color);
  Color GetColor() const { return m_color; }
  void SetAlpha(float alpha);
  float GetAlpha() const { return GetColor().a; }
  // Over its colour, for the states of controls; copies don't take it along.
  void SetTint(Color tint);
  Color GetTint() const { return m_drawn.tint; }

  void SetMaterial(std::shared_ptr<Material> material);  // null: the common one
  const std::shared_ptr<Material>& GetMaterial() const { return m_material; }

  bool m_takesTouches = true;

  // Its vertices in the object's own space, in its colour.
  virtual void MakeMesh(Mesh& mesh) { (void)mesh; }
  virtual std::shared_ptr<Texture> GetTexture() const { return nullptr; }
  void MarkChanged() { m_drawn.isOld = m_drawn.hasChanged = true; }

  // What layouts give it when nothing else says so; for texts that wrap, at this width.
  virtual Vec2 GetPreferredSize(float width = 0);

protected:
  // For meshes with details of a pixel's width: how many pixels a unit of the object covers. A mesh that was
  // made with it is made anew when that changes.
  float GetPixelsPerUnit();
  // The distances of the mesh's vertices from the pivot are whole pixels, and shall lie on such.
  void KeepOnPixels() { m_drawn.staysOnPixels = true; }
  // Tells the layouts above that the preferred size is another one.
  void MarkSizeChanged();

private:
  friend class DrawnScene;

  // Its mesh, and what it was made for.
  struct Drawn {
    Mesh mesh;
    Color tint;
    Rect bounds;
    Rect rect;
    float pixelsPerUnit = 1;
    float lastPixelsPerUnit = 0;  // in the last frame that drew it
    std::int64_t lastFrame = 0;
    unsigned glyphVersion = 0;
    unsigned colorVersion = 0;  // of the styles
    bool isOld = true;
    bool hasChanged = true;  // since a canvas has last looked
    bool needsScale = false;
    bool staysOnPixels = false;
  };

  StyleColor m_color;
  std::shared_ptr<Material> m_material;
  Drawn m_drawn;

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
