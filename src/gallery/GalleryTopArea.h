#pragma once

#include "gallery/CatalogTopBGMoveComp.h"

namespace vessa {

// Banner and tabs above the pages. They go up with the pictures until the banner is gone, and come back with
// the upper end of the list. A strip with the title always stays.
class GalleryTopArea : public Component {
public:
  void Init();
  float GetHeight() const;  // with the strip
  float GetBannerHeight() const { return m_topBanner->GetRect().height; }
  float GetPosY() const { return std::floor(GetObject().GetPosition().y); }  // how far it has gone up
  // Follows the content of a list.
  void UpdateByScroll(Vec2 last, Vec2 cur);
  void Reset() { SetPosY(0); }

private:
  void SetPosY(float y);

  Ref<SceneObject> m_rect_fixed;
  Ref<SceneObject> m_topBanner;
  Ref<SceneObject> m_rect_navigationPanel;
  Ref<CatalogTopBGMoveComp> m_catalogTopBGMoveComp;

  REFLECT_FIELDS(GalleryTopArea, m_rect_fixed, m_topBanner, m_rect_navigationPanel, m_catalogTopBGMoveComp)
};

}  // namespace vessa
