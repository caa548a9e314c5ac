#include "paintview/Panel_PaintViewTransition.h"

#include "paint/CacheExtension.h"
#include "paint/PaintController.h"
#include "ui/UIManager.h"

namespace vessa {

Panel_PaintViewTransition* Panel_PaintViewTransition::ShowView()
{
  return UIManager::Instance()->ShowWindow<Panel_PaintViewTransition>();
}

void Panel_PaintViewTransition::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup2;
  property.bgMaskMode = UIWindowBgMaskMode::Normal;
}

void Panel_PaintViewTransition::OnAfterHide(UIWindowContextData*)
{
  CacheExtension::SetTexture(m_rawImage.Get(), nullptr);
  m_popUpPause.reset();
}

void Panel_PaintViewTransition::TakePicture()
{
  const PaintController& painting = *PaintController::Instance();
  const Canvas* const canvas = GetObject().GetAbove<Canvas>();
  const auto corners = painting.GetScreenCorners();
  const Vec2 size = corners[2] - corners[0];
  const Vec2 low = canvas->ScreenToLocal(corners[0], GetObject()),
             high = canvas->ScreenToLocal(corners[2], GetObject());
  m_picRoot->SetSize(high - low);
  m_picRoot->SetLocalPosition(Vec3((low + high) / 2));
  m_rawImage->SetTexture(painting.MakePicture({int(size.x), int(size.y)})->GetTexture());
}

void Panel_PaintViewTransition::LoadPicture(const std::string& picName, std::function<void()> onFinish)
{
  const PictureRequest request{.picNameID = picName, .priority = LoadPriority::High};
  CacheExtension::LoadPictureSmart(
      m_rawImage.Get(), request,
      [onFinish](std::shared_ptr<Texture>, const PictureLoadContextInfo&) { onFinish(); });
}

}  // namespace vessa
