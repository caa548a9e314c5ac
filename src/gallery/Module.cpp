#include "engine/Templates.h"
#include "gallery/NewGalleryWindow.h"
#include "ui/UIManager.h"

namespace vessa {

void RegisterGallery()
{
  Templates::Register<GalleryScrollView>();
  Templates::Register<GalleryPictureItem>();
  UIManager::RegisterWindow<NewGalleryWindow>();
}

}  // namespace vessa
