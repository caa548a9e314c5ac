#include "achievements/Panel_AchievementTipView.h"

#include <optional>

#include "app/Entrances.h"
#include "data/GlobalData.h"
#include "engine/base/Clock.h"
#include "engine/base/PerRun.h"
#include "engine/base/PostToMain.h"
#include "engine/drawing/Resources.h"
#include "framework/events/Data.h"
#include "framework/events/Screens.h"
#include "ui/windows/UIManager.h"

namespace vessa {

namespace {

constexpr float seconds = 2.3f;  // time until the tip disappears

void ShowView(const AchievementRewardInfoChangedArgs& args)
{
  const auto* const known = DataHelper::GetAchievementInfo(args.type, args.picClassId);
  if (!known)
    return;
  const AchievementInfo& info = *known;
  const auto highest = std::find_if(info.rewardInfoList.rbegin(), info.rewardInfoList.rend(),
                                    [](const AchievementRewardInfo& tier) { return tier.IsNotGet(); });
  if (highest == info.rewardInfoList.rend())
    return;
  const auto data = std::make_shared<UIWindowContextData>(
      "uiData", AchievementUIDataHelper::GetAchievementUIData(info, *highest));
  UIManager::Instance()->ShowWindow<Panel_AchievementTipView>(data);
}

// Whether the top window darkens the screen behind it, which means that the player reads or answers something
// there.
bool WouldCover()
{
  const BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
  return top && top->GetWindowProperty().bgMaskMode == UIWindowBgMaskMode::Black;
}

// Shows the tip once neither a window that darkens the screen nor another tip has been visible for 0.3 s.
// Windows that open at the same moment come first.
Routine ShowWhenFree(AchievementRewardInfoChangedArgs args)
{
  constexpr double calm = 0.3;
  const auto isLoaded = std::make_shared<bool>(false);
  Resources::Preload({"ui/" + std::string(Panel_AchievementTipView::className)}, UIManager::Instance(),
                     [isLoaded] { *isLoaded = true; });
  for (double since = Clock::GameTime(); !*isLoaded || Clock::GameTime() < since + calm;) {
    co_yield Frames{1};
    if (WouldCover() || UIManager::Instance()->IsWindowShown<Panel_AchievementTipView>())
      since = Clock::GameTime();
  }
  ShowView(args);
}

// Shows the tip when the player has won a badge. If another badge follows before the tip appears, only the
// newer one is shown.
struct Listener : Tracked {
  void Tell(const AchievementRewardInfoChangedArgs& args)
  {
    m_last = args;
    m_telling.Stop();
    m_telling = ShowWhenFree(args).Start(this);
  }
  void TellAgain() { Tell(m_last); }
  void OnChanged(const AchievementRewardInfoChangedArgs& args)
  {
    Entrances::Refresh();
    if (!args.isFresh || args.isGahter)
      return;
    if (GlobalData::OfThisRun().dataInitFinished)
      Tell(args);
    else
      m_ofStart = args;
  }

  // Badges for a new day are won during the splash screen, so their tip appears after it.
  void OnGalleryShown(bool isShown)
  {
    if (isShown && m_ofStart)
      Tell(*std::exchange(m_ofStart, std::nullopt));
  }

private:
  std::optional<AchievementRewardInfoChangedArgs> m_ofStart;
  AchievementRewardInfoChangedArgs m_last;
  Routine m_telling;
};
PerRun<Listener> listener;

}  // namespace

void Panel_AchievementTipView::ListenForBadges()
{
  GameResponse::Data::onAchievementRewardInfoChanged.Subscribe(&*listener, &Listener::OnChanged);
  UIBridge::onGalleryShown.Subscribe(&*listener, &Listener::OnGalleryShown);
}

void Panel_AchievementTipView::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup2;
  property.allowBecomeTopWindow = false;
}

void Panel_AchievementTipView::OnBeforeShow(UIWindowContextData* showData)
{
  const auto* const data = OpenedWith<AchievementUIData>(showData);
  if (!data)
    return;
  m_iconComp->Show(*data);
  m_title->SetText(data->title);
}

void Panel_AchievementTipView::OnShow(UIWindowContextData*)
{
  m_since = Clock::GameTime();
  SubscribeWhileShown(UIBridge::onTopWindowChanged, &Panel_AchievementTipView::OnTopWindowChanged);
  DelayDoAction(seconds, [this] { Hide(); });
}

// Hides the tip if a new window needs attention. If less than half of the time was over, shows the tip again
// later.
void Panel_AchievementTipView::OnTopWindowChanged()
{
  if (!WouldCover())
    return;
  Hide();
  if (Clock::GameTime() < m_since + seconds / 2)
    listener->TellAgain();
}

// Destroys the window to save memory, because it is seldom needed.
void Panel_AchievementTipView::OnAfterHide(UIWindowContextData*)
{
  PostToMain(UIManager::Instance(), [] {
    if (!UIManager::Instance()->IsWindowShown<Panel_AchievementTipView>())
      UIManager::Instance()->DestroyWindow<Panel_AchievementTipView>();
  });
}

}  // namespace vessa
