#include "picture/Panel_PaintFinishTransition.h"

#include "ui/windows/UIManager.h"

namespace vessa {

void Panel_PaintFinishTransition::Hold(const SceneObject& place, std::shared_ptr<Texture> picture,
                                       const std::function<void()>& leave)
{
  auto* const transition = UIManager::Instance()->ShowWindow<Panel_PaintFinishTransition>();
  const Canvas& canvas = *place.GetAbove<Canvas>();
  const auto corners = place.GetWorldCorners();
  transition->SetPicPosAndSize(canvas.WorldToScreen(corners[0]), canvas.WorldToScreen(corners[2]));
  transition->SetPicture(std::move(picture));
  leave();
  if (!transition->IsFlying())
    transition->Hide(false);
}

}  // namespace vessa
