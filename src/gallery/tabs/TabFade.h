#pragma once

#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"

namespace vessa {

// The change of a tab between its two looks. The pill of a selected one comes in together with its text, over
// that of an unselected one, so that the tab can be read all the time.
class TabFade {
public:
  struct Looks {
    Image& pill;
    Text &selected, &normal;
  };

  // The way in takes 0.2 s; 0: it goes at once. Whatever still runs ends first.
  void Select(const Looks& looks, bool select, bool animate, float wayOut = 0);

private:
  Sequence m_tween;
};

}  // namespace vessa
