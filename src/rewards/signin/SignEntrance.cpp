#include "rewards/signin/SignEntrance.h"

#include "analytics/ActivityEvents.h"
#include "app/Entrances.h"
#include "app/MainListener.h"
#include "app/PopUITaskMananger.h"
#include "config/Texts.h"
#include "data/BonusPictures.h"
#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Event.h"
#include "engine/base/PerRun.h"
#include "framework/Ask.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/events/Screens.h"
#include "rewards/signin/ChristmasSignWindow.h"
#include "rewards/signin/Panel_ActivityReward_New.h"
#include "rewards/signin/SignIn.h"
#include "rewards/signin/SignWindow.h"
#include "rewards/signin/ValentineSignWindow.h"
#include "ui/guides/ButtonGuide.h"
#include "ui/windows/MessageBox.h"
#include "ui/windows/Panel_MessageBox.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using namespace StatisticsHelper;

namespace {

// Updates the entrances of all check-ins, and opens a check-in window automatically.
struct SignListener : Tracked {
  void OnGalleryShown(bool isShown)
  {
    m_isGalleryShown = isShown;
    CheckToShowSignTipView();
  }
  void Refresh()
  {
    Entrances::Refresh();
    CheckToShowSignTipView();
  }
  void RefreshValentine()
  {
    if (!DataHelper::CanShowSignEntranceUI(SignType::Valentine))
      ValentineSignWindow::HideView();
    Refresh();
  }
  void OnChristmasSignChanged() { Entrances::Refresh(); }

private:
  // Returns whether a check-in window is due to open automatically. On the player's first day, it waits until
  // he has finished a picture.
  bool IsDue() const
  {
    const bool isNew = GlobalData::activeDayCount <= 1 && DataHelper::GetRecordFinishedPicCount() == 0;
    return m_isGalleryShown && !m_hasAutoShowSignView && !isNew &&
           (DataHelper::GetSignIsShowRedTip() || DataHelper::GetValentineSignIsShowRedTip());
  }
  void CheckToShowSignTipView()
  {
    const bool isDaily = DataHelper::GetSignIsShowRedTip();
    PopUITaskMananger::Instance()->QueueWhenDue(
        {.window = std::string(isDaily ? SignWindow::className : ValentineSignWindow::className),
         .isDue = [this] { return IsDue(); },
         .useUp = [this] { m_hasAutoShowSignView = true; },
         .show = []() -> BaseWindow* {
           if (DataHelper::GetSignIsShowRedTip())
             return SignWindow::ShowView(Scenes_Sign::gallery);
           return ValentineSignWindow::ShowView(Scenes_ValentineSign::gallery);
         }});
  }

  bool m_isGalleryShown = false;
  // whether the window has already opened automatically since the game was started
  bool m_hasAutoShowSignView = false;
};
PerRun<SignListener> signListener;

// Opens the link to an event: queues the event's window among the pop-ups of the main window. If the player
// has already claimed the event, a message says that.
void OpenEvent(const std::string& eventId)
{
  const auto isDue = [] { return true; };  // always shown, because the player has opened the link himself
  ButtonGuide::GiveWay();
  PopUITaskMananger::Instance()->AddWindow<Panel_ActivityReward_New>(
      PopWindowScene::Main, isDue,
      [eventId]() -> BaseWindow* {
        if (!DataHelper::IsExistEvent(eventId))
          return Panel_ActivityReward_New::ShowView(eventId);
        MessageBox::ShowWith1ButtonOnlyContent(
            &*signListener, DataHelper::GetLocalizationText("You have already claimed this bonus"));
        return UIManager::Instance()->GetWindow<Panel_MessageBox>();
      },
      PopUpKind::Answer);
}

void AddEntrances()
{
  Entrance daily;
  daily.templateName = "DailySignBtn";
  daily.order = 20;
  daily.tabs = {GameMainPanelType::Gallery};
  daily.canShow = [] { return DataHelper::CanShowSignEntranceUI(SignType::NormalDaily); };
  daily.open = [] {
    Send_Act_Sign(Action_Sign::clk_checkin_entrance);
    UIManager::Instance()->PrepareWindow<SignWindow>([] { SignWindow::ShowView(Scenes_Sign::gallery_icon); });
  };
  daily.getBadge = [] { return DataHelper::GetSignIsShowRedTip() ? -1 : 0; };
  daily.marksTab = true;
  Entrances::Add(daily);
  Entrance valentine = daily;
  valentine.templateName = "ValentineSignBtn";
  valentine.canShow = [] { return DataHelper::CanShowSignEntranceUI(SignType::Valentine); };
  valentine.open = [] {
    Send_ValentineSign(Action_ValentineSign::clk_checkin_entrance);
    UIManager::Instance()->PrepareWindow<ValentineSignWindow>(
        [] { ValentineSignWindow::ShowView(Scenes_ValentineSign::gallery_icon); });
  };
  valentine.getBadge = [] { return DataHelper::GetValentineSignIsShowRedTip() ? -1 : 0; };
  Entrances::Add(valentine);
  Entrance christmas = daily;
  christmas.templateName = "ChristmaskSignBtn";
  christmas.order = 21;
  christmas.canShow = [] {
    return Ask(&ChristmasSignDataproxy::IsActivityOpen) && ServerConfigHelper::IsReceivedConfig();
  };
  christmas.open = [] {
    Send_ChristmasCheckIn(Action_ChristmasCheckIn::clk_checkin_entrance);
    UIManager::Instance()->PrepareWindow<ChristmasSignWindow>([] { ChristmasSignWindow::ShowView(); });
  };
  christmas.getBadge = [] { return ChristmasSignDataproxy::Get()->NeedShowRedPoint() ? -1 : 0; };
  Entrances::Add(christmas);
}

}  // namespace

void SignEntrance::Begin()
{
  AddEntrances();
  MainListener::OpenEvent.Fill(&OpenEvent);
  UIBridge::onGalleryShown.Subscribe(&*signListener, &SignListener::OnGalleryShown);
  // Entrances may appear on a new day, even if the check-in data hasn't changed.
  GameResponse::Common::onEnterTomorrow.Subscribe(&*signListener, &SignListener::Refresh);
  GameResponse::Data::onSignDataChanged.Subscribe(&*signListener, &SignListener::Refresh);
  GameResponse::Data::onValentineSignDataChanged.Subscribe(&*signListener, &SignListener::RefreshValentine);
  GameResponse::Data::OnChristmasSignSwitchChanged.Subscribe(&*signListener,
                                                             &SignListener::OnChristmasSignChanged);
  for (Event<>* const change : {&GameResponse::Data::OnChristmasSignRecordDataChanged,
                                &GameResponse::Data::OnChristmasSignCoolDownChanged,
                                &GameResponse::Data::OnChristmasAllFinishedRewardGot})
    change->Subscribe(&*signListener, &SignListener::OnChristmasSignChanged);
  GameResponse::Common::onRefreshNetGlobalConfig.Subscribe(&*signListener, &SignListener::RefreshValentine);
}

}  // namespace vessa
