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

// Screens that have a queue of pop-ups.
enum class PopWindowScene : std::int32_t { Main, Paint, Finish, Feature };
REFLECT_ENUM(PopWindowScene, Main, Paint, Finish, Feature)

// What a pop-up waits for besides the open pop-up of its queue. Each kind also waits for everything that the
// kinds above it wait for.
enum class PopUpKind : std::uint8_t {
  Answer,   // opens even above other windows; for windows that the player expects or that take no input
  Link,     // waits until no window covers the screen that the queue belongs to
  Earned,   // waits until the player isn't touching the screen
  Offer,    // if the player had to close another pop-up, waits until he returns to the screen
  Greeting  // like Offer, but the window is dropped if another pop-up is still waiting at its turn
};

// Shows pop-ups one after the other, since many features may want to open a window at the same moment. Each
// screen has a queue, which runs only while the screen is active and the queues aren't paused. The source
// file lists the priorities. An open pop-up is never interrupted.
class PopUITaskMananger : public SceneSingleton<PopUITaskMananger> {
public:
  using Condition = std::function<bool()>;        // whether the pop-up is due; must not change anything
  using ShowView = std::function<BaseWindow*()>;  // opens the window and returns it; null if none was opened
  using Action = std::function<void(std::function<void()> done)>;

  // Describes a pop-up for QueueWhenDue().
  struct Rule {
    std::string window;           // class name of the window
    std::function<bool()> isDue;  // whether the pop-up is due; must not change anything
    // called after the window has opened; should prevent it from coming again
    std::function<void()> useUp = nullptr;
    // opens the window; if empty, UIManager::ShowWindow() is used
    std::function<BaseWindow*()> show = nullptr;
    PopUpKind kind = PopUpKind::Offer;
  };
  // For windows that the player hasn't asked for. Call it whenever the window may become due, such as after a
  // finished picture. If the window is due and not in the queue yet, it is added to the queue of the main
  // screen. It opens if it is still due at its turn. If the game is killed before that, it comes another
  // time.
  bool QueueWhenDue(const Rule& rule);

  // Adds a window of class T to a queue. It opens if it is still due at its turn, which can be much later.
  // While it has to wait, windows behind it can open first. A greeting isn't added if the player has already
  // closed another pop-up on this screen.
  template <class T>
  void AddWindow(PopWindowScene scene, Condition isDue, ShowView showViewHandle, PopUpKind kind)
  {
    AddWindow(scene, T::className, std::move(isDue), std::move(showViewHandle), kind);
  }
  void AddWindow(PopWindowScene scene, std::string_view className, Condition isDue, ShowView showViewHandle,
                 PopUpKind kind);
  void AddAction(PopWindowScene scene, Action actionHandle);

  // whether the queue contains anything, be it a window or an action
  bool IsExistWindow(PopWindowScene scene) const { return !GetScene(scene).list.empty(); }
  bool IsExistWindow(PopWindowScene scene, std::string_view className) const;
  // Whether a pop-up is waiting that will open before the player leaves this screen, even if the queues are
  // paused now.
  bool IsAboutToOpen(PopWindowScene scene) const;
  // removes only the last matching window
  void RemoveWindow(PopWindowScene scene, std::string_view className);
  // Removes windows that are no longer due. They would prevent adding a new window of the same class, such as
  // today's reward while yesterday's is still in the queue.
  void RemoveOutdated(PopWindowScene scene, std::string_view className);

  // Starts or stops the queue of a screen. "screen" is the screen's window; most pop-ups wait while another
  // window covers it.
  void SetActive(PopWindowScene scene, bool active, BaseWindow* screen = nullptr);
  void SetPause(bool isPause) { m_isPause = isPause; }
  bool GetIsPause() const { return m_isPause; }
  // Finds the first active screen of Main, Paint and Feature. If there is none, returns false and sets
  // "scene" to Main.
  bool GetActiveScene(PopWindowScene& scene) const;
  PopWindowScene GetActiveScene() const;  // last active screen of all four; Main if there is none

private:
  // An entry of a queue, which is either a window or an action.
  struct UITaskData {
    std::string winType;  // class name; empty for an action
    Condition isDue;
    ShowView showViewHandle;
    Action actionHandle;
    PopUpKind kind = PopUpKind::Answer;
  };
  // The queue of one screen.
  struct ScenceTask {
    std::vector<UITaskData> list;
    bool active = false;
    bool hasShown = false;  // whether the player had to close a pop-up since the screen became active
    Ref<BaseWindow> screen;

    // The last kind of pop-up that may open while the player is on the screen.
    PopUpKind GetAllowed() const { return hasShown ? PopUpKind::Earned : PopUpKind::Greeting; }
  };

  void OnInit() override;
  void AddToList(PopWindowScene scene, UITaskData task);
  // Returns the pop-up to open next, or the list's end if nothing can open now.
  std::vector<UITaskData>::iterator FindNext(ScenceTask& waiting) const;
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
