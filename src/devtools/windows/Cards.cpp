#include "devtools/WindowSamples.h"

namespace vessa {

void AddCardWindows()
{
  WindowSamples::Add({{.window = "Panel_CardView", .comesOnly = "from a card that is touched"}});
}

}  // namespace vessa
