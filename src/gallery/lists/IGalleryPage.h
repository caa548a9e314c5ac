#pragma once

#include <functional>
#include <string>

#include "framework/Engine.h"

namespace engine {
class SceneObject;
}

namespace vessa {

class PicPaintStatusComp;

// What the gallery and the works ask of their pages, whatever these list.
class IGalleryPage {
public:
  virtual ~IGalleryPage() = default;
  virtual void ScrollToTop(std::function<void()> onFinish) = 0;  // only the page that shows
  // A picture, a collection or a set comes into the middle of the view; false: it isn't listed.
  virtual bool MoveToListItem(const std::string& id) = 0;
  // Where a picture is shown now, and how far it is; null: it isn't in view.
  virtual SceneObject* FindPicture(const std::string& picName) const = 0;
  virtual PicPaintStatusComp* FindPicturePPSC(const std::string& picName) const = 0;
};

}  // namespace vessa
