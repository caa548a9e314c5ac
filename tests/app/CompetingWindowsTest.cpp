#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <optional>

#include "activities/common/ActivityKinds.h"
#include "activities/common/ActivityWindow.h"
#include "app/PopUITaskMananger.h"
#include "app/TokenOrVideo.h"
#include "data/GamePrefs.h"
#include "devtools/DebugOptions.h"
#include "engine/base/Random.h"
#include "engine/kit/SlowWorkers.h"
#include "framework/AppConst.h"
#include "framework/ScreenOpeners.h"
#include "paint/PaintSetting.h"
#include "rewards/signin/SignWindow.h"
#include "tests/app/WholeGame.h"
#include "ui/guides/ButtonGuide.h"
#include "ui/windows/MessageBox.h"
#include "ui/windows/Panel_CommonDownPopView.h"
#include "ui/windows/Panel_CommonTipView.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

// Simulates a player while events, questions and other windows open at random moments.
class Crowd : public Tracked {
public:
  Crowd()
  {
    for (const char* const event : {"Activity dig", "Activity egg", "Season", "FlipCards"})
      EXPECT_EQ(DebugOptions::Do(event), "") << event;
    game.Pass(5);
    UIManager::Instance()->onWindowShowImmediate.Subscribe(this, &Crowd::OnShown);
  }

  void Visit()
  {
    for (const char* const key :
         {GamePrefsKey::HasTipHintToolSpecialAni, AppConst::BucketGuideRecordKey.data(),
          AppConst::BucketHaveUseRecordKey.data()})
      GamePrefs::SetBool(key, Random::Range(0, 2) == 0);
    PaintSetting::Get().AllowBucket = true;
    // opens one event without disturbances; later attempts often fail because another window has opened
    OpenEvent();
    game.Pass(3);
    ComeHome();
    for (int i = 0; i < 25; ++i) {
      Act();
      game.Pass(Random::Range(0, 5) == 0 ? Random::Range(3.0f, 12.0f) : Random::Range(0.02f, 0.8f));
    }
    ComeHome();
    game.Pass(2);
    EXPECT_TRUE(std::ranges::all_of(m_answers, [](int count) { return count == 1; }))
        << testing::PrintToString(m_answers);
    m_answers.clear();
  }

  WholeGame game;
  int guides = 0, events = 0;

private:
  static int GetDepth(const BaseWindow* window) { return window ? window->GetMinPanelDepth() : 0; }
  static bool IsShown(const char* window) { return UIManager::Instance()->IsWindowShown(window); }

  void OnShown(BaseWindow* const& window)
  {
    const std::string name(window->GetClass().name);
    const bool isPaintGuide = name == "Panel_Guide_Hint" || name == "Panel_Guide_Bucket";
    if (isPaintGuide || dynamic_cast<ButtonGuide*>(window) || name == "Guide_GalleryDragUp") {
      ++guides;
      for (const BaseWindow* const other : UIManager::Instance()->GetAllShownWindows()) {
        const bool isDialog = other != window && other->GetWindowProperty().allowBecomeTopWindow;
        EXPECT_FALSE(isDialog && GetDepth(other) > GetDepth(window))
            << name << " lies below " << other->GetClass().name;
        EXPECT_FALSE(isDialog && isPaintGuide &&
                     GetDepth(other) > GetDepth(UIManager::Instance()->GetWindow("Panel_PaintView")))
            << name << " covers " << other->GetClass().name;
      }
    }
    if (dynamic_cast<ActivityWindow*>(window) || name == "SignWindow") {
      ++events;
      EXPECT_FALSE(IsShown("Panel_PaintView") || IsShown("Panel_Loading"))
          << name << " opens over a painting";
    }
  }

  // Returns a callback for a question. Each question must call its callback exactly once, however it is
  // closed.
  std::function<void()> Count()
  {
    m_answers.push_back(0);
    return [this, id = m_answers.size() - 1] { ++m_answers.at(id); };
  }

  static void OpenEvent()
  {
    UIManager& windows = *UIManager::Instance();
    switch (Random::Range(0, 3)) {
      case 0:
        return ActivityKinds::Open(Random::Range(0, 2) ? CommonActivityType::dig : CommonActivityType::egg);
      case 1:
        return ScreenOpeners::EnterSeason();
      default:
        return windows.PrepareWindow<SignWindow>([&] { windows.ShowWindow<SignWindow>(); });
    }
  }

  void Act()
  {
    UIManager& windows = *UIManager::Instance();
    const auto answer = [count = Count()](auto...) { count(); };
    switch (Random::Range(0, 12)) {
      case 0:
        return MessageBox::Show(this, "?", answer, answer);
      case 1:
        return MessageBox::Show(
            this,
            {.content = "?", .onNoClick = answer, .onAndroidOrBackClcik = answer, .onOkClick_later = answer});
      case 2:
        return Panel_CommonDownPopView::ShowView(this, {.des = "?", .action = answer});
      case 3:
        return TokenOrVideo::Ask(this, {.label = "Hint", .give = [](auto) { return true; }, .onEnd = answer});
      default:
        m_answers.pop_back();
    }
    // whether the entrances to the events are visible
    const bool isHome = windows.IsAtRestOnTop("GameMainWindow");
    switch (Random::Range(isHome ? 0 : 3, 9)) {
      case 0:
      case 1:
      case 2:
        return OpenEvent();
      case 3:
        PopUITaskMananger::Instance()->QueueWhenDue(
            {.window = "Panel_VersionUpdate", .isDue = [] { return true; }});
        return;
      case 4:
        return Panel_CommonTipView::ShowView("Please wait!");
      case 5:
      case 6:
        if (IsShown("GameMainWindow"))
          WholeGame::Touch(game.open.at(Random::Range(0, 10)));
        else if (IsShown("Panel_PaintView") && !windows.GetWindow("Panel_PaintView")->IsLock())
          game.TakesPaint();
        return;
      case 7:
        return game.app.SendKey("Escape");
      default:
        game.app.Tap(Vec2{Random::Range(0.0f, 1080.0f), Random::Range(0.0f, 1920.0f)});
    }
  }

  void ComeHome()
  {
    const auto isHome = [] { return UIManager::Instance()->IsAtRestOnTop("GameMainWindow"); };
    for (int i = 0; i < 60; ++i) {
      game.Pass(1);
      if (isHome())
        return;
      game.app.SendKey("Escape");
      game.app.Tap("btn_continue");  // some windows can only be closed with this button
    }
    const BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
    ADD_FAILURE() << "it ends in " << (top ? top->GetClass().name : "nothing");
  }

  std::vector<int> m_answers;
};

}  // namespace

TEST(CompetingWindows, NeverHideGuidesCoverPaintingsOrLoseAnswers)
{
  const bool isFull = std::getenv("FULL_TESTS");
  int guides = 0, events = 0;
  for (int run = 0; run < (isFull ? 10 : 1); ++run) {
    Crowd crowd;
    for (int player = 0; player < (isFull ? 30 : 12); ++player) {
      const int seed = run * 30 + player + 1;
      SCOPED_TRACE("player " + std::to_string(seed));
      Random::Seed(seed);
      std::optional<SlowWorkers> slow;
      if (player % 2)
        slow.emplace(seed);
      crowd.Visit();
      ASSERT_FALSE(testing::Test::HasFailure());
    }
    guides += crowd.guides;
    events += crowd.events;
  }
  EXPECT_GT(guides, 3);
  EXPECT_GT(events, 10);
}
