#include "ui/effects/UIGray.h"

#include <map>

#include "engine/base/PerRun.h"
#include "engine/scene/SceneObject.h"
#include "ui/effects/BaseUIShaderEffect.h"

namespace vessa {

// Returns the material that all elements with the same shade of grey share.
static const std::shared_ptr<Material>& GetGrayMaterial(std::string_view keyword)
{
  static PerRun<std::map<std::string_view, std::shared_ptr<Material>>> materials;
  std::shared_ptr<Material>& material = (*materials)[keyword];
  if (!material) {
    material = std::make_shared<Material>("ui");
    material->SetKeyword(keyword, true);
  }
  return material;
}

void UIGray::SetUseGray(bool useGray)
{
  m_useGray = useGray;
  if (IsActive())
    Show(useGray);
}

void UIGray::Show(bool gray)
{
  bool hasEffect = false;
  for (const auto& component : GetObject().GetComponents()) {
    if (auto* const effect = dynamic_cast<BaseUIShaderEffect*>(component.get())) {
      effect->SetKeyword(GetKeyword(), gray);
      hasEffect = true;
    }
  }
  Graphic* const graphic = GetObject().Get<Graphic>();
  if (graphic && !hasEffect)
    graphic->SetMaterial(gray ? GetGrayMaterial(GetKeyword()) : nullptr);
}

}  // namespace vessa
