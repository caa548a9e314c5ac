#include "app/GameMainWindow.h"
#include "engine/Templates.h"
#include "gallery/NewGalleryWindow.h"

namespace vessa {

void RegisterGallery()
{
  Templates::Register<GalleryScrollView>();
  Templates::Register<GalleryPictureItem>();
  GameMainWindow::RegisterPanel<NewGalleryWindow>();
}

}  // namespace vessa
