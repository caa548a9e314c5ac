#pragma once

#include <memory>

#include "engine/scene/Graphic.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// Base class of effects that draw their object's graphic with a material of their own. Changed values are
// written to the material once, just before the UI is drawn. An effect that was enabled before the UIManager
// existed isn't notified at that moment and needs ApplyImmediate().
class BaseUIShaderEffect : public Component, public MeshEffect {
public:
  void MarkDirty() { m_isDirty = true; }
  void ApplyImmediate();
  const std::shared_ptr<Material>& GetMaterial() const { return m_material; }
  // Switches an option of the effect's shader on or off. All shaders that include element.glsl have the
  // options GREY and PALE.
  void SetKeyword(std::string_view keyword, bool on);

  void OnCreated() override { CheckInit(); }
  void OnFirstFrame() override { ApplyImmediate(); }
  void OnEnabled() override;
  void OnDisabled() override;
  void OnDestroyed() override;
  void ChangeMesh(Mesh& mesh) override;

protected:
  // Creates the effect's material. Returns null if another effect on the object does the drawing.
  virtual std::shared_ptr<Material> CreateMaterial() = 0;
  virtual void OnApply(Material& material) = 0;
  Graphic* GetGraphic() const { return GetObject().Get<Graphic>(); }

  // For setters: stores a new value and writes it to the material before the next frame is drawn.
  template <class T>
  void Set(T& field, T value)
  {
    field = value;
    MarkDirty();
  }

  // Draws another graphic with this effect, as if it were a part of this element.
  void ApplyTo(Graphic& other);

private:
  void CheckInit();
  void Apply();
  void OnUIPreRenderCallback();

  std::shared_ptr<Material> m_material;
  bool m_isInit = false;
  bool m_isDirty = true;

  REFLECT_FIELDS(BaseUIShaderEffect)
};

}  // namespace vessa
