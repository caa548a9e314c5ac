#pragma once

#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"

namespace vessa {

// Animates the change of a tab between its selected and its unselected look. The pill and the text of the
// selected look fade in over the unselected text, so the tab can be read all the time.
class TabFade {
public:
  struct Looks {
    Image& pill;
    Text &selected, &normal;
  };

  // Changes the look of a tab. Fading in takes 0.2 s and fading out wayOut seconds; if wayOut is 0, the
  // selected look disappears at once. An animation that is still running is completed first.
  void Select(const Looks& looks, bool select, bool animate, float wayOut = 0);

private:
  Sequence m_tween;
};

}  // namespace vessa
