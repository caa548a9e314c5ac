#pragma once

#include <memory>
#include <vector>

#include "gallery/CatalogTopBGMoveComp.h"
#include "ui/lists/ScrollView.h"

namespace vessa {

// Banner and tabs above the pages of the gallery. They move up with the pictures until the banner is hidden,
// and come back when the list is scrolled to its start. A strip with the title always stays.
class GalleryTopArea : public Component {
public:
  static inline Ref<GalleryTopArea> instance;

  void Init();
  float GetHeight() const;  // Returns the height of banner, tabs and title strip.
  float GetBannerHeight() const { return m_topBanner->GetRect().height; }
  float GetTabsTop() const { return GetHeight() - m_rect_navigationPanel->GetRect().height - GetPosY(); }
  float GetPosY() const { return std::floor(GetObject().GetPosition().y); }  // how far the area has moved up
  // Sets the list's padding so that its entries start below this area and end above the main window's tab
  // bar. When the list is scrolled while its page is visible, this area moves with it.
  void Follow(ScrollView& list);
  // Moves the area down if the list of the visible page isn't scrolled as far as the area has moved up.
  void ComeDownTo(const ScrollView& list) { MoveWith(list.GetContentPosition().y, 0); }

private:
  struct Follower;

  void UpdateByScroll(Vec2 last, Vec2 cur);
  void MoveWith(float listY, float up);
  void SetPosY(float y);

  Ref<SceneObject> m_rect_fixed;
  Ref<SceneObject> m_topBanner;
  Ref<SceneObject> m_rect_navigationPanel;
  Ref<CatalogTopBGMoveComp> m_catalogTopBGMoveComp;

  std::vector<std::shared_ptr<Follower>> m_followers;

  REFLECT_FIELDS(GalleryTopArea, m_rect_fixed, m_topBanner, m_rect_navigationPanel, m_catalogTopBGMoveComp)
};

}  // namespace vessa
