#include "ui/UIGray.h"

#include "engine/Application.h"
#include "engine/SceneObject.h"

namespace vessa {

// All grey elements share one material.
static const std::shared_ptr<Material>& GetGrayMaterial()
{
  struct Gray {
    Gray() { material->SetKeyword("GREY", true); }
    std::shared_ptr<Material> material = std::make_shared<Material>("ui");
  };
  static PerRun<Gray> gray;
  return gray->material;
}

void UIGray::SetUseGray(bool useGray)
{
  m_useGray = useGray;
  if (IsActive())
    Show(useGray);
}

void UIGray::Show(bool gray)
{
  if (Graphic* const graphic = GetObject().Get<Graphic>())
    graphic->SetMaterial(gray ? GetGrayMaterial() : nullptr);
}

}  // namespace vessa
