#pragma once

#include <map>
#include <string>

#include "gallery/banners/GalleryWindowBannersSr.h"
#include "ui/lists/PageDots.h"
#include "ui/pictures/AskAgain.h"

namespace vessa {

struct NetBannerConfig;

// Area above the gallery's pictures with the banners of features and of the server. If there is no banner, it
// shows a fixed picture.
class TopBanner : public Component {
public:
  void OnCreated() override;
  void OnEnabled() override;
  // Turns the ring to the banner of a feature, if that is shown and the player isn't dragging the ring.
  void TurnTo(const std::string& templateName);

private:
  void Refresh();
  Ref<SceneObject> GetChosen() const;
  SceneObject& GetPlace(const std::string& name);
  SceneObject& PrepareBanner(const NetBannerConfig& config);
  void LoadPictures();
  void OnPictureLoaded(bool hasCome);
  void ShowChosen();
  void ReportChosen();

  Ref<GalleryWindowBannersSr> m_topSr;
  Ref<SceneObject> m_picture;
  Ref<PageDots> m_bannerLight;
  // Parent objects of all banners, by name. They include banners whose picture is still loading.
  std::map<std::string, Ref<SceneObject>> m_places;
  std::map<std::string, Ref<SceneObject>> m_oldPlaces;
  GalleryWindowBannersSr::Items m_items;
  AskAgain m_askAgain;

  REFLECT_FIELDS(TopBanner, m_topSr, m_picture, m_bannerLight)
};

}  // namespace vessa
