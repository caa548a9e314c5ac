#include "devtools/DebugOptions.h"
#include "devtools/WindowSamples.h"
#include "season/SeasonMgr.h"
#include "season/SeasonSpecialFlowerWindow.h"

namespace vessa {

static Routine OpenInSeason(void (*open)())
{
  DebugOptions::Do("Season");
  co_yield Until{[] { return SeasonMgr::Instance()->CanShowEntrance(); }};
  open();
}

template <void (*open)()>
static WindowSample Sample(const char* window)
{
  return {.window = window, .open = [] { OpenInSeason(open).Start(); }};
}

static void ShowGarden()
{
  SeasonMgr::Instance()->EnterSeason();
}

static void ShowQuestion()
{
  SeasonSpecialSecondWindow::ShowView(1);
}

void AddSeasonWindows()
{
  WindowSamples::Add({Sample<&ShowGarden>("SeasonMainWindow"),
                      Sample<&SeasonSpecialFlowerWindow::ShowView>("SeasonSpecialFlowerWindow"),
                      Sample<&ShowQuestion>("SeasonSpecialSecondWindow")});
}

}  // namespace vessa
