#pragma once

#include <functional>
#include <string>

#include "framework/Engine.h"

namespace engine {
class SceneObject;
}

namespace vessa {

class PicPaintStatusComp;

// Interface through which the gallery controls its pages, no matter what they list.
class IGalleryPage {
public:
  virtual ~IGalleryPage() = default;
  // Scrolls the list to its start, then calls onFinish. Does nothing if the page isn't visible, has no
  // entries or is already scrolling by itself. A list of pictures also does nothing while it is dragged.
  virtual void ScrollToTop(std::function<void()> onFinish) = 0;
  // Scrolls to a picture, a collection or a set. Returns false if it isn't in the list.
  virtual bool MoveToListItem(const std::string& id) = 0;
  // FindPicture() returns the object that shows the picture, FindPicturePPSC() the tags in its corners. Both
  // return null if the picture isn't in view.
  virtual SceneObject* FindPicture(const std::string& picName) const = 0;
  virtual PicPaintStatusComp* FindPicturePPSC(const std::string& picName) const = 0;
};

}  // namespace vessa
