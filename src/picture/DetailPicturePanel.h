#pragma once

#include "paint/CacheExtension.h"
#include "picture/FinishPicturePanel.h"

namespace vessa {

// Loads one of the player's pictures and shows it large: first its thumbnail, then the full image. Without a
// thumbnail, shows the unpainted picture. The replay appears in the same place.
class DetailPicturePanel : public FinishPicturePanel {
public:
  void LoadPicture(const std::string& picName, bool wallpaper);

private:
  void Show(std::shared_ptr<Texture> texture);

  REFLECT_FIELDS_FROM(DetailPicturePanel, FinishPicturePanel)
};

}  // namespace vessa
