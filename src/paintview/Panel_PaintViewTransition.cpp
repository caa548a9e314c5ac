#include "paintview/Panel_PaintViewTransition.h"

#include "paint/CacheExtension.h"
#include "paint/PaintController.h"
#include "ui/windows/UIManager.h"

namespace vessa {

Panel_PaintViewTransition* Panel_PaintViewTransition::ShowView()
{
  return UIManager::Instance()->ShowWindow<Panel_PaintViewTransition>();
}

void Panel_PaintViewTransition::TakePicture()
{
  const PaintController& painting = *PaintController::Instance();
  const auto corners = painting.GetScreenCorners();
  const Vec2 size = corners[2] - corners[0];
  SetPicPosAndSize(corners[0], corners[2]);
  SetPicture(painting.MakePicture({int(size.x), int(size.y)})->GetTexture());
}

void Panel_PaintViewTransition::LoadPicture(const std::string& picName, std::function<void()> onFinish)
{
  const auto finish = [onFinish = std::move(onFinish)](std::shared_ptr<Texture>,
                                                       const PictureLoadContextInfo&) { onFinish(); };
  CacheExtension::LoadPictureSmart(m_rawImage.Get(), {.picNameID = picName, .priority = LoadPriority::High},
                                   finish);
}

}  // namespace vessa
