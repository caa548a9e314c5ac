#pragma once

#include <memory>
#include <vector>

#include "gallery/CatalogTopBGMoveComp.h"
#include "ui/lists/ScrollView.h"

namespace vessa {

// Banner and tabs above the pages. They go up with the pictures until the banner is gone, and come back with
// the upper end of the list. A strip with the title always stays.
class GalleryTopArea : public Component {
public:
  static inline Ref<GalleryTopArea> instance;

  void Init();
  float GetHeight() const;  // with the strip
  float GetBannerHeight() const { return m_topBanner->GetRect().height; }
  float GetTabsTop() const { return GetHeight() - m_rect_navigationPanel->GetRect().height - GetPosY(); }
  float GetPosY() const { return std::floor(GetObject().GetPosition().y); }  // how far it has gone up
  // Gives the list of a page its room between this area and the tab bar of the main window, and slides along
  // with it while its page shows.
  void Follow(ScrollView& list);
  // Comes down as far as the list of the page that now shows, which may have been pulled by itself.
  void ComeDownTo(const ScrollView& list) { MoveWith(list.GetContentPosition().y, 0); }
  void Reset() { SetPosY(0); }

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
