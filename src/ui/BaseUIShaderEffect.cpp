#include "ui/BaseUIShaderEffect.h"

#include "ui/UICamera.h"
#include "ui/UIManager.h"

namespace vessa {

void BaseUIShaderEffect::CheckInit()
{
  if (std::exchange(m_IsInit, true))
    return;
  m_Material = CreateMaterial();
  if (Graphic* const graphic = GetGraphic())
    graphic->SetMaterial(m_Material);
}

static UICamera* FindCamera()
{
  const auto* const manager = UIManager::InstanceNotAutoCreate();
  return manager ? manager->GetUICamera() : nullptr;
}

void BaseUIShaderEffect::OnEnabled()
{
  if (UICamera* const camera = FindCamera())
    Subscribe(camera->onPreRenderCallback, &BaseUIShaderEffect::OnUIPreRenderCallback);
}

void BaseUIShaderEffect::OnDisabled()
{
  if (UICamera* const camera = FindCamera())
    camera->onPreRenderCallback.Unsubscribe(this, &BaseUIShaderEffect::OnUIPreRenderCallback);
}

void BaseUIShaderEffect::OnDestroyed()
{
  Graphic* const graphic = GetGraphic();
  if (graphic && graphic->GetMaterial() == m_Material)
    graphic->SetMaterial(nullptr);
}

void BaseUIShaderEffect::ApplyImmediate()
{
  CheckInit();
  m_IsDirty = false;
  Apply();
}

void BaseUIShaderEffect::OnUIPreRenderCallback(UICamera*)
{
  if (std::exchange(m_IsDirty, false))
    Apply();
}

void BaseUIShaderEffect::Apply()
{
  if (m_Material && GetGraphic())
    OnApply(*m_Material);
}

// The element's own coordinates, 0 to 1 from its lower left corner. A new mesh can mean a new size.
void BaseUIShaderEffect::ChangeMesh(Mesh& mesh)
{
  const Rect rect = GetObject().GetRect();
  for (Vertex& vertex : mesh.vertices) {
    const Vec2 place = (Vec2(vertex.position) - rect.Min()) / rect.Size();
    vertex.extra = {place.x, place.y, 0, 0};
  }
  Apply();
}

}  // namespace vessa
