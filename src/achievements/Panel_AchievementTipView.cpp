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

constexpr float seconds = 2.3f;  // as long as its clip

void ShowView(const AchievementRewardInfoChangedArgs& args)
{
  const auto* const known = DataHelper::GetAchievementInfo(args.type, args.picClassId);
  if (!known)  // the lists have changed while it waited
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

// Before the darkened screen lies something that the player reads or answers.
bool WouldCover()
{
  const BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
  return top && top->GetWindowProperty().bgMaskMode == UIWindowBgMaskMode::Black;
}

// What opens in this moment comes first.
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

  // What a new day brings is known while the splash still covers everything.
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

// Who has hardly seen it is told once more.
void Panel_AchievementTipView::OnTopWindowChanged()
{
  if (!WouldCover())
    return;
  Hide();
  if (Clock::GameTime() < m_since + seconds / 2)
    listener->TellAgain();
}

// It comes so seldom that nobody keeps it.
void Panel_AchievementTipView::OnAfterHide(UIWindowContextData*)
{
  PostToMain(UIManager::Instance(), [] {
    if (!UIManager::Instance()->IsWindowShown<Panel_AchievementTipView>())
      UIManager::Instance()->DestroyWindow<Panel_AchievementTipView>();
  });
}

}  // namespace vessa
