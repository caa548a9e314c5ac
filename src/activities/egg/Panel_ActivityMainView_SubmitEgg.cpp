#include "activities/egg/Panel_ActivityMainView_SubmitEgg.h"

#include <algorithm>
#include <cmath>

#include "activities/common/ActivityKinds.h"
#include "activities/common/Panel_GetTokens.h"
#include "activities/common/PlayBlossoms.h"
#include "analytics/ActivityEvents.h"
#include "config/Texts.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/scene/Templates.h"
#include "framework/GameEvents.h"
#include "framework/time/TimeManager.h"
#include "framework/tools/BezierLine.h"
#include "framework/tools/GameUtil.h"
#include "ui/guides/ButtonGuide.h"
#include "ui/windows/Panel_CommonTipView.h"

namespace vessa {

using namespace StatisticsHelper;

void Panel_ActivityMainView_SubmitEgg::OnInit()
{
  ActivityWindow::OnInit();
  eventOf<ActivityEventType::Data_Egg_DataChanged_>.Subscribe(
      this, &Panel_ActivityMainView_SubmitEgg::OnDataChanged);
}

void Panel_ActivityMainView_SubmitEgg::OnBeforeShow(UIWindowContextData* showData)
{
  ActivityWindow::OnBeforeShow(showData);
  m_eggs = ActivityKinds::Find<EggActivityMemoryData>();
  if (!m_eggs)
    return Leave();
  MakeLevels();
  m_finished = CountFinished();
  Refresh();
  Follow(1);
  const auto& levels = m_eggs->GetUserLevels();
  const auto next = std::ranges::find_if(
      levels, [this](const EggUserLevelConfig& level) { return !level.IsFinish(m_user.Get()); });
  Send_Easter2025_Activity(Action_Easter2025_Activity::show_page, Source_Easter2025_Activity::none, 0,
                           next == levels.end() ? levels.back().id : next->id);
  m_eggs->CheckToRequestCurrentToken();
}

// Creates the items of all levels. The lowest level is at the bottom. Later levels come first in z-order, so
// that their ropes are drawn behind the level below.
void Panel_ActivityMainView_SubmitEgg::MakeLevels()
{
  for (SceneObject* const list : {m_list_global.Get(), m_list_user.Get()})
    list->DestroyChildren();
  m_globalItems.clear();
  m_userItems.clear();
  std::vector<int> globalTargets, userTargets;
  for (const EggGlobalLevelConfig& level : m_eggs->GetGlobalLevels()) {
    SceneObject& object = *Templates::Make("ui/NestLevel", *m_list_global);
    object.SetSiblingIndex(0);
    m_globalItems.push_back(object.Get<EggGlobaLevelListItemComp>());
    m_globalItems.back()->SetConfig(
        level, globalTargets.empty() ? std::nullopt : std::optional(globalTargets.back()));
    Subscribe(m_globalItems.back()->onTouch, &Panel_ActivityMainView_SubmitEgg::OnTouchGlobalLevel);
    globalTargets.push_back(level.targetGlobleToken);
  }
  const float share = 1 / float(m_eggs->GetUserLevels().size());
  for (const EggUserLevelConfig& level : m_eggs->GetUserLevels()) {
    SceneObject& object = *Templates::Make("ui/NestOwn", *m_list_user);
    object.SetSiblingIndex(0);
    const float low = share * float(userTargets.size());
    object.SetPlace({.anchorMin = {0, low}, .anchorMax = {1, low + share}});
    m_userItems.push_back(object.Get<EggUserLevelInfoComp>());
    m_userItems.back()->SetConfig(level,
                                  userTargets.empty() ? std::nullopt : std::optional(userTargets.back()));
    Subscribe(m_userItems.back()->onTouch, &Panel_ActivityMainView_SubmitEgg::OnTouchUserLevel);
    userTargets.push_back(level.targetToken);
  }
  const EggCurrentTokenInfo& totals = m_eggs->save.currentTokenInfo;
  m_global.Start(totals.globalToken_show, globalTargets);
  m_user.Start(totals.userToken_show, userTargets);
}

void Panel_ActivityMainView_SubmitEgg::OnAfterShow(UIWindowContextData* showData)
{
  ActivityWindow::OnAfterShow(showData);
  if (!m_eggs)
    return;
  SetGoals();
  ShowGuide();
}

void Panel_ActivityMainView_SubmitEgg::OnBeforeHide(UIWindowContextData* hideData)
{
  ActivityWindow::OnBeforeHide(hideData);
  if (std::exchange(m_hasTold, false))
    Panel_CommonTipView::HideView();
  m_handful.Clear();
  m_waitsForHandful = false;
  m_basketCount.reset();
  m_flights->DestroyChildren();
}

// Starts the animation to the current totals and saves them as already seen, so that the animation isn't
// repeated when the window is opened again.
void Panel_ActivityMainView_SubmitEgg::SetGoals()
{
  const EggCurrentTokenInfo& totals = m_eggs->save.currentTokenInfo;
  m_global.SetGoal(totals.globalToken);
  m_user.SetGoal(totals.userToken);
  m_eggs->SyncCurrentShowToken(totals.globalToken, totals.userToken);
}

void Panel_ActivityMainView_SubmitEgg::OnUpdate()
{
  ActivityWindow::OnUpdate();
  if (m_eggs && m_follows)
    Follow(Clock::FrameTime());
  if (!m_eggs || !(m_global.IsMoving() || m_user.IsMoving()))
    return;
  m_global.Move(Clock::FrameTime());
  m_user.Move(Clock::FrameTime());
  Refresh();
  m_follows = true;
  const int before = std::exchange(m_finished, CountFinished());
  if (m_finished > before)
    Celebrate(m_finished - 1);
}

int Panel_ActivityMainView_SubmitEgg::CountFinished() const
{
  return int(std::ranges::count_if(m_eggs->GetGlobalLevels(), [this](const EggGlobalLevelConfig& level) {
    return level.IsFinish(m_global.Get(), m_user.Get());
  }));
}

void Panel_ActivityMainView_SubmitEgg::Refresh()
{
  const int global = m_global.Get(), user = m_user.Get();
  bool isNext = true;      // whether no unfinished level was found so far
  bool isWaiting = false;  // whether a reward is ready to be taken
  for (std::size_t i = 0; i < m_globalItems.size(); ++i) {
    const EggGlobalLevelConfig& level = m_eggs->GetGlobalLevels()[i];
    const bool isOpen = !level.IsFinish(global, user);
    m_globalItems[i]->Show(global, user, m_eggs->IsGot(level), isOpen && isNext);
    isNext &= !isOpen;
    isWaiting |= !isOpen && !m_eggs->IsGot(level);
  }
  isNext = true;
  for (std::size_t i = 0; i < m_userItems.size(); ++i) {
    const EggUserLevelConfig& level = m_eggs->GetUserLevels()[i];
    const bool isOpen = !level.IsFinish(user);
    m_userItems[i]->Show(user, m_eggs->IsGot(level), isOpen && isNext);
    isNext &= !isOpen;
    isWaiting |= !isOpen && !m_eggs->IsGot(level);
  }
  m_lastDay->SetActive(isWaiting && m_eggs->endDt < TimeManager::Instance()->GetTime().AddDays(1));
  RefreshNest(global);
  m_text_submit->SetText(std::to_string(user));
  const int inBasket = m_basketCount.value_or(m_eggs->save.token);
  m_text_not_submit->SetText(std::to_string(inBasket));
  for (int i = 0; i < int(m_loose->GetChildren().size()); ++i)
    m_loose->GetChildren()[i]->SetActive(i < inBasket);
  // Without eggs the button only looks disabled: a touch then tells how to find eggs.
  const bool isReady = inBasket > 0;
  m_btn_submit->Find("ready")->SetActive(isReady);
  m_btn_submit->Find("quiet")->SetActive(!isReady);
  m_btn_submit->Find("label")->Get<Text>()->SetStyleColor(isReady ? "onAccent" : "quietText");
}

// Returns how many global levels the displayed total of all players has reached, even if this player hasn't
// submitted enough for their rewards.
int Panel_ActivityMainView_SubmitEgg::CountReached() const
{
  return int(std::ranges::count_if(m_eggs->GetGlobalLevels(), [this](const EggGlobalLevelConfig& level) {
    return level.IsGlobalProgressFinish(m_global.Get());
  }));
}

// Updates the progress text for the next global level, and the heap of eggs, which grows with the total of
// all players.
void Panel_ActivityMainView_SubmitEgg::RefreshNest(int global)
{
  constexpr float empty = -180, full = 50;
  const auto& levels = m_eggs->GetGlobalLevels();
  const int target = levels[std::min(CountReached(), int(levels.size()) - 1)].targetGlobleToken;
  const auto millions = &EggGlobaLevelListItemComp::GetMillionStrs;
  const std::vector<std::string> now = millions(std::clamp(global, 0, target)), wanted = millions(target);
  m_text_task->SetText(
      Format(DataHelper::GetLocalizationText("{0}M/{1}M"), now[0], wanted[0], now[1], wanted[1]));
  const int last = std::max(levels.back().targetGlobleToken, 1);
  const float share = std::clamp(float(global) / float(last), 0.0f, 1.0f);
  const float height = m_heap->GetRect().height;
  m_heap->SetPosition({m_heap->GetPosition().x, empty + (full - empty) * share + height / 2});
}

void Panel_ActivityMainView_SubmitEgg::Celebrate(int level)
{
  m_reached->Find("text")->Get<LocalizationAgent>()->SetText("Level {0} reached!",
                                                             {m_eggs->GetGlobalLevels()[level].id});
  m_view->Play("done");
  PlayBlossoms(*m_eft_finish);
  GameSoundHelp::PlaySound2D("Easter_challenge_completed");
}

// Scrolls the list smoothly to the last reached level. Stops if the player drags the list.
void Panel_ActivityMainView_SubmitEgg::Follow(float seconds)
{
  constexpr float speed = 6;  // scroll speed per second, as a multiple of the remaining distance
  const int last = int(m_globalItems.size()) - 1;
  const float goal = last > 0 ? float(std::max(CountReached() - 1, 0)) / float(last) : 0;
  const float place = m_scrollList->GetNormalizedPosition().y, way = goal - place;
  m_follows = !m_scrollList->IsDragged() && std::abs(way) > 0.002f;
  if (!m_follows)
    return;
  m_scrollList->StopMovement();
  m_scrollList->SetNormalizedPosition({0, place + way * std::min(speed * seconds, 1.0f)});
}

void Panel_ActivityMainView_SubmitEgg::OnDataChanged(const ActivityEventArgs::Data_Egg_DataChanged_& change)
{
  if (!m_eggs || !IsShown())
    return;
  if (change.reason == EggDataChangeReason::GlobalTokenChange && !m_waitsForHandful)
    SetGoals();
  Refresh();
}

void Panel_ActivityMainView_SubmitEgg::OnSubmit()
{
  if (!GameUtil::IsNetworkAvailable())
    return Tell("Without a network the eggs stay in your basket.");
  Send_Easter2025_Activity(Action_Easter2025_Activity::submit, Source_Easter2025_Activity::none,
                           m_eggs->save.token);
  m_basketCount.reset();
  if (!m_eggs->TryToSubmitToken())
    return Tell("Your basket is empty. Finish a picture to find eggs.");
  GameSoundHelp::PlaySound2D("Easter_submit");
  m_waitsForHandful = true;
  FlyEggs(*m_basket, *m_eft_finish, 5, [this] {
    m_waitsForHandful = false;
    SetGoals();
  });
}

// Flies "count" eggs one after the other from start to end. onLanded is called when the first egg arrives.
void Panel_ActivityMainView_SubmitEgg::FlyEggs(const SceneObject& start, const SceneObject& end, int count,
                                               std::function<void()> onLanded)
{
  constexpr float pause = 0.1f, flight = 0.7f, rise = 500;
  const Vec3 from = start.GetWorldPosition(), to = end.GetWorldPosition();
  for (int i = 0; i < count; ++i) {
    SceneObject* const egg = Templates::Make("ui/NestEgg", *m_flights);
    egg->Get<Image>()->SetSprite("nest/egg-" + std::to_string(i + 1));
    egg->SetWorldPosition(from);
    egg->SetScale(0);
    const auto move = [=](float share) {
      egg->SetWorldPosition(BezierLine::CalcBezierPoint(from, (from + to) * 0.5f + Vec3(0, rise), to, share));
      egg->SetScale(1 - 0.5f * share);
    };
    m_handful.AddSequence(Tween())
        .Insert(pause * float(i), NumberTo(0, 1, flight, move).With(Ease::InOutSine))
        .OnComplete([egg] { egg->Destroy(); });
  }
  m_handful.AddSequence(Tween()).AppendInterval(flight).AppendCall(std::move(onLanded));
}

// Lets the eggs that were earned in Panel_GetTokens fall into the basket.
void Panel_ActivityMainView_SubmitEgg::OnEarned(int gained)
{
  const auto land = [this] {
    m_basketCount.reset();
    Refresh();
  };
  if (gained <= 0 || !m_eggs || !IsShown())
    return land();
  FlyEggs(*m_btn_task, *m_basket, std::min(gained, 5), [land] {
    GameSoundHelp::PlaySound2D("UI_Booster_Hint_Receive_01");
    land();
  });
}

void Panel_ActivityMainView_SubmitEgg::Tell(const std::string& key)
{
  m_hasTold = true;
  Panel_CommonTipView::ShowView(key);
}

void Panel_ActivityMainView_SubmitEgg::OnTouchGlobalLevel(const std::string& id)
{
  const auto& levels = m_eggs->GetGlobalLevels();
  const auto level = std::ranges::find(levels, id, &EggGlobalLevelConfig::id);
  if (level->IsFinish(m_global.Get(), m_user.Get()))
    ShowPresent(m_eggs->TayToGatherGlobalReward(id));
  else
    Tell("It takes everybody's eggs, and enough of yours");
}

void Panel_ActivityMainView_SubmitEgg::OnTouchUserLevel(const std::string& id)
{
  const auto& levels = m_eggs->GetUserLevels();
  const auto level = std::ranges::find(levels, id, &EggUserLevelConfig::id);
  if (level->IsFinish(m_user.Get()))
    ShowPresent(m_eggs->TayToGatherUserReward(id));
  else
    level->rewards.Read().ForPlayer().Preview(
        Format(DataHelper::GetLocalizationText("Once you have {0} eggs"), level->targetToken));
}

void Panel_ActivityMainView_SubmitEgg::ShowPresent(std::optional<PlayerRewards> present)
{
  if (present)
    present->Show(this, "");
}

void Panel_ActivityMainView_SubmitEgg::OnClickButton(SceneObject& button)
{
  ActivityWindow::OnClickButton(button);
  if (&button == m_btn_submit.Get() && m_eggs)
    OnSubmit();
  else if (&button == m_btn_task.Get() && m_eggs)
    OfferEggs();
}

void Panel_ActivityMainView_SubmitEgg::OnClickBack()
{
  Send_Easter2025_Activity(Action_Easter2025_Activity::click_back);
}

void Panel_ActivityMainView_SubmitEgg::OfferEggs()
{
  m_basketCount = m_eggs->save.token;
  Panel_GetTokens::ShowView(this, {.icon = "reward/egg",
                                   .title = "More eggs",
                                   .tasks = m_eggs->GetTokenTasks(),
                                   .end = m_eggs->endDt,
                                   .getCount = [eggs = m_eggs] { return eggs->save.token; },
                                   .onClose = [this](int gained) { OnEarned(gained); }});
}

// Shows the guide once in each egg event.
void Panel_ActivityMainView_SubmitEgg::ShowGuide() const
{
  ButtonGuide::Show(
      this, Format("Guide_Activity_Egg_{0}", m_eggs->id),
      {{ButtonGuide::Explain, "Guide_SubmitEgg_Area_0", "Here are the eggs that you have found"},
       {ButtonGuide::Explain, "Guide_SubmitEgg_Area_1", "All players climb this ladder together"},
       {ButtonGuide::Explain, "Guide_SubmitEgg_Area_2", "This one is yours alone"}});
}

}  // namespace vessa
