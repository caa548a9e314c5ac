#pragma once

#include <array>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Reflect.h"
#include "framework/SceneSingleton.h"
#include "ui/AfterQuiet.h"

namespace vessa {

class BaseWindow;

// The screens that pop-ups can wait for.
enum class PopWindowScene : std::int32_t { Main, Paint, Finish, Feature };
REFLECT_ENUM(PopWindowScene, Main, Paint, Finish, Feature)

// Many features want to show a window at the same moment. Here they queue up: each screen shows its own one
// after the other, the most urgent first, only while it is active and nothing pauses the queues. What has
// begun is never interrupted.
class PopUITaskMananger : public SceneSingleton<PopUITaskMananger> {
public:
  using Condition = std::function<bool()>;        // only looks
  using ShowView = std::function<BaseWindow*()>;  // null: nothing has opened
  using Action = std::function<void(std::function<void()> done)>;

  // T is the window's class. It comes if it is still due when its turn comes, which can be much later. Those
  // with priority 0 come last. While it has to wait, those behind it go first. Without a rule of its own it
  // waits for the player's hand to rest.
  template <class T>
  void AddWindow(PopWindowScene scene, Condition isDue, ShowView showViewHandle, int priority = 0,
                 Condition mustWait = &IsHandBusy)
  {
    AddWindow(scene, T::className, std::move(isDue), std::move(showViewHandle), priority,
              std::move(mustWait));
  }
  void AddWindow(PopWindowScene scene, std::string_view className, Condition isDue, ShowView showViewHandle,
                 int priority = 0, Condition mustWait = &IsHandBusy);
  // For what the player has asked for, and for what takes no touches.
  static constexpr std::nullptr_t atOnce = nullptr;
  void AddAction(PopWindowScene scene, Action actionHandle, int priority = 0);

  bool IsExistWindow(PopWindowScene scene) const { return !GetScene(scene).list.empty(); }  // or an action
  bool IsExistWindow(std::string_view className) const;
  bool IsExistWindow(PopWindowScene scene, std::string_view className) const;
  void RemoveWindow(PopWindowScene scene, std::string_view className);  // the one that would come last
  // Those that are no longer due: they would stand for one that is, such as yesterday's reward for today's.
  void RemoveOutdated(PopWindowScene scene, std::string_view className);

  void SetActive(PopWindowScene scene, bool active);
  // Whether the player had to close something since the screen came. Greetings then come another time.
  bool HasShown(PopWindowScene scene) const { return GetScene(scene).hasShown; }
  void SetPause(bool isPause) { m_isPause = isPause; }
  bool GetIsPause() const { return m_isPause; }
  // The first active one of Main, Paint and Feature; false, with Main: there is none.
  bool GetActiveScene(PopWindowScene& scene) const;
  PopWindowScene GetActiveScene() const;  // the last active one of all four

private:
  struct UITaskData {
    int priority = 0;
    std::string winType;  // empty: an action
    Condition isDue;
    ShowView showViewHandle;
    Action actionHandle;
    Condition mustWait;
  };
  struct ScenceTask {
    std::vector<UITaskData> list;
    bool active = false;
    bool hasShown = false;
  };

  void OnInit() override;
  void AddToList(PopWindowScene scene, UITaskData task);
  std::vector<UITaskData>::iterator FindNext(ScenceTask& waiting) const;  // the list's end: none can come now
  ScenceTask& GetScene(PopWindowScene scene) { return m_scenes.at(std::size_t(scene)); }
  const ScenceTask& GetScene(PopWindowScene scene) const { return m_scenes.at(std::size_t(scene)); }
  static Routine UpdateRoutine(PopUITaskMananger* self, PopWindowScene scene);
  static Routine Prepare(std::string winType);
  Routine ProcessTask(PopWindowScene scene, UITaskData task);

  std::array<ScenceTask, 4> m_scenes;
  bool m_isPause = false;

  REFLECT_FIELDS(PopUITaskMananger)
};

}  // namespace vessa
