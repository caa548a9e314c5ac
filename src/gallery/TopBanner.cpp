#include "gallery/TopBanner.h"

#include "app/FeatureButton.h"

namespace vessa {

void TopBanner::OnCreated()
{
  Subscribe(UIBridge::onFeaturePlacesChanged, &TopBanner::Refresh);
}

void TopBanner::Refresh()
{
  const BannerPlace* shown = nullptr;
  for (const BannerPlace& banner : TopBanners::GetAll()) {
    if ((!shown || (banner.alone && !shown->alone)) && banner.CanShow())
      shown = &banner;
  }
  FeatureButton::ShowAll(*m_allBannersRoot, shown ? std::vector<const FeaturePlace*>{shown}
                                                  : std::vector<const FeaturePlace*>());
  m_picture->SetActive(!shown);
}

}  // namespace vessa
