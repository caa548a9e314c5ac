#include "engine/files/Settings.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/PictureSheet.h"
#include "loading/DataManager.h"
#include "paintview/PaintDragCtrl.h"
#include "paintview/Panel_NewUserGuide.h"
#include "paintview/Panel_PaintExitConfirm.h"
#include "tests/paintview/PaintScreen.h"
#include "ui/skins/UISkinManager.h"

using namespace vessa;

namespace {

// Opens a picture and takes screenshots of the painting screen with its tutorial, guides and messages. Also
// checks their texts.
class Moments : PaintScreen {
public:
  Moments(PictureSheet& sheet, Vec2Int size, const std::string& language, const std::string& picture,
          bool isDark)
      : PaintScreen({.drawing = Drawing::Headless, .size = size, .pixelScale = 0.5f}),
        m_sheet(sheet),
        m_name(language + ", ")
  {
    Settings::Set("language", language);
    DataManager::Instance()->LoadData();
    app.StepUntil([] { return DataManager::Instance()->IsDone(); });
    UISkinManager::Instance()->TryChangeSkin(isDark);
    PaintSetting::Get().AllowBucket = true;
    PaintSetting::Get().roomNumberShowType = RoomNumberShowType::AlwaysShowBigNumber;
    OpenBuiltin(picture);
    Take("start", 0.5f);
    Take("reminder", 3);
    TakeTutorial();
    TakeTools();
    Panel_PaintExitConfirm::ShowView([](bool) {});
    Take("exit", 1);
    Panel_PaintExitConfirm::HideView();
    app.Find("blockPanel")->SetActive(false);
    app.Find("notice")->SetActive(true);
    Take("complete", 1);
  }

private:
  void Take(const std::string& moment, float seconds)
  {
    Wait(seconds);
    m_sheet.Add(app.Screenshot(), m_name + moment);
    for (const std::string& fault : CheckTexts(*UIManager::Instance()->GetRoot()))
      ADD_FAILURE() << m_name << moment << ": " << fault;
  }
  void TakeTutorial()
  {
    Panel_NewUserGuide::ShowView("test");
    Take("colour", 1.5f);
    app.Tap(MiddleOf(PaintViewHost::Instance()->GetUnFinishBlockItem(2)->GetObject()));
    Take("area", 2.5f);
    app.Tap(MiddleOf(*app.Find("circleBorder")));
    Take("zoom", 2.5f);
    app.SendWheel({540, 960}, {0, -3});
    Take("hint button", 2.5f);
    app.Tap(MiddleOf(*app.Find("hintTool")));
    Take("hint", 1);
  }
  void TakeTools()
  {
    Controller().GetSide<PaintDragCtrl>()->TweenResetView();
    for (const char* const guide : {"Panel_Guide_Hint", "Panel_Guide_Bucket"}) {
      UIManager::Instance()->ShowWindow(guide);
      Take(guide, 1);
      UIManager::Instance()->HideWindow(guide, false);
    }
  }

  PictureSheet& m_sheet;
  const std::string m_name;
};

}  // namespace

// Draws sheets of the painting screen for visual checks. Runs only if the environment variable VESSA_SHEETS
// names a folder.
TEST(PaintViewScreenshots, SavePicturesOfTutorialAndGuidesAndCheckTheirTexts)
{
  if (!GetSheetFolder())
    GTEST_SKIP();
  for (const Vec2Int size : {Vec2Int{1080, 1920}, Vec2Int{1080, 2400}, Vec2Int{1536, 2048}}) {
    PictureSheet sheet(11, 360);
    for (const char* const language : {"en", "de", "ja"}) {
      for (const bool isDark : {false, true}) {
        for (const char* const picture : {"cottage", "balloons"})
          Moments(sheet, size, language, picture, isDark);
      }
    }
    EXPECT_TRUE(sheet.Save(std::string(GetSheetFolder()) + "/moments-" + std::to_string(size.x) + "x" +
                           std::to_string(size.y) + ".png"));
  }
}
