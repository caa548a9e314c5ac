#pragma once

#include <array>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Reflect.h"
#include "framework/SceneSingleton.h"

namespace vessa {

class BaseWindow;

// The screens that pop-ups can wait for.
enum class PopWindowScene : std::int32_t { Main, Paint, Finish, Feature };
REFLECT_ENUM(PopWindowScene, Main, Paint, Finish, Feature)

// What a pop-up waits for. Each kind also waits for all that those above it do.
enum class PopUpKind : std::uint8_t {
  Answer,   // nothing: the player waits for it, or it takes no touches
  Link,     // its screen to be in front, from which it leads away
  Earned,   // the player's hand to rest
  Offer,    // a return to the screen at which he had nothing else to close
  Greeting  // and it gives way: it comes only where he has nothing else to close afterwards, either
};

// Many features want to show a window at the same moment. Here they queue up: each screen shows its own one
// after the other, in the order that the source file lists, only while it is active and nothing pauses the
// queues. What has begun is never interrupted.
class PopUITaskMananger : public SceneSingleton<PopUITaskMananger> {
public:
  using Condition = std::function<bool()>;        // only looks
  using ShowView = std::function<BaseWindow*()>;  // null: nothing has opened
  using Action = std::function<void(std::function<void()> done)>;

  struct Rule {
    std::string window;                           // its class
    std::function<bool()> isDue;                  // only looks
    std::function<void()> useUp = nullptr;        // what keeps it from coming again, when it has opened
    std::function<BaseWindow*()> show = nullptr;  // unless it is shown like any window
    PopUpKind kind = PopUpKind::Offer;
  };
  // For what nobody has asked for: call it at each moment that can make the window due, such as a finished
  // picture. Queues it for the main screen if it is due and doesn't wait already; it comes if it still is
  // when its turn comes. Who is killed in between gets it another time.
  bool QueueWhenDue(const Rule& rule);

  // T is the window's class. It comes if it is still due when its turn comes, which can be much later. While
  // it has to wait, those behind it go first. A greeting isn't queued where the player has closed something
  // already.
  template <class T>
  void AddWindow(PopWindowScene scene, Condition isDue, ShowView showViewHandle, PopUpKind kind)
  {
    AddWindow(scene, T::className, std::move(isDue), std::move(showViewHandle), kind);
  }
  void AddWindow(PopWindowScene scene, std::string_view className, Condition isDue, ShowView showViewHandle,
                 PopUpKind kind);
  void AddAction(PopWindowScene scene, Action actionHandle);

  bool IsExistWindow(PopWindowScene scene) const { return !GetScene(scene).list.empty(); }  // or an action
  bool IsExistWindow(std::string_view className) const;
  bool IsExistWindow(PopWindowScene scene, std::string_view className) const;
  void RemoveWindow(PopWindowScene scene, std::string_view className);  // the one that would come last
  // Those that are no longer due: they would stand for one that is, such as yesterday's reward for today's.
  void RemoveOutdated(PopWindowScene scene, std::string_view className);

  // "screen" is its window: whatever is on top of that covers the scene.
  void SetActive(PopWindowScene scene, bool active, BaseWindow* screen = nullptr);
  void SetPause(bool isPause) { m_isPause = isPause; }
  bool GetIsPause() const { return m_isPause; }
  // The first active one of Main, Paint and Feature; false, with Main: there is none.
  bool GetActiveScene(PopWindowScene& scene) const;
  PopWindowScene GetActiveScene() const;  // the last active one of all four

private:
  struct UITaskData {
    std::string winType;  // empty: an action
    Condition isDue;
    ShowView showViewHandle;
    Action actionHandle;
    PopUpKind kind = PopUpKind::Answer;
  };
  struct ScenceTask {
    std::vector<UITaskData> list;
    bool active = false;
    bool hasShown = false;  // the player had to close something since the screen came
    Ref<BaseWindow> screen;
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
