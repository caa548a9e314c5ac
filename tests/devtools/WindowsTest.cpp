#include <cstdlib>

#include "data/DataHelper.h"
#include "data/FileIOErrorListener.h"
#include "data/UIConfigHelper.h"
#include "devtools/WindowSamples.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/Counts.h"
#include "engine/kit/PictureSheet.h"
#include "framework/ScreenOpeners.h"
#include "loading/DataCacheManager.h"
#include "support/TimedGuides.h"
#include "tests/play/Player.h"
#include "ui/buttons/ScaleButton.h"
#include "ui/guides/ButtonGuide.h"
#include "ui/skins/UISkinManager.h"

using namespace vessa;

namespace {

// A language and a screen size in which all windows are tested.
struct Look {
  const char* language;
  Vec2Int size;
};

constexpr Vec2Int phone{1080, 1920}, tallPhone{1080, 2400}, tablet{1536, 2048};
const char* const sheets = std::getenv("VESSA_SHEETS");  // folder for screenshots, or null to save none

// Whether the window shows a text or a picture outside of its buttons.
bool ShowsSomething(const SceneObject& window)
{
  const auto isContent = [](const Graphic* graphic) {
    return graphic->IsActive() && graphic->GetAlpha() > 0 && !graphic->GetObject().GetAbove<ScaleButton>();
  };
  return std::ranges::any_of(window.GetAllBelow<Text>(),
                             [&](const Text* text) { return isContent(text) && !text->GetText().empty(); }) ||
         std::ranges::any_of(window.GetAllBelow<TextureImage>(), [&](const TextureImage* picture) {
           return isContent(picture) && picture->GetTexture();
         });
}

// Tests every window that can be opened directly: first those that open over the main window, then those over
// the painting screen.
class AllWindows : public testing::TestWithParam<Look> {
public:
  // Prevents guides and the message about the badge for collected hints from opening in the middle of a test.
  AllWindows()
  {
    for (const TimedGuides::Guide& guide : TimedGuides::GetAll())
      TimedGuides::MarkSeen(guide.key);
    DataHelper::AddAchievementFinishCount(10, AchievementRewardType::GatherHint, -1);
    player.Wait(30);  // time for everything that the game does by itself after its start
  }
  using Use = void (AllWindows::*)(const WindowSample&);
  void ForEach(Use use)
  {
    for (const bool isOverPicture : {false, true}) {
      if (isOverPicture)
        OpenPicture();
      for (const WindowSample& sample : WindowSamples::GetAll()) {
        if (!sample.comesOnly.empty() || sample.isOverPicture != isOverPicture)
          continue;
        SCOPED_TRACE(sample.window);
        (this->*use)(sample);
      }
    }
  }

  void LookAt(const WindowSample& sample)
  {
    ASSERT_TRUE(Open(sample));
    player.Wait(1);
    EXPECT_TRUE(sample.open || ShowsSomething(GetWindow(sample)->GetObject()))
        << "it needs a row in src/devtools/windows/";
    for (const bool dark : {false, true}) {
      UISkinManager::Instance()->TryChangeSkin(dark);
      player.Wait(0.8f);
      if (sample.window != "ButtonGuide" && UIManager::Instance()->IsWindowShown<ButtonGuide>()) {
        UIManager::Instance()->HideWindow("ButtonGuide", false);  // the guide would darken the window below
        player.App().Step();
      }
      const BaseWindow* const window = GetWindow(sample);
      if (!window || window->IsLock())
        return;  // the window closes by itself
      for (const std::string& fault : CheckTexts(window->GetObject()))
        ADD_FAILURE() << fault;
      if (sheets) {
        const Pixels picture = player.App().Screenshot();
        sheet.Add(picture, sample.window);
        for (const std::string& fault : CheckContrast(window->GetObject(), picture))
          ADD_FAILURE() << (dark ? "dark: " : "light: ") << fault;
      }
    }
    UISkinManager::Instance()->TryChangeSkin(false);
    EXPECT_TRUE(Leave(sample));
  }

  void OpenOften(const WindowSample& sample)
  {
    Counts second;
    for (int round = 1; round <= 10; ++round) {
      ASSERT_TRUE(Open(sample));
      player.Wait(1);
      ASSERT_TRUE(Leave(sample));
      player.Wait(2);
      if (round == 1 && sample.event.isOpen)
        player.Wait(10);  // waits until the main window has finished showing the new event
      // unused textures would disappear after a while anyway
      DataCacheManager::Instance()->ReleaseAllUnusedTextures();
      if (round == 2)
        second = Counts::Now();
    }
    EXPECT_EQ(second.Differences(Counts::Now()), "");
  }

  // If the disk is full while the window is open, a message must appear above the window, and a question when
  // the player then closes the game.
  void TellOfALoss(const WindowSample& sample)
  {
    const auto isOnTop = [this](const char* window) {
      return player.WaitFor([&] { return UIManager::Instance()->IsAtRestOnTop(window); }, 5);
    };
    // Panel_QuitUnsavedTip is the tested question itself, and DebugConsole exists only for developers.
    if (sample.window == "Panel_QuitUnsavedTip" || sample.window == "DebugConsole")
      return;
    ASSERT_TRUE(Open(sample));
    Files::SetFault([](Files::Step, const std::string&) { return ENOSPC; });
    Files::Save("work", sample.window, Files::Previous::Keep);
    // the game would wait some time before showing the warning again
    FileIOErrorListener::Instance()->onShowDiskFullTip.Raise();
    EXPECT_TRUE(isOnTop("Panel_DiskFullErrorTip"));
    player.App().RequestQuit();
    EXPECT_TRUE(isOnTop("Panel_QuitUnsavedTip"));
    EXPECT_TRUE(player.App().Tap("Panel_QuitUnsavedTip/btn_stay"));
    player.Wait(0.5f);
    Files::SetFault({});
    Files::TryAgain();
    UIManager::Instance()->HideWindow("Panel_DiskFullErrorTip", false);
    player.App().Step();
    EXPECT_TRUE(Leave(sample));
  }

  // It must be possible to leave the window after the computer has slept for forty days. Windows of events
  // that have ended close by themselves.
  void SleepOver(const WindowSample& sample)
  {
    ASSERT_TRUE(Open(sample));
    player.App().Step(40 * 86400.0f);
    player.Wait(5);
    EXPECT_TRUE(Leave(sample));
  }

  PictureSheet sheet{12, 400};
  Player player{
      {.drawing = sheets ? Drawing::Headless : Drawing::None, .size = GetParam().size, .pixelScale = 0.5f},
      [] { Settings::Set("language", GetParam().language); }};

private:
  const PopUpPause m_onlyWhatIsOpened;

  BaseWindow* GetWindow(const WindowSample& sample)
  {
    return UIManager::Instance()->GetWindow(sample.window);
  }
  bool IsShown(const WindowSample& sample) { return UIManager::Instance()->IsWindowShown(sample.window); }
  testing::AssertionResult Open(const WindowSample& sample)
  {
    const std::string reason = WindowSamples::Open(sample.window);
    if (!reason.empty())
      return testing::AssertionFailure() << reason;
    if (!player.WaitForWindow(sample.window))
      return testing::AssertionFailure() << "it doesn't come: " << Log::LastError();
    return testing::AssertionSuccess();
  }
  // Closes the window with the back key, which some windows ignore at first. Windows that don't react to that
  // key are hidden directly.
  testing::AssertionResult Leave(const WindowSample& sample)
  {
    const BaseWindow* const window = GetWindow(sample);
    if (!window || !window->GetWindowProperty().allowBecomeTopWindow || sample.ignoresBack)
      UIManager::Instance()->HideWindow(sample.window);
    for (int second = 0; second < 15; ++second) {
      if (IsShown(sample))
        player.App().SendKey("Escape");
      if (player.WaitFor([&] { return !IsShown(sample); }, 1))
        return testing::AssertionSuccess();
    }
    // closes the window, so that the other windows can still be tested
    UIManager::Instance()->HideWindow(sample.window);
    return testing::AssertionFailure() << "it stays";
  }
  void OpenPicture()
  {
    ScreenOpeners::StartPicture("cottage", false);
    ASSERT_TRUE(player.WaitForWindow("Panel_NewUserGuide"));
    player.GoBack();  // leaves the tutorial
  }
};

std::string GetName(const testing::TestParamInfo<Look>& look)
{
  return look.param.language + std::to_string(look.param.size.x) + "x" + std::to_string(look.param.size.y);
}

class EachWindow : public AllWindows {};
class EachWindowOnAFullDisk : public AllWindows {};
class EachWindowOpenedOften : public AllWindows {};
class EachWindowAfterLongSleep : public AllWindows {};

}  // namespace

TEST_P(EachWindow, FitsItsTextsAndCanBeClosed)
{
  ForEach(&AllWindows::LookAt);
  if (sheets) {
    EXPECT_TRUE(sheet.Save(std::string(sheets) + "/windows-" + GetName({GetParam(), 0}) + ".png"));
  }
}
INSTANTIATE_TEST_SUITE_P(, EachWindow,
                         testing::Values(Look{"en", phone}, Look{"de", tallPhone}, Look{"ja", tablet}),
                         GetName);

TEST_P(EachWindowOnAFullDisk, LetsWarningsAppearOnTop)
{
  ForEach(&AllWindows::TellOfALoss);
}
INSTANTIATE_TEST_SUITE_P(, EachWindowOnAFullDisk, testing::Values(Look{"en", phone}), GetName);

TEST_P(EachWindowOpenedOften, LeaksNothing)
{
  ForEach(&AllWindows::OpenOften);
}
INSTANTIATE_TEST_SUITE_P(, EachWindowOpenedOften, testing::Values(Look{"en", phone}), GetName);

TEST_P(EachWindowAfterLongSleep, CanStillBeClosed)
{
  ForEach(&AllWindows::SleepOver);
}
INSTANTIATE_TEST_SUITE_P(, EachWindowAfterLongSleep, testing::Values(Look{"en", phone}), GetName);
