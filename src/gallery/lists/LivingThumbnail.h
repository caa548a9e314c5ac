#pragma once

#include "framework/events/Opening.h"
#include "paint/APTextureAnimAgent.h"
#include "ui/screen/FullViewTimer.h"

namespace vessa {

// Plays a short animation on the thumbnail of an animated picture, once its list has stopped moving. Each
// animation plays once in a run, and never two at the same time. The lines move if the picture hasn't been
// begun, the colours if it is finished.
class LivingThumbnail : public Component {
public:
  // A null picture stops the animations.
  void SetPicture(const PicDataPtr& picture, Ref<IPictureWindowAgent> window);

private:
  void OnSeen(const std::size_t&);
  std::string GetGreeting() const;  // id of the animation that can play now; empty: none

  PicDataPtr m_picture;
  Ref<FullViewTimer> m_timer;
  unsigned m_moves = 0;
  int m_quietSpans = 0;

  REFLECT_FIELDS(LivingThumbnail)
};

}  // namespace vessa
