#pragma once

#include "paint/CacheExtension.h"
#include "picture/FinishPicturePanel.h"

namespace vessa {

// One picture large, by its name: first its thumbnail, then the picture itself. Its replay shows in the same
// place.
class DetailPicturePanel : public FinishPicturePanel {
public:
  void LoadPicture(const std::string& picName, bool wallpaper);

private:
  void Show(std::shared_ptr<Texture> texture);

  REFLECT_FIELDS_FROM(DetailPicturePanel, FinishPicturePanel)
};

}  // namespace vessa
