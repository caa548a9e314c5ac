#include "ui/effects/UIFrostedGlass.h"

#include "engine/scene/Screen.h"
#include "ui/screen/GameUtilUI.h"
#include "ui/screen/UITools.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// Takes a picture of everything below the window and halves its size three times, which removes fine details.
// The shader smooths the rest.
void UIFrostedGlass::TakePicture()
{
  const BaseWindow* const window = GetObject().GetAbove<BaseWindow>();
  const Canvas* const canvas = GetObject().GetAbove<Canvas>();
  m_picture = screen::DrawBelow(window ? window->GetMinPanelDepth() : canvas ? canvas->GetOrder() : 0);
  for (int i = 0; i < 3 && m_picture; ++i) {
    const auto half = RenderTarget::Temporary(m_picture->GetWidth() / 2, m_picture->GetHeight() / 2);
    half->Copy(m_picture->GetTexture());
    m_picture = half;
  }
}

void UIFrostedGlass::OnLateFrame()
{
  TextureImage* const image = GetObject().Get<TextureImage>();
  if (!image)
    return;
  if (std::exchange(m_isOld, false)) {
    TakePicture();
    image->SetMaterial(std::make_shared<Material>("Game/UI/UIFrostedGlass"));
    image->SetTexture(m_picture ? m_picture->GetTexture() : nullptr);
  }
  if (!GetObject().HasMovedSince(m_seenMoves))
    return;
  const auto corners = GetObject().GetWorldCorners();
  const Vec2 screen = GameUtil::GetScreenSize();
  image->SetUv(Rect::Between(GameUtil::TransformUIWorldPos_To_ScreenPos(corners[0]) / screen,
                             GameUtil::TransformUIWorldPos_To_ScreenPos(corners[2]) / screen));
}

void UIFrostedGlass::OnDisabled()
{
  if (TextureImage* const image = GetObject().Get<TextureImage>())
    image->SetTexture(nullptr);
  m_picture = nullptr;
}

}  // namespace vessa
