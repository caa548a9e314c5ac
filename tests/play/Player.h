#pragma once

#include <gtest/gtest.h>

#include <memory>
#include <string>

#include "app/Modules.h"
#include "engine/app/Application.h"
#include "engine/drawing/Resources.h"
#include "engine/input/Input.h"
#include "engine/kit/DeskRun.h"
#include "engine/kit/PlaceOnScreen.h"
#include "engine/kit/StepFor.h"
#include "gallery/lists/PictureItems.h"
#include "paint/PaintController.h"
#include "paintview/BlockPanel.h"
#include "paintview/PaintViewHost.h"
#include "ui/windows/UIManager.h"

namespace vessa {

// RunOptions for a Player. Unless a test sets another size, the screen is as large as on a computer.
struct PlayerOptions {
  Drawing drawing = Drawing::None;
  std::string dataFolder = {};
  Vec2Int size = DeskRun::logicalSize;
  float pixelScale = 1;

  operator RunOptions() const
  {
    return {.drawing = drawing, .dataFolder = dataFolder, .size = size, .pixelScale = pixelScale};
  }
};

// Plays the whole game as a real player does, only by touches and keys. Each run starts with the splash
// screen. If the options name a data folder, a run has the saved data of earlier runs.
class Player {
public:
  // "prepare" is called before each run starts, for example to set the clock, settings and server.
  explicit Player(PlayerOptions options = {}, std::function<void()> prepare = {})
      : m_options(std::move(options)), m_prepare(std::move(prepare))
  {
    Start();
  }
  ~Player() { Close(); }

  void Start()
  {
    m_app = std::make_unique<Application>(m_options);
    RegisterModules();
    if (m_prepare)
      m_prepare();
    ASSERT_TRUE(m_app->Start("Splash"));
    ASSERT_TRUE(WaitForWindow("GameMainWindow"));
    Wait(1);
  }
  // Ends the game as the window's close button does.
  void Close()
  {
    if (!m_app)
      return;
    m_app->RequestQuit();
    EXPECT_TRUE(m_app->StepUntil([] { return Application::IsQuitting(); }));
    m_app = nullptr;
  }
  void Restart()
  {
    Close();
    Start();
  }

  Application& App() { return *m_app; }
  void Wait(float seconds) { StepFor(*m_app, seconds); }
  bool WaitFor(const std::function<bool()>& condition, float seconds = 10)
  {
    return m_app->StepUntil(condition, seconds);
  }
  bool WaitForWindow(const std::string& name)
  {
    return WaitFor([&] {
      const BaseWindow* const window = UIManager::Instance()->GetWindow(name);
      return window && window->IsShown() && !window->IsLock();
    });
  }
  void Touch(const std::string& object)
  {
    EXPECT_TRUE(m_app->Tap(object)) << object << " can't be touched";
    Wait(0.5f);
  }
  void TapMiddle() { m_app->Tap(MiddleOfScreen()); }
  // Moves a finger up by this many pixels, which scrolls a list down. A negative distance scrolls up.
  void Swipe(float up, float seconds = 0.3f)
  {
    const Vec2 half{0, up / 2};
    m_app->Drag(MiddleOfScreen() - half, MiddleOfScreen() + half, seconds);
  }
  void GoBack()
  {
    m_app->SendKey("Escape");
    Wait(1);
    CloseQuestions();
  }
  // Closes the questions and news that may appear on the main window after a picture was left.
  void CloseQuestions()
  {
    const auto isAsked = [] {
      const BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
      const std::string name = top ? top->GetObject().name : "";
      return name == "Panel_SamplingSurveyView" || name == "Panel_AccountLoginChoice" ||
             name == "Panel_ForuTagSelectView" || name == "Panel_BillboardView" ||
             name == "Panel_NewStoryTipView";
    };
    while (UIManager::Instance()->IsWindowShown("GameMainWindow") && m_app->StepUntil(isAsked, 1)) {
      Wait(0.5f);
      m_app->SendKey("Escape");
      Wait(0.5f);
    }
  }

  // Returns the picture's item in the visible list. Returns null if it is out of view or covered.
  NormalListPictureItem* FindPicture(const std::string& picName)
  {
    const Rect screen{0, 250, Application::GetScreenSize().x, Application::GetScreenSize().y - 600};
    for (NormalListPictureItem* item : m_app->Find("GameMainWindow")->GetAllBelow<NormalListPictureItem>()) {
      const Vec2 middle = MiddleOf(item->GetObject());
      if (!item->GetObject().IsActiveInTree() || item->GetPicName() != picName || !screen.Contains(middle))
        continue;
      const SceneObject* const touched = Input::FindTouched(middle);
      if (touched && touched->GetAbove<NormalListPictureItem>() == item)
        return item;
    }
    return nullptr;
  }
  // Scrolls down to the picture and touches it. If the picture isn't found, searches again from the top.
  void OpenPicture(std::string picName)
  {
    NormalListPictureItem* item = nullptr;
    constexpr int wayDown = 120;
    for (int i = 0; i < 2 * wayDown && !item; ++i) {
      for (int up = 0; i == wayDown && up < wayDown / 2; ++up) {
        Swipe(-700, 0.1f);
        Wait(0.5f);  // until the list has scrolled; the next touch would stop it
      }
      if (!FindPicture(picName)) {
        Swipe(600, 0.5f);  // scrolls slowly enough to see every row
        Wait(0.6f);
        continue;
      }
      Wait(1.5f);  // a touch on a list that still scrolls only stops it
      item = FindPicture(picName);
      if (!item)  // the picture has moved out of view
        Swipe(-300);
    }
    ASSERT_TRUE(item) << picName << " isn't in the list";
    ASSERT_TRUE(WaitFor([&] { return item->HasTexture(); }));
    m_app->Tap(MiddleOf(item->GetObject()));
  }

  // This function and the public ones below work only while a picture is open for painting.

  PaintController& Picture() { return *PaintController::Instance(); }
  int CountPaintedRooms() { return int(Picture().GetCurrentRuntimeData()->GetFinishedRooms().size()); }
  // Touches the colour until it is chosen. The palette ignores touches during the animation after a finished
  // colour.
  void ChooseColour(int colour)
  {
    BlockPanel& palette = PaintViewHost::Instance()->GetBlockPanel();
    const Rect screen{60, 0, Application::GetScreenSize().x - 120, 400};
    for (int i = 0; i < 60 && Picture().GetCurrentSelectedGroupID() != colour; ++i) {
      const Vec2 swatch = MiddleOf(palette.FindItem(colour)->GetObject());
      const Vec2 middle{MiddleOfScreen().x, swatch.y};
      if (screen.Contains(swatch))
        m_app->Tap(swatch);
      else
        m_app->Drag(middle, middle + Vec2(swatch.x > middle.x ? -400 : 400, 0), 0.3f);
      Wait(0.5f);
    }
    EXPECT_EQ(Picture().GetCurrentSelectedGroupID(), colour);
  }
  void ShowWholePicture()
  {
    if (m_app->Tap("Panel_PaintView/reset"))  // the button is hidden while the whole picture is visible
      Wait(0.5f);
  }
  // Paints all rooms of this colour, each with its own touch.
  void PaintColour(int colour)
  {
    const std::vector<Room*> rooms = Picture().GetRemainRoomsInGroup(colour);
    if (rooms.empty())
      return;
    ChooseColour(colour);
    for (const Room* const room : rooms) {
      BringIntoView(*room);
      // The guide appears after three seconds without a painted room, and it covers the picture.
      EXPECT_TRUE(WaitFor([] { return !UIManager::Instance()->IsWindowShown("Panel_Guide_Hint"); }));
      m_app->Tap(PlaceOf(*room));
    }
    Wait(0.2f);
  }
  void PaintAll()
  {
    const auto groups = Picture().GetCurrentPaintTextureData()->roomGroups;
    for (const RoomGroupPtr& group : groups)
      PaintColour(group->groupID);
  }

  static Vec2 MiddleOf(const SceneObject& object) { return PlaceOnScreen(object).Center(); }
  static Vec2 MiddleOfScreen() { return Application::GetScreenSize() / 2; }

private:
  Vec2 PlaceOf(const Room& room) { return Picture().RoomToScreenPos(room); }
  // Moves the picture until no toolbar covers the room.
  void BringIntoView(const Room& room)
  {
    const Vec2 screen = Application::GetScreenSize(), middle = MiddleOfScreen();
    const Rect free{10, 300, screen.x - 20, screen.y - 300 - 200};
    if ((PlaceOf(room) - middle).Length() > 2 * screen.y)
      ShowWholePicture();
    for (int i = 0; i < 8 && !free.Contains(PlaceOf(room)); ++i) {
      const Vec2 way = middle - PlaceOf(room);
      const Vec2 step{std::clamp(way.x, -400.0f, 400.0f), std::clamp(way.y, -400.0f, 400.0f)};
      m_app->Drag(middle, middle + step, 0.3f);
      Wait(0.6f);
    }
  }

  PlayerOptions m_options;
  std::function<void()> m_prepare;
  std::unique_ptr<Application> m_app;
};

}  // namespace vessa
