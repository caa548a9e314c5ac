#pragma once

#include <memory>

#include "engine/scene/Graphic.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

class UICamera;

// Draws the graphic beside it with a material of its own. Changed values reach the material once, just before
// the UI is drawn. One that was switched on before there was a window manager doesn't hear of that, and needs
// ApplyImmediate.
class BaseUIShaderEffect : public Component, public MeshEffect {
public:
  void MarkDirty() { m_isDirty = true; }
  void ApplyImmediate();
  const std::shared_ptr<Material>& GetMaterial() const { return m_material; }
  void SetKeyword(std::string_view keyword, bool on);  // one that all effects know; see element.glsl

  void OnCreated() override { CheckInit(); }
  void OnFirstFrame() override { ApplyImmediate(); }
  void OnEnabled() override;
  void OnDisabled() override;
  void OnDestroyed() override;
  void ChangeMesh(Mesh& mesh) override;

protected:
  virtual std::shared_ptr<Material> CreateMaterial() = 0;  // null: another effect does the work
  virtual void OnApply(Material& material) = 0;
  Graphic* GetGraphic() const { return GetObject().Get<Graphic>(); }

  // For setters: a new value is written before the next frame is drawn.
  template <class T>
  void Set(T& field, T value)
  {
    field = value;
    MarkDirty();
  }

  // Draws another graphic as if it were a part of this one.
  void ApplyTo(Graphic& other);

private:
  void CheckInit();
  void Apply();
  void OnUIPreRenderCallback(UICamera*);

  std::shared_ptr<Material> m_material;
  bool m_isInit = false;
  bool m_isDirty = true;

  REFLECT_FIELDS(BaseUIShaderEffect)
};

}  // namespace vessa
