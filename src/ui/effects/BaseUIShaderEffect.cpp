#include "ui/effects/BaseUIShaderEffect.h"

#include "framework/Ask.h"
#include "ui/screen/UICamera.h"
#include "ui/windows/UIManager.h"

namespace vessa {

// Tells the shader where in the element each vertex lies: 0 to 1 from the element's lower left corner.
static void WriteCoordinates(Mesh& mesh, const SceneObject& from, const SceneObject& element)
{
  const Rect rect = element.GetRect();
  const Matrix toElement = &from == &element ? Matrix() : element.GetToWorld().Inverse() * from.GetToWorld();
  for (Vertex& vertex : mesh.vertices) {
    const Vec2 place = (Vec2(toElement * vertex.position) - rect.Min()) / rect.Size();
    vertex.extra = {place.x, place.y, 0, 0};
  }
}

namespace {
// Added to a graphic that is drawn with the effect of another element. Gives the shader positions relative to
// that element, as if the graphic were a part of it.
class PartOfElement : public Component, public MeshEffect {
public:
  Ref<SceneObject> element;

  void ChangeMesh(Mesh& mesh) override
  {
    if (element)
      WriteCoordinates(mesh, GetObject(), *element);
  }

  REFLECT_FIELDS(PartOfElement)
};
}  // namespace

void BaseUIShaderEffect::CheckInit()
{
  if (std::exchange(m_isInit, true))
    return;
  m_material = CreateMaterial();
  Graphic* const graphic = GetGraphic();
  if (graphic && m_material)
    graphic->SetMaterial(m_material);
}

void BaseUIShaderEffect::SetKeyword(std::string_view keyword, bool on)
{
  CheckInit();
  if (m_material)
    m_material->SetKeyword(keyword, on);
}

static UICamera* FindCamera()
{
  return Ask(&UIManager::GetUICamera);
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
  if (graphic && m_material && graphic->GetMaterial() == m_material)
    graphic->SetMaterial(nullptr);
}

void BaseUIShaderEffect::ApplyImmediate()
{
  CheckInit();
  m_isDirty = false;
  Apply();
}

void BaseUIShaderEffect::OnUIPreRenderCallback()
{
  if (std::exchange(m_isDirty, false))
    Apply();
}

void BaseUIShaderEffect::Apply()
{
  if (m_material && GetGraphic())
    OnApply(*m_material);
}

void BaseUIShaderEffect::ChangeMesh(Mesh& mesh)
{
  WriteCoordinates(mesh, GetObject(), GetObject());
  Apply();  // Updates the material, since a new mesh can mean that the element's size has changed.
}

void BaseUIShaderEffect::ApplyTo(Graphic& other)
{
  other.GetObject().GetOrAdd<PartOfElement>().element = &GetObject();
  other.SetMaterial(m_material);
}

}  // namespace vessa
