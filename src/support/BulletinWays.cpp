#include <algorithm>

#include "analytics/ToolEvents.h"
#include "app/Entrances.h"
#include "app/GameMainWindow.h"
#include "app/PopUITaskMananger.h"
#include "data/GlobalData.h"
#include "engine/base/PerRun.h"
#include "framework/events/Data.h"
#include "framework/events/Screens.h"
#include "support/Panel_BillboardView.h"

namespace vessa {

// Returns the ID of the first bulletin for which the board may open automatically. Returns -1 if there is
// none, outside the gallery, and on the player's first day.
static int GetNeedShowBillBoardId()
{
  const auto& gallery = GameMainWindow::instance;
  if (!gallery || gallery->GetCurSelectingPanelType() != GameMainPanelType::Gallery ||
      GlobalData::activeDayCount <= 1)
    return -1;
  const auto shown = NetDataHelper::GetAllNeedShowBulletinConfig();
  const auto wanted = std::ranges::find(shown, true, &BulletinConfig::needShow);
  return wanted == shown.end() ? -1 : wanted->id;
}

static void CheckToShowBillBoardTipView()
{
  PopUITaskMananger::Instance()->QueueWhenDue(
      {.window = std::string(Panel_BillboardView::className),
       .isDue = [] { return GetNeedShowBillBoardId() >= 0; },
       .show = [] { return Panel_BillboardView::ShowView(GetNeedShowBillBoardId()); },
       .kind = PopUpKind::Greeting});
}

// Checks whether to open the board: when the gallery appears, and when other bulletins become visible or end.
struct BulletinListener : Tracked {
  void OnGalleryShown(bool isShown)
  {
    if (isShown)
      CheckToShowBillBoardTipView();
  }
  void OnNeedShowBulletinChanged()
  {
    Entrances::Refresh();
    CheckToShowBillBoardTipView();
  }
};
static PerRun<BulletinListener> listener;

void AddWaysToBulletins();
void AddWaysToBulletins()
{
  Entrance entrance;
  entrance.templateName = "BulletinBtn";
  entrance.order = 15;
  entrance.tabs = {GameMainPanelType::Gallery};
  entrance.canShow = [] { return !NetDataHelper::GetAllNeedShowBulletinConfig().empty(); };
  entrance.open = [] {
    StatisticsHelper::Send_ActEventsNotification(
        StatisticsHelper::Action_ActEventsNotification::click_entrance);
    Panel_BillboardView::ShowView(-1);
  };
  Entrances::Add(entrance);
  UIBridge::onGalleryShown.Subscribe(&*listener, &BulletinListener::OnGalleryShown);
  GameResponse::Data::onNeedShowBulletinChanged.Subscribe(&*listener,
                                                          &BulletinListener::OnNeedShowBulletinChanged);
}

}  // namespace vessa
