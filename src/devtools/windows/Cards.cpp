#include "activities/cards/FlipCardActivityProxy.h"
#include "activities/cards/Panel_ActvityFlipDetailView.h"
#include "devtools/DebugOptions.h"
#include "devtools/WindowSamples.h"
#include "engine/Routine.h"

namespace vessa {

static Routine OpenFlipCards()
{
  DebugOptions::Do("FlipCards");
  co_yield Until{[] { return FlipCardActivityProxy::Get()->GetRunningActivity() != nullptr; }};
  Panel_ActvityFlipDetailView::ShowView(FlipCardActivityProxy::Get()->GetRunningActivity()->id, true, true);
}

void AddCardWindows()
{
  WindowSamples::Add({{.window = "Panel_ActvityFlipDetailView", .open = [] { OpenFlipCards().Start(); }},
                      {.window = "Panel_CardView", .comesOnly = "from a card that is touched"}});
}

}  // namespace vessa
