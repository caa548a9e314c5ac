#pragma once

#include "framework/events/Opening.h"
#include "paint/APTextureAnimAgent.h"
#include "ui/screen/FullViewTimer.h"

namespace vessa {

// Plays a short animation on the thumbnail of an animated picture when the list has stopped scrolling: the
// line drawing moves if the picture hasn't been started, the painted picture if it is finished. Each
// animation plays only once until the game is restarted, and only one thumbnail is animated at a time.
class LivingThumbnail : public Component {
public:
  // With a null picture, no further animation begins.
  void SetPicture(const PicDataPtr& picture, Ref<IPictureWindowAgent> window);

private:
  void OnSeen();
  // Returns the id of the animation for the picture's present state, even if it has already played, or "".
  std::string GetGreeting() const;

  PicDataPtr m_picture;
  Ref<FullViewTimer> m_timer;
  unsigned m_moves = 0;
  int m_quietSpans = 0;

  REFLECT_FIELDS(LivingThumbnail)
};

}  // namespace vessa
