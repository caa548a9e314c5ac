#pragma once

#include <map>
#include <string>

#include "gallery/banners/GalleryWindowBannersSr.h"
#include "ui/lists/PageDots.h"
#include "ui/pictures/AskAgain.h"

namespace vessa {

struct NetBannerConfig;

// The strip above the gallery's pictures: what features and the server invite to. Without any of that it
// shows a still picture.
class TopBanner : public Component {
public:
  void OnCreated() override;
  void OnEnabled() override;
  void TurnTo(const std::string& templateName);  // the banner of a feature, if it shows

private:
  void Refresh();
  Ref<SceneObject> GetChosen() const;
  SceneObject& GetPlace(const std::string& name);
  SceneObject& PrepareBanner(const NetBannerConfig& config);
  void LoadPictures();
  void OnPictureLoaded(bool hasCome);
  void ShowChosen();
  void ReportChosen();
  template <class Args>
  void RefreshAfter(const Args&)
  {
    Refresh();
  }

  Ref<GalleryWindowBannersSr> m_topSr;
  Ref<SceneObject> m_picture;
  Ref<PageDots> m_bannerLight;
  std::map<std::string, Ref<SceneObject>> m_places;  // also of those whose picture is on its way
  std::map<std::string, Ref<SceneObject>> m_oldPlaces;
  GalleryWindowBannersSr::Items m_items;
  AskAgain m_askAgain;

  REFLECT_FIELDS(TopBanner, m_topSr, m_picture, m_bannerLight)
};

}  // namespace vessa
