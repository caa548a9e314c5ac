#include "gallery/GalleryTopArea.h"

#include <algorithm>

#include "framework/events/Common.h"
#include "gallery/ListPosRecord.h"
#include "ui/UIConst.h"

namespace vessa {

void GalleryTopArea::Init()
{
  m_rect_fixed->SetHeight(m_rect_fixed->GetRect().height + UIConst::GetIphoneXDistanceIfNeed());
  GetObject().SetHeight(GetHeight());
}

float GalleryTopArea::GetHeight() const
{
  return GetBannerHeight() + m_rect_navigationPanel->GetRect().height + m_rect_fixed->GetRect().height;
}

void GalleryTopArea::UpdateByScroll(Vec2 last, Vec2 cur)
{
  GameResponse::Common::onGalleryScrollValueChanged.Raise({last, cur});
  const float pos = GetObject().GetPosition().y, banner = GetBannerHeight(), moved = cur.y - last.y;
  if (moved > 0 ? cur.y > 0 && pos < banner : cur.y < pos && cur.y < banner)
    SetPosY(std::clamp(pos + moved, 0.0f, banner));
}

void GalleryTopArea::SetPosY(float y)
{
  GetObject().SetPosition({GetObject().GetPosition().x, y});
  m_catalogTopBGMoveComp->SetBgShowOrHide(y >= GetBannerHeight());
  ListPosRecord::GalleryRecord->TryToClearPosRecord(y);
}

}  // namespace vessa
