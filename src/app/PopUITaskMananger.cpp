#include "app/PopUITaskMananger.h"

#include <algorithm>

#include "data/GamePrefs.h"
#include "engine/base/Log.h"
#include "engine/drawing/Resources.h"
#include "ui/windows/AfterQuiet.h"
#include "ui/windows/AwaitedWindow.h"
#include "ui/windows/UIManager.h"

namespace vessa {

// Priorities by window class; the highest comes first. "InnerLink" stands for links that InnerLinkHelper
// opens. All other windows have priority 0. Windows with the same priority open in the order in which they
// were added.
static constexpr std::pair<std::string_view, int> priorities[] = {
    {"Panel_DailyRewardTipView", 101},
    {"PetClothingWindow", 100},
    {"Panel_AccountLoginChoice", 100},
    {"InnerLink", 50},
    {"GetPictureRewardWindow", 20},  // prize that the player hasn't collected
    {"ShowRewardsAfterPaintingWindow", 10},
    {"Panel_ActivityInfo", 5},  // notice that invites the player to the garden
    {"SignWindow", 1},
    {"ValentineSignWindow", 1},
};

static int GetPriority(std::string_view className)
{
  const auto* const row = std::ranges::find(priorities, className, &std::pair<std::string_view, int>::first);
  return row == std::end(priorities) ? 0 : row->second;
}

void PopUITaskMananger::OnInit()
{
  for (std::size_t scene = 0; scene < m_scenes.size(); ++scene)
    Run(UpdateRoutine(this, PopWindowScene(scene)));
}

// Whether the pop-up is due. If its condition throws, the error is logged, and the other pop-ups aren't
// affected.
static bool IsDue(const PopUITaskMananger::Rule& rule)
{
  bool isDue = false;
  Log::Guard("Can't check whether the pop-up " + rule.window + " is due", [&] { isDue = rule.isDue(); });
  return isDue;
}

bool PopUITaskMananger::QueueWhenDue(const Rule& rule)
{
  if (!IsDue(rule))
    return false;
  RemoveOutdated(PopWindowScene::Main, rule.window);
  if (IsExistWindow(PopWindowScene::Main, rule.window))
    return false;
  const auto show = [rule]() -> BaseWindow* {
    BaseWindow* const window = rule.show ? rule.show() : UIManager::Instance()->ShowWindow(rule.window);
    if (window && rule.useUp)
      rule.useUp();
    GamePrefs::Save();  // so that the window doesn't open again after a kill
    return window;
  };
  AddWindow(
      PopWindowScene::Main, rule.window, [rule] { return IsDue(rule); }, show, rule.kind);
  return true;
}

void PopUITaskMananger::AddWindow(PopWindowScene scene, std::string_view className, Condition isDue,
                                  ShowView showViewHandle, PopUpKind kind)
{
  if (kind == PopUpKind::Greeting && GetScene(scene).hasShown)
    return;  // A waiting greeting would block windows that are added only to an empty queue.
  AddToList(scene, {.winType = std::string(className),
                    .isDue = std::move(isDue),
                    .showViewHandle = std::move(showViewHandle),
                    .kind = kind});
}

void PopUITaskMananger::AddAction(PopWindowScene scene, Action actionHandle)
{
  if (actionHandle)
    AddToList(scene, {.actionHandle = std::move(actionHandle)});
}

void PopUITaskMananger::AddToList(PopWindowScene scene, UITaskData task)
{
  std::vector<UITaskData>& list = GetScene(scene).list;
  const auto place = std::ranges::find_if(list, [priority = GetPriority(task.winType)](const auto& waiting) {
    return GetPriority(waiting.winType) < priority;
  });
  list.insert(place, std::move(task));
}

bool PopUITaskMananger::IsExistWindow(PopWindowScene scene, std::string_view className) const
{
  const auto isMeant = [&](const UITaskData& task) { return task.winType == className; };
  return std::ranges::any_of(GetScene(scene).list, isMeant);
}

bool PopUITaskMananger::IsAboutToOpen(PopWindowScene scene) const
{
  const ScenceTask& waiting = GetScene(scene);
  const auto mayOpen = [&](const UITaskData& task) { return task.kind <= waiting.GetAllowed(); };
  return std::ranges::any_of(waiting.list, mayOpen);
}

void PopUITaskMananger::RemoveWindow(PopWindowScene scene, std::string_view className)
{
  std::vector<UITaskData>& list = GetScene(scene).list;
  const auto last = std::find_if(list.rbegin(), list.rend(),
                                 [&](const UITaskData& task) { return task.winType == className; });
  if (last != list.rend())
    list.erase(std::prev(last.base()));
}

void PopUITaskMananger::RemoveOutdated(PopWindowScene scene, std::string_view className)
{
  std::erase_if(GetScene(scene).list,
                [&](const UITaskData& task) { return task.winType == className && !task.isDue(); });
}

bool PopUITaskMananger::GetActiveScene(PopWindowScene& scene) const
{
  for (const auto candidate : {PopWindowScene::Main, PopWindowScene::Paint, PopWindowScene::Feature}) {
    scene = candidate;
    if (GetScene(candidate).active)
      return true;
  }
  scene = PopWindowScene::Main;
  return false;
}

PopWindowScene PopUITaskMananger::GetActiveScene() const
{
  std::size_t last = m_scenes.size() - 1;
  while (last > 0 && !m_scenes[last].active)
    --last;
  return PopWindowScene(last);
}

void PopUITaskMananger::SetActive(PopWindowScene scene, bool active, BaseWindow* screen)
{
  ScenceTask& waiting = GetScene(scene);
  waiting.screen = screen;
  if (std::exchange(waiting.active, active) != active)
    waiting.hasShown = false;
}

Routine PopUITaskMananger::Prepare(std::string winType)
{
  if (!Resources::Exists("ui/" + winType + ".xml"))
    co_return;
  const auto isDone = std::make_shared<bool>(false);
  Resources::Preload({"ui/" + winType}, UIManager::Instance(), [isDone] { *isDone = true; });
  co_yield Until{[&isDone] { return *isDone; }};
}

std::vector<PopUITaskMananger::UITaskData>::iterator PopUITaskMananger::FindNext(ScenceTask& waiting) const
{
  if (m_isPause || !waiting.active || AwaitedWindow::Exists())
    return waiting.list.end();
  using enum PopUpKind;
  const BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
  PopUpKind allowed = waiting.GetAllowed();
  if (top && top != waiting.screen.Get())
    allowed = Answer;
  else if (IsHandBusy())
    allowed = Link;
  return std::ranges::find_if(waiting.list, [&](const UITaskData& task) { return task.kind <= allowed; });
}

Routine PopUITaskMananger::UpdateRoutine(PopUITaskMananger* self, PopWindowScene scene)
{
  std::string prepared;
  for (;;) {
    ScenceTask& waiting = self->GetScene(scene);
    const auto next = self->FindNext(waiting);
    if (next == waiting.list.end()) {
      co_yield Frames{1};
      continue;
    }
    if (next->winType != prepared) {
      prepared = next->winType;
      const Routine preparing = Prepare(prepared);
      co_yield preparing;
      continue;  // searches again, because the queue may have changed during the loading
    }
    prepared.clear();
    const Routine task = self->ProcessTask(scene, std::move(*next));
    waiting.list.erase(next);
    co_yield task;
  }
}

// Whether the player has to close this window. Other windows close by themselves.
static bool MustBeClosed(const UIWindowProperty& window)
{
  return window.allowBecomeTopWindow && window.bgMaskMode != UIWindowBgMaskMode::Normal;
}

// Runs a task and waits for its end. An action ends when it calls "done" or has dropped it. An exception ends
// the task, but not the queue.
Routine PopUITaskMananger::ProcessTask(PopWindowScene scene, UITaskData task)
{
  const std::string complaint =
      "The pop-up " + (task.winType.empty() ? "action" : task.winType) + " has failed";
  if (task.actionHandle) {
    std::weak_ptr<bool> answer;
    Log::Guard(complaint, [&] {
      const auto isOpen = std::make_shared<bool>(true);
      answer = isOpen;
      std::exchange(task.actionHandle, {})([isOpen] { *isOpen = false; });
    });
    co_yield Frames{1};
    co_yield Until{[&answer] {
      const auto isOpen = answer.lock();
      return !isOpen || !*isOpen;
    }};
    co_return;
  }
  Ref<BaseWindow> window;
  const bool givesWay = task.kind == PopUpKind::Greeting && IsExistWindow(scene);
  Log::Guard(complaint, [&] { window = !givesWay && task.isDue() ? task.showViewHandle() : nullptr; });
  if (window && MustBeClosed(window->GetWindowProperty()))
    GetScene(scene).hasShown = true;
  co_yield Frames{1};
  co_yield Until{[&window] { return !window || !window->IsShown(); }};
}

}  // namespace vessa
