#pragma once

#include "framework/events/Opening.h"
#include "paint/APTextureAnimAgent.h"
#include "ui/screen/FullViewTimer.h"

namespace vessa {

// Lets the thumbnail of a living picture greet: once its list stands still, it moves there and back, a single
// time, and never together with another one. Lines move before the picture is begun, colours when it is
// finished.
class LivingThumbnail : public Component {
public:
  void SetPicture(const PicDataPtr& picture, Ref<IPictureWindowAgent> window);  // null: none

private:
  void OnSeen(const std::size_t&);
  std::string GetGreeting() const;  // empty: it doesn't greet now

  PicDataPtr m_picture;
  Ref<FullViewTimer> m_timer;
  unsigned m_moves = 0;
  int m_quietSpans = 0;

  REFLECT_FIELDS(LivingThumbnail)
};

}  // namespace vessa
