#include "app/GameMainWindow.h"

#include <algorithm>

#include "analytics/ToolEvents.h"
#include "app/CheckToShowPopWindowCtrl.h"
#include "app/DataSaver.h"
#include "app/Entrances.h"
#include "config/Texts.h"
#include "data/DailyReward.h"
#include "data/GlobalData.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Event.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "framework/CInput.h"
#include "framework/GameEvents.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/events/Screens.h"
#include "framework/events/Settings.h"
#include "net/NetDailyDataProxy.h"
#include "ui/guides/ButtonGuide.h"
#include "ui/windows/MessageBox.h"
#include "ui/windows/TopTipWindow.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static PerRun<std::vector<std::string>> panelClasses;

void GameMainWindow::RegisterPanel(const std::string& className)
{
  panelClasses->push_back(className);
}

std::vector<std::string> GameMainWindow::GetTemplates()
{
  std::vector<std::string> templates{"ui/GameMainWindow"};
  for (const std::string& className : *panelClasses)
    templates.push_back("ui/" + className);
  return templates;
}

std::optional<std::array<Vec3, 4>> GameMainWindow::GetFreeArea(const SceneObject& top)
{
  if (!instance)
    return std::nullopt;
  const auto above = top.GetWorldCorners(), below = instance->m_bottomMenuRt->GetWorldCorners();
  return {{below[1], above[0], above[3], below[2]}};
}

void GameMainWindow::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Normal;
  property.dontDestroy = true;
}

// Updates the entrances when the player signs in or out, because some are shown only in one of these states.
void GameMainWindow::OnPlayerChanged()
{
  Entrances::Refresh();
}

void GameMainWindow::OnInit()
{
  instance = this;
  constexpr bool isShown = false, force = true;
  ScreenOpeners::ShowBanner(isShown, force);
  // Created before the lists send their first requests, because this window reports network problems.
  UIManager::Instance()->PreLoadWindow<TopTipWindow>();
  MakePanels();
  MakeMenuItems();
  for (const Panel& panel : m_sortedPanels)
    panel.screen->PanelInit();

  Subscribe(GameResponse::Common::onAfterEnterTomorrow, &GameMainWindow::OnEnterTomorrow);
  Subscribe(GameResponse::Common::onRefreshNetGlobalConfig, &GameMainWindow::FollowSwitches);
  Subscribe(UIBridge::onRequestPageChange, &GameMainWindow::OnRequestPageChange);
  Subscribe(GameResponse::Data::onAchievementRewardInfoChanged, &GameMainWindow::RefreshRedPoints);
  Subscribe(GameResponse::Data::onDailyPicRewardStatusChanged, &GameMainWindow::RefreshRedPoints);
  Subscribe(GameResponse::Data::CheckGalleryRedPoint, &GameMainWindow::RefreshRedPoints);
  Subscribe(GameResponse::Data::onSignDataChanged, &GameMainWindow::RefreshRedPoints);
  Subscribe(GameResponse::Data::onValentineSignDataChanged, &GameMainWindow::RefreshRedPoints);
  Subscribe(UIBridge::onFeatureAndEventRedPointStatusChanged, &GameMainWindow::RefreshRedPoints);
  Subscribe(UIBridge::onFeaturePlacesChanged, &GameMainWindow::RefreshRedPoints);
  Subscribe(GameResponse::Data::onPlayerLogin, &GameMainWindow::OnPlayerChanged);
  Subscribe(UIBridge::onAccountExit, &GameMainWindow::OnPlayerChanged);
  eventOf<ActivityEventType::Data_Dig_RedPointChanged>.Subscribe(this, &GameMainWindow::RefreshRedPoints);
}

void GameMainWindow::MakePanels()
{
  for (const std::string& className : *panelClasses) {
    SceneObject* const root = Templates::Make("ui/" + className, *m_panels);
    if (IGameMainPanel* const screen = root ? root->Get<IGameMainPanel>() : nullptr)
      m_sortedPanels.push_back({root, screen});
    else
      Log::Error("The template ui/" + className + " has no component for a screen of the main window");
  }
  std::ranges::sort(m_sortedPanels, {},
                    [](const Panel& panel) { return panel.screen->GetGameMainPanelType(); });
  for (int i = 0; i < int(m_sortedPanels.size()); ++i)
    m_sortedPanels[i].root->SetSiblingIndex(i);
}

void GameMainWindow::MakeMenuItems()
{
  static constexpr const char* names[] = {"item_Gallery", "item_Daily", "item_News", "item_Mine"};
  const float width = GameUtil::GetUICanvasSize().x / float(std::max<std::size_t>(m_sortedPanels.size(), 1));
  for (int i = 0; i < int(m_sortedPanels.size()); ++i) {
    const SceneObject& first = m_theFirstMenuItem->GetObject();
    m_menuItems.push_back(i ? first.CopyTo(*first.GetParent()).Get<GameMainWindowMenuItem>()
                            : m_theFirstMenuItem.Get());
    m_menuItems[i]->GetObject().name = names[int(GetPanelType(i))];
    m_menuItems[i]->SetItem(i, GetPanelType(i), width);
  }
}

void GameMainWindow::OnInitEnd()
{
  for (const Panel& panel : m_sortedPanels)
    panel.screen->OnPanelInitEnd();
  for (const Panel& panel : m_sortedPanels)
    panel.root->SetActive(false);
  m_bottomMenuRt->SetHeight(GetBottomMenuHeight());
  FollowSwitches();
  CheckToShowPopWindowCtrl::Instance()->CheckPopViewWhenGameMainInit();
  ScreenOpeners::InitForuTags();
}

void GameMainWindow::OnDestroyWindow()
{
  for (const Panel& panel : m_sortedPanels) {
    if (panel.root)
      panel.screen->OnPanelDestory();
  }
  SetMainActive(false);
}

void GameMainWindow::PrepareToShow()
{
  if (!m_sortedPanels.empty())
    m_sortedPanels[m_curSelectingIndex].screen->PrepareToShow();
}

void GameMainWindow::OnBeforeShow(UIWindowContextData*)
{
  if (!m_sortedPanels.empty()) {
    const Panel& panel = m_sortedPanels[m_curSelectingIndex];
    panel.root->SetActive(true);
    panel.screen->OnBeforeShow();
  }
  StatisticsHelper::Send_Tab_Show(GetCurSelectingPanelType());
  m_music.emplace();
}

void GameMainWindow::OnAfterShow(UIWindowContextData*)
{
  UIManager::Instance()->ShowWindow<TopTipWindow>();
  Event<float>& tipChange = TopTipWindow::m_instance->GetValueChange();
  tipChange.Unsubscribe(this, &GameMainWindow::OnTopTipChange);
  Subscribe(tipChange, &GameMainWindow::OnTopTipChange);
  if (!m_sortedPanels.empty())
    m_sortedPanels[m_curSelectingIndex].screen->OnAfterShow();
  for (int i = 0; i < int(m_menuItems.size()); ++i) {
    if (i == m_curSelectingIndex)
      m_menuItems[i]->SetAsSelectingState();
    else
      m_menuItems[i]->SetAsUnSelectedState();
  }
  // A new day can have begun while another window covered the tab.
  if (GetCurSelectingPanelType() == GameMainPanelType::Daily)
    GlobalData::MarkDailyShown();
  RefreshRedPoints();
  SetMainActive(true);
  TellGalleryShown(false);
}

void GameMainWindow::OnBeforeHide(UIWindowContextData*)
{
  m_slide.Complete();
  if (!m_sortedPanels.empty())
    m_sortedPanels[m_curSelectingIndex].screen->OnBeforeHide();
  UIManager::Instance()->HideWindow<TopTipWindow>();
  SetMainActive(false);
  TellGalleryShown(false);
  m_music.reset();
}

void GameMainWindow::OnAfterHide(UIWindowContextData*)
{
  if (!m_sortedPanels.empty())
    m_sortedPanels[m_curSelectingIndex].screen->OnAfterHide();
}

void GameMainWindow::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  onComplete();
}

// Keeps the window visible for 0.15 s, so that the next window can cover it first.
void GameMainWindow::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  NewTransition().AppendInterval(0.15f).OnComplete(std::move(onComplete));
}

void GameMainWindow::SetMainActive(bool isActive)
{
  CheckToShowPopWindowCtrl* const rules = CheckToShowPopWindowCtrl::Instance();
  const bool hasChanged = std::exchange(m_isMainActive, isActive) != isActive;
  if (hasChanged && rules)
    rules->SetMainActive(isActive);
}

void GameMainWindow::TellGalleryShown(bool isSliding)
{
  const bool isShown =
      m_isMainActive && !isSliding && GetCurSelectingPanelType() == GameMainPanelType::Gallery;
  if (std::exchange(m_isGalleryShown, isShown) != isShown)
    UIBridge::onGalleryShown.Raise(isShown);
}

void GameMainWindow::OnTopTipChange(float amount)
{
  Place place = GetObject().GetPlace();
  place.size.y = -100 * amount;
  place.position.y = place.size.y * place.pivot.y;
  GetObject().SetPlace(place);
}

void GameMainWindow::OnAndroidBackDown()
{
  // A guide that points to a button leaves the key to this window.
  if (UIManager::Instance()->IsWindowShown<ButtonGuide>())
    return UIManager::Instance()->HideWindow<ButtonGuide>();
  if (DataSaver::Instance()->AskBeforeLoss())
    return;
  MessageBox::Show(this, {.title = DataHelper::GetLocalizationText("Confirm Exit"),
                          .content = DataHelper::GetLocalizationText("Quit"),
                          .onOkClick = [] { UIBridge::onApplicationQuitBtnClick.Raise({}); }});
}

GameMainPanelType GameMainWindow::GetPanelType(int index) const
{
  return index >= 0 && index < int(m_sortedPanels.size())
             ? m_sortedPanels[index].screen->GetGameMainPanelType()
             : GameMainPanelType::Gallery;
}

BottomMainMenuType GameMainWindow::GetBottomMainMenuType(GameMainPanelType panelType)
{
  static_assert(int(BottomMainMenuType::Mine) == int(GameMainPanelType::Mine));
  return panelType == GameMainPanelType::News ? BottomMainMenuType::Gallery : BottomMainMenuType(panelType);
}

void GameMainWindow::OnClickMenuItem(int index)
{
  if (CInput::touchCount() >= 2)
    return;
  ChangeSelectPanel(index);
  StatisticsHelper::Send_Tab_Click(GetPanelType(index));
  if (ServerConfigHelper::UseNewEventsWindowUI() && GetCurSelectingPanelType() == GameMainPanelType::News)
    StatisticsHelper::Send_Act_Events(StatisticsHelper::Action_Act_Events::click);
}

bool GameMainWindow::ChangeSelectPanel(GameMainPanelType panelType, Done onTweenFinish, bool ignoreTween,
                                       bool playAnimation)
{
  const auto found = std::ranges::find(
      m_sortedPanels, panelType, [](const Panel& panel) { return panel.screen->GetGameMainPanelType(); });
  if (found == m_sortedPanels.end())
    return false;
  const int index = int(found - m_sortedPanels.begin());
  if (index != m_curSelectingIndex)
    return ChangeSelectPanel(index, std::move(onTweenFinish), ignoreTween, playAnimation);
  if (onTweenFinish)
    onTweenFinish();
  return true;
}

bool GameMainWindow::ChangeSelectPanel(int clickIndex, Done onTweenFinish, bool ignoreTween,
                                       bool playAnimation)
{
  GameSoundHelp::PlaySound2D("tab_0813");
  if (clickIndex < 0 || clickIndex >= int(m_sortedPanels.size()))
    return false;
  if (playAnimation && m_slide.IsActive() && !ignoreTween)
    return false;
  m_slide.Complete();
  if (clickIndex == m_curSelectingIndex) {
    if (playAnimation)
      m_sortedPanels[clickIndex].screen->SetToTop();
    return false;
  }
  m_lastSelecedIndex = std::exchange(m_curSelectingIndex, clickIndex);
  const Panel last = m_sortedPanels[m_lastSelecedIndex], current = m_sortedPanels[clickIndex];
  if (playAnimation)
    TweenPanel(last, current, std::move(onTweenFinish));
  else
    SwitchPanel(last, current);

  m_menuItems[m_lastSelecedIndex]->PlayUnSelectTween();
  m_menuItems[clickIndex]->PlaySelectTween();
  if (TopTipWindow::m_instance)
    TopTipWindow::m_instance->CloseImmediately();
  const GameMainPanelType type = GetPanelType(clickIndex);
  StatisticsHelper::Send_Tab_Show(type);
  if (type == GameMainPanelType::Daily)
    GlobalData::MarkDailyShown();
  RefreshRedPoints();
  const BottomMainMenuType menu = GetBottomMainMenuType(type);
  UIBridge::onClickBottomMenue.Raise({.munueIndex = int(menu), .bottomMainMenue = menu});
  return true;
}

void GameMainWindow::SwitchPanel(const Panel& last, const Panel& current)
{
  last.root->SetActive(false);
  last.screen->OnBeforeHide();
  current.root->SetActive(true);
  current.root->SetPosition({});
  current.screen->OnBeforeShow();
  TellGalleryShown(false);
}

void GameMainWindow::TweenPanel(const Panel& last, const Panel& current, Done onTweenFinish)
{
  last.screen->OnBeforeHide();
  current.screen->OnBeforeShow();
  TellGalleryShown(true);
  const float width = m_curSelectingIndex > m_lastSelecedIndex ? GameUtil::GetUICanvasSize().x
                                                               : -GameUtil::GetUICanvasSize().x;
  current.root->SetPosition({width, 0});
  current.root->SetActive(true);
  m_slide = Tween();
  m_slide.Append(engine::MoveTo(*last.root, {-width, 0}, 0.3f))
      .Join(engine::MoveTo(*current.root, {}, 0.3f))
      .OnComplete([this, onTweenFinish] {
        OnTweenPanelFinish();
        if (onTweenFinish)
          onTweenFinish();
      });
}

void GameMainWindow::OnTweenPanelFinish()
{
  const Panel last = m_sortedPanels[m_lastSelecedIndex], current = m_sortedPanels[m_curSelectingIndex];
  last.root->SetActive(false);
  UIBridge::onChangePanelEnd.Raise({.lastMenuType = GetPanelType(m_lastSelecedIndex),
                                    .curMenuType = GetPanelType(m_curSelectingIndex),
                                    .lastShowingIndex = m_lastSelecedIndex,
                                    .curShowingIndex = m_curSelectingIndex});
  last.screen->OnAfterHide();
  current.screen->OnAfterShow();
  TellGalleryShown(false);
}

void GameMainWindow::OnRequestPageChange(const RequestPageChangeArgs& args)
{
  if (m_isMainActive)
    ChangeSelectPanel(args.type);
}

// Whether there is something new behind this tab. RefreshRedPoints() shows that as a red dot, except on the
// selected tab.
static bool HasRedPoint(GameMainPanelType type)
{
  if (Entrances::MarksTab(type))
    return true;
  using namespace ScreenOpeners;
  switch (type) {
    case GameMainPanelType::Gallery:
      return HasActivityRedPoint();
    case GameMainPanelType::Daily:
      return GlobalData::IsTodayFirstShowDailyRedPoint() || NetDailyDataProxy::CanGetDailyMonthReward() ||
             (ServerConfigHelper::Get_DailyRewardTest() &&
              DataHelper::GetCurrentDailyPicRewardStatus() == DailyRewardStatus::NoGet);
    case GameMainPanelType::News:
      return HasNewsRedPoint(RedPointType::feature) || HasNewsRedPoint(RedPointType::event_) ||
             HasNewsRedPoint(RedPointType::selectSet);
    case GameMainPanelType::Mine:
      return HasAchievementReward() || HasPetClothingRedDot();
  }
  return false;
}

void GameMainWindow::RefreshRedPoints()
{
  for (int i = 0; i < int(m_menuItems.size()); ++i)
    m_menuItems[i]->SetRedPoint(i != m_curSelectingIndex && HasRedPoint(GetPanelType(i)));
}

void GameMainWindow::OnEnterTomorrow()
{
  Entrances::Refresh();
  if (!GetObject().IsActiveInTree())
    return;
  if (GetCurSelectingPanelType() == GameMainPanelType::Daily)
    GlobalData::MarkDailyShown();
  RefreshRedPoints();
}

// Updates the entrances, the names of the tabs and the red dots, which depend on the server's switches.
void GameMainWindow::FollowSwitches()
{
  Entrances::Refresh();
  for (const auto& item : m_menuItems)
    item->RefreshText();
  RefreshRedPoints();
}

}  // namespace vessa
