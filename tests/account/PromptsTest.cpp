/*
 * Checks when the game asks the player for something, and that it doesn't ask twice. The first
 * test plays day after day on one folder, and TakeQuestions() closes whatever appears after each
 * picture and reports the questions among it, to be compared with a table of picture counts. The
 * second test calls the sign-in prompt directly with different retention days and looks at the
 * text in which the answered rows are kept.
 */
#include <map>

#include "app/CheckToShowPopWindowCtrl.h"
#include "app/GameMainWindow.h"
#include "app/Panel_HidePictureGuide.h"
#include "app/account/SignInPrompts.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "engine/base/Clock.h"
#include "tests/account/Device.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

// Windows that aren't in this list, such as rewards, are closed without being reported.
constexpr const char* questions[] = {"Panel_NotificationSettingTip", "Panel_Comment",
                                     "FacebookLoginGateWindow",      "Panel_AccountLoginChoice",
                                     "Panel_HidePictureGuide",       "Panel_SamplingSurveyView"};

// Closes all windows above the main window and returns the names of those that asked something.
std::string TakeQuestions(Device& device)
{
  std::string asked;
  const auto getTop = [] { return UIManager::Instance()->GetCurrentTopWindow(); };
  // The main window must be on top in two checks in a row, because the next window may open a
  // moment after the last one has closed. Any other window starts the count anew.
  for (int rest = 0; rest < 2;) {
    device.Pass(1);
    if (getTop() == GameMainWindow::instance.Get()) {
      ++rest;
      continue;
    }
    rest = 0;
    const std::string name = getTop()->GetObject().name;
    // Each name gets a space behind it, as in the expected texts. Two questions at once would give
    // a longer text and so fail the comparison.
    if (std::ranges::count(questions, name) > 0)
      asked += name + " ";
    device.GoBack();
  }
  return asked;
}

}  // namespace

// The player finishes two pictures a day and closes every question.
TEST(Prompts, AppearOneAtATimeAfterFixedPictureCounts)
{
  // The key is the total number of finished pictures, and a count that isn't listed must bring no
  // question. The short run reaches 20 pictures, the full one 60, so only the full one gets to the
  // last two rows.
  const std::map<int, std::string> expected = {
      {3, "Panel_NotificationSettingTip "}, {5, "Panel_Comment "},
      {7, "Panel_AccountLoginChoice "},     {12, "FacebookLoginGateWindow "},
      {17, "Panel_AccountLoginChoice "},    {30, "Panel_HidePictureGuide "},
      {40, "FacebookLoginGateWindow "}};
  const int days = std::getenv("FULL_TESTS") ? 30 : 10;
  const LastingFolder folder;
  int lastGate = -1;
  for (int day = 0, finished = 0; day < days; ++day) {
    // This must exist before the Device, so that the game already starts with the new date. Each
    // day begins at 15:00, 86400 seconds after the one before.
    const BeforeStart clock([day] {
      Clock::SetDeviceTime(DateTime(2026, 3, 2, 15, 0, 0).ToUnixSeconds() + day * 86400.0, 0);
      Settings::Set("notifications", "ask");
    });
    Device device(folder, 300);
    // The survey counts as not shown again every day, yet no row expects it.
    GamePrefs::SetBool(GamePrefsKey::HasShownSamplingSurveyView, false);
    // The test carries this value from one day to the next itself: it starts as -1 and is read
    // back when the day ends.
    GlobalData::FaceBookGateLastOpenCount = lastGate;
    Panel_HidePictureGuide::SetPicCountRecordShowColoredGuide(finished >= 30 ? 30 : 0);
    EXPECT_EQ(TakeQuestions(device), "") << "at the start of day " << day + 1;
    for (int i = 0; i < 2; ++i) {
      const std::string picture = *std::ranges::find_if(device.open, [](const std::string& name) {
        return !DataHelper::IsPicHaveFinished(name) && !DataHelper::IsJigsawPic(name);
      });
      ++finished;
      device.Touch(picture);
      ASSERT_TRUE(device.IsPainting(picture));
      device.Finish();
      device.GoBack();
      ASSERT_TRUE(device.WaitFor("GameMainWindow"));
      const auto question = expected.find(finished);
      EXPECT_EQ(TakeQuestions(device), question == expected.end() ? "" : question->second) << finished;
    }
    lastGate = GlobalData::FaceBookGateLastOpenCount;
  }
}

TEST(SignInPrompts, AppearOnceForAllDaysThatAreDue)
{
  const LastingFolder folder;
  Device device(folder);
  UIManager& windows = *UIManager::Instance();
  // Imitates one start of the game on the given retention day and tells whether the sign-in window
  // came up. It hides the window again, so that the next call can't mistake it for a new one.
  const auto isAsked = [&](int retention) {
    for (const bool isBack : {false, true})  // true: returns from a picture; false: the game has just started
      CheckToShowPopWindowCtrl::Instance()->SetMainActive(isBack);
    GlobalData::retentionDayCount = retention;
    SignInPrompts::Check2ShowLoginView();
    device.Pass(1);
    const bool isShown = windows.IsWindowShown("Panel_AccountLoginChoice");
    windows.HideWindow("Panel_AccountLoginChoice", false);
    return isShown;
  };
  EXPECT_FALSE(isAsked(3));
  // Day 9 makes the rows day4 and day9 due together. One window answers both, so day 20 finds
  // nothing left to ask.
  EXPECT_TRUE(isAsked(9)) << "both rows are one question";
  EXPECT_FALSE(isAsked(20));
  // The stored text lacks day9 and has a row that no longer exists. So day 9 asks once more, and
  // afterwards day9 is added and "gone" is dropped.
  GlobalData::CheckToLoginConfig = R"({"day4":true,"gone":false})";
  EXPECT_TRUE(isAsked(9)) << "a new row";
  EXPECT_FALSE(isAsked(9));
  EXPECT_EQ(std::string(GlobalData::CheckToLoginConfig), R"({"day4":true,"day9":true})");
}
