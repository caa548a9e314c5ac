#pragma once

#include <memory>

#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/StyleColor.h"
#include "engine/scene/Component.h"

namespace engine {

// Finds the material of this name in assets/materials, or else makes one for the shader of this name.
bool FromText(std::string_view name, std::shared_ptr<Material>& value);

// Base class of everything that a canvas draws. A graphic's mesh is made again only after a change.
class Graphic : public Component {
public:
  void SetColor(Color color);
  // Sets a colour by its name in the styles, such as "quietText". The colour then changes with the skin.
  void SetStyleColor(std::string_view name);
  void SetStyleColor(const StyleColor& color);
  Color GetColor() const { return m_color; }
  void SetAlpha(float alpha);
  float GetAlpha() const { return GetColor().a; }
  // Sets a colour that is multiplied with the graphic's own, to show states such as a pressed button. Copies
  // of the graphic don't get it.
  void SetTint(Color tint);
  Color GetTint() const { return m_drawn.tint; }

  void SetMaterial(std::shared_ptr<Material> material);  // null sets the default material
  const std::shared_ptr<Material>& GetMaterial() const { return m_material; }

  bool m_takesTouches = true;

  // Adds the graphic's vertices in the object's own coordinates, with the graphic's colour.
  virtual void MakeMesh(Mesh& mesh) { (void)mesh; }
  virtual std::shared_ptr<Texture> GetTexture() const { return nullptr; }
  void MarkChanged() { m_drawn.isOld = m_drawn.hasChanged = true; }

  // Returns the size that layouts use by default; with {0, 0}, they use the object's present size. Text is
  // wrapped at "width"; 0 means no limit.
  virtual Vec2 GetPreferredSize(float width = 0);

protected:
  // Returns how many pixels a unit of the object covers, for meshes with details as wide as a pixel. A mesh
  // that was made with this value is made again when the value changes.
  float GetPixelsPerUnit();
  // To be called in MakeMesh() if all vertices are whole pixels away from the pivot. Unless the object is
  // rotated, the mesh is then drawn exactly on the pixels of the screen.
  void KeepOnPixels() { m_drawn.staysOnPixels = true; }
  // Makes the mesh again, and tells the layout around the object that the preferred size has changed.
  void MarkSizeChanged();

private:
  friend class DrawnScene;

  // The graphic's mesh, and the values for which it was made.
  struct Drawn {
    Mesh mesh;
    Color tint;
    Rect bounds;
    Rect rect;
    float pixelsPerUnit = 1;
    float lastPixelsPerUnit = 0;  // scale in the last frame that drew the graphic
    std::int64_t lastFrame = 0;
    unsigned glyphVersion = 0;
    unsigned colorVersion = 0;  // Styles::GetColorVersion() when the mesh was made
    bool isOld = true;
    bool hasChanged = true;  // whether the mesh, tint or material has changed since DrawnScene last checked
    bool needsScale = false;
    bool staysOnPixels = false;
  };

  StyleColor m_color;
  std::shared_ptr<Material> m_material;
  Drawn m_drawn;

  REFLECT_FIELDS(Graphic, m_color, m_material, m_takesTouches)
};

// Interface of components that change the mesh of the graphic on the same object. Several are called in the
// order of the components.
class MeshEffect {
public:
  virtual ~MeshEffect() = default;
  virtual void ChangeMesh(Mesh& mesh) = 0;
};

// Interface of components that decide which touches the graphic on the same object takes.
class TouchFilter {
public:
  virtual ~TouchFilter() = default;
  virtual bool TakesTouch(Vec2 screenPoint) = 0;
};

}  // namespace engine
