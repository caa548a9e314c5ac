#include "picture/PicturePage.h"

#include "engine/animation/Particles.h"
#include "paint/PaintController.h"
#include "ui/screen/PlaceOver.h"

namespace vessa {

// Returns the painting that is open below this window, or null.
static PaintController* GetPainting()
{
  PaintController* const painting = PaintController::Instance();
  return painting && painting->GetCurrentPaintTextureData() ? painting : nullptr;
}

void PicturePage::TakePicture()
{
  PaintController* const painting = GetPainting();
  const PaintTextureData* const data = painting ? painting->GetCurrentPaintTextureData() : nullptr;
  m_isWallpaperPic = data && data->IsWallpaper();
  m_picture = nullptr;
  if (data) {
    m_livePicture = painting->GetLivePicture(painting->GetPageSize());
    m_picture = m_livePicture->GetTexture();
    SetUpConfetti(*data);
  }
  m_finishPicPanel->SetPicture(m_picture);
}

void PicturePage::PlacePicture(float height)
{
  m_rect_picPanel->SetSize(DetailViewLayoutUtil::GetNormalPicSize(m_isWallpaperPic));
  m_rect_picPanel->SetPosition({0, height});
}

// Gives the confetti the colours of the picture.
void PicturePage::SetUpConfetti(const PaintTextureData& picture)
{
  m_particelEft->SetActive(false);
  std::size_t i = 0;
  for (Particles* const particles : m_particelEft->GetAllBelow<Particles>()) {
    const auto color = [&] { return Color(picture.roomGroups[i++ % picture.roomGroups.size()]->color); };
    const Color first = color();
    particles->SetStartColors(first, color());
  }
}

void PicturePage::OnBeforeEnterAnimation(const SceneObject* start)
{
  m_canvasGroup_bg->SetAlpha(0);
  m_canvasGroup_Btns->SetAlpha(0);
  m_image_frame->SetAlpha(0);
  m_image_frame->GetObject().SetScale(1.1f);
  SceneObject& panel = m_finishPicPanel->GetObject();
  if (start) {
    PlaceOver(panel, *start);
  } else if (const PaintController* const painting = GetPainting()) {
    const Canvas& canvas = *GetObject().GetAbove<Canvas>();
    const auto corners = painting->GetScreenCorners();
    PlaceOver(panel, Rect::Between(canvas.ScreenToLocal(corners[0], *m_rect_picPanel),
                                   canvas.ScreenToLocal(corners[2], *m_rect_picPanel)));
  }
}

Sequence& PicturePage::PlayEntrance(std::function<void()> onComplete)
{
  SceneObject& panel = m_finishPicPanel->GetObject();
  return NewTransition()
      .Insert(0, engine::ScaleTo(panel, 1.1f, 0.4f))
      .Insert(0, MoveLocalTo(panel, {}, 0.4f))
      .Insert(0.4f, FadeTo(*m_canvasGroup_bg, 1, 1))
      .InsertCall(0.4f, [this] { m_particelEft->SetActive(true); })
      .Insert(0.7f, engine::ScaleTo(panel, 1, 2))
      .Insert(0.7f, engine::ScaleTo(m_image_frame->GetObject(), 1, 2))
      .Insert(1, FadeTo(*m_canvasGroup_Btns, 1, 1.5f))
      .Insert(1.6f, FadeTo(*m_image_frame, 1, 1.1f))
      .SetEase(Ease::Linear)
      .OnComplete([this, onComplete = std::move(onComplete)] {
        m_particelEft->SetActive(false);
        onComplete();
      });
}

void PicturePage::OnAfterHide(UIWindowContextData*)
{
  m_finishPicPanel->ClearTexture();
  m_picture = nullptr;
  m_livePicture = nullptr;
}

}  // namespace vessa
