#include "app/Panel_BackToGameLoading.h"
#include "app/Panel_Loading.h"
#include "app/Panel_LoadingMask.h"
#include "devtools/WindowSamples.h"
#include "ui/windows/UIManager.h"

namespace vessa {

// Shows the loading screen. Its back button appears after a while.
static void ShowLoading()
{
  Panel_Loading& loading = *UIManager::Instance()->ShowWindow<Panel_Loading>();
  loading.onBackBtnClickHandler = [] { UIManager::Instance()->HideWindow<Panel_Loading>(); };
}

void AddAppWindows()
{
  WindowSamples::Add({
      {.window = "GameMainWindow", .comesOnly = "when nothing else fills the screen"},
      {.window = "Panel_BackToGameLoading", .open = [] { Panel_BackToGameLoading::ShowView({}); }},
      {.window = "Panel_Loading", .open = &ShowLoading},
      {.window = "Panel_LoadingMask",
       .open =
           [] {
             Panel_LoadingMask::ShowView({.showLoading = true, .showTxt = true, .closeViewInterval = 3});
           }},
      {.window = "Panel_PreLoading", .comesOnly = "at the start"},
  });
}

}  // namespace vessa
