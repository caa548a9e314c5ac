#include "gallery/GalleryTopArea.h"

#include <algorithm>

#include "app/GameMainWindow.h"
#include "framework/events/Common.h"
#include "gallery/lists/ListPosRecord.h"
#include "ui/lists/PageView.h"
#include "ui/screen/GameUtilUI.h"
#include "ui/screen/UIConst.h"

namespace vessa {

static constexpr float airBelowTabs = 16;

void GalleryTopArea::Init()
{
  instance = this;
  m_rect_fixed->SetHeight(m_rect_fixed->GetRect().height + UIConst::GetIphoneXDistanceIfNeed());
  GetObject().SetHeight(GetHeight());
}

float GalleryTopArea::GetHeight() const
{
  return GetBannerHeight() + m_rect_navigationPanel->GetRect().height + m_rect_fixed->GetRect().height;
}

// Moves the area when the list of the visible page is scrolled.
struct GalleryTopArea::Follower : Tracked {
  Follower(GalleryTopArea& topArea, ScrollView& scrollView) : area(topArea), list(&scrollView) {}

  void OnScrolling(bool, Vec2 from, Vec2 to)
  {
    const auto* const page = list->GetObject().GetAbove<PageViewItem>();
    const auto* const pages = list->GetObject().GetAbove<PageView>();
    if (page && pages && pages->GetNextMainItem() == page)
      area.UpdateByScroll(from, to);
  }

  GalleryTopArea& area;
  const Ref<ScrollView> list;
};

void GalleryTopArea::Follow(ScrollView& list)
{
  Padding padding = list.GetPadding();
  padding.top = std::floor(GetHeight()) + airBelowTabs;
  padding.bottom = GameMainWindow::GetBottomMenuTotalHeight();
  list.SetPadding(padding);
  list.MinContentHeigth = GetBannerHeight() + GameUtil::GetUICanvasSize().y;
  m_followers.push_back(std::make_shared<Follower>(*this, list));
  list.OnScrolling.Subscribe(m_followers.back().get(), &Follower::OnScrolling);
}

void GalleryTopArea::UpdateByScroll(Vec2 last, Vec2 cur)
{
  GameResponse::Common::onGalleryScrollValueChanged.Raise({last, cur});
  MoveWith(cur.y, std::max(cur.y - last.y, 0.0f));
}

// Moves the area up by the distance "up", but never further than the list is scrolled. Otherwise there would
// be a gap between the tabs and the pictures. If the list has been scrolled back, the area comes down.
void GalleryTopArea::MoveWith(float listY, float up)
{
  const float pos = GetObject().GetPosition().y;
  const float next = std::clamp(std::min(pos + up, listY), 0.0f, GetBannerHeight());
  if (next != pos)
    SetPosY(next);
}

void GalleryTopArea::SetPosY(float y)
{
  GetObject().SetPosition({GetObject().GetPosition().x, y});
  m_catalogTopBGMoveComp->SetBgShowOrHide(y >= GetBannerHeight());
  ListPosRecord::GalleryRecord->TryToClearPosRecord(y);
}

}  // namespace vessa
