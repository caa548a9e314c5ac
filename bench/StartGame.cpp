#include "bench/StartGame.h"

#include "app/GameManager.h"
#include "app/Modules.h"
#include "data/GamePrefs.h"
#include "engine/base/Clock.h"
#include "engine/kit/StepFor.h"
#include "framework/ScreenOpeners.h"
#include "paint/PaintController.h"
#include "ui/guides/ButtonGuide.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

void bench::StartGame(Application& app, std::optional<DateTime> now)
{
  RegisterModules();
  if (now)
    Clock::SetDeviceTime(now->ToUnixSeconds(), 0);
  app.Start("Game");
  GameManager::Instance();
  app.StepUntil([] { return UIManager::Instance()->IsWindowShown("GameMainWindow"); });
  GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
  // Marks this guide as seen, since its animated hand would keep moving until the player scrolls the gallery.
  ButtonGuide::MarkSeen("Guide_GalleryDragDownCtrl_key");
  StepFor(app, 5);
}

bool bench::IsThere(const char* window)
{
  const BaseWindow* const shown = UIManager::Instance()->GetWindow(window);
  return shown && shown->IsShown() && !shown->IsLock();
}

void bench::PaintPicture(Application& app, const std::string& name)
{
  ScreenOpeners::StartPicture(name, false);
  app.StepUntil([] { return IsThere("Panel_PaintView"); });
  PaintController& painting = *PaintController::Instance();
  for (const RoomGroupPtr& group : painting.GetCurrentPaintTextureData()->roomGroups)
    painting.PaintRoomGroup(group->groupID, false, {});
}
