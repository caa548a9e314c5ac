/*
 * Walks through the game once for each pair of screen size and language, and collects light and
 * dark screenshots of the screens on the way. Constructing a ScreensVisit is the whole visit: it
 * runs the steps in a fixed order, because later screens depend on what earlier steps painted,
 * liked or left open. The visits share one list of screens, in which pictures of the same name
 * gather. At the end the test checks that each screen has its full number of pictures and saves
 * them on one sheet.
 */
#include <cstdlib>

#include "data/GamePrefs.h"
#include "data/UIConfigHelper.h"
#include "engine/files/Settings.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/PictureSheet.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "framework/ScreenOpeners.h"
#include "tests/play/Player.h"
#include "ui/skins/UISkinManager.h"

using namespace vessa;

namespace {

// The position of a picture tells its visit: visit n, counted from 0, adds pictures 2n and 2n+1.
// German at 1536 x 2048 is visit 4, so its light picture is number 8 and its dark one number 9.
struct Screen {
  std::string name;
  // for each language and size, first with the light skin, then with the dark one
  std::vector<Pixels> pictures;
};

// Plays through the game and takes screenshots, light and dark, of screens that only appear while playing.
// tests/devtools/WindowsTest.cpp checks the windows that players can open at any time.
class ScreensVisit {
public:
  ScreensVisit(std::vector<Screen>& screens, const std::string& language, Vec2Int size)
      : m_screens(screens),
        m_language(language),
        m_options{.drawing = Drawing::Headless, .dataFolder = m_folder.path, .size = size, .pixelScale = 0.5f}
  {
    // Comes before the player exists and adds a single picture, the light one of the pair.
    TakeSplash();
    m_player = std::make_unique<Player>(m_options, [&] { Settings::Set("language", language); });
    LookAtLists();
    LookAtPainting();
    LookAtFinish();
    LookAtTheRest();
    // The player must be gone before TakeSplash creates an Application of its own. The callback
    // above also refers to the constructor's parameter, which ends with the constructor.
    m_player = nullptr;
    TakeSplash();  // the splash screen again, now with the dark skin
  }

private:
  static void UseSkin(bool dark)
  {
    // As long as the skin follows the system, the switch below would not decide alone.
    UIConfigHelper::SetDarkIsFollowSystemSwitch(false);
    UIConfigHelper::SetDarkSwitch(dark);
    UISkinManager::Instance()->TryChangeSkin(dark);
  }
  // The reference is good only until another name is added, since the vector may then move its
  // elements. Callers therefore use it at once.
  Screen& Next(const std::string& name)
  {
    const auto known = std::ranges::find(m_screens, name, &Screen::name);
    return known != m_screens.end() ? *known : m_screens.emplace_back(name);
  }
  void TakeSplash()
  {
    Application app(m_options);
    Settings::Set("language", m_language);
    RegisterModules();
    ASSERT_TRUE(app.Start("Splash"));
    StepFor(app, 0.9f);
    Next("splash").pictures.push_back(app.Screenshot());
  }
  // Leaves the dark skin on, so the steps up to the next call run in the dark. The last call thus
  // sets the skin for the closing splash screen.
  void Take(const std::string& name, float seconds = 1)
  {
    m_player->Wait(seconds);
    for (const bool dark : {false, true}) {
      UseSkin(dark);
      m_player->Wait(0.4f);
      Next(name).pictures.push_back(m_player->App().Screenshot());
    }
    // Runs once per screen, after both pictures. A bad text is reported without ending the visit.
    for (const std::string& fault : CheckTexts(UIManager::Instance()->GetCurrentTopWindow()->GetObject()))
      ADD_FAILURE() << m_language << ", " << name << ": " << fault;
  }
  void TakeWorks(const std::string& tag)
  {
    m_player->Touch("NewPaintedWindow/" + tag);
    Take("works, " + tag);
  }

  void LookAtLists()
  {
    Take("gallery", 2);
    m_player->Swipe(600);
    Take("gallery, further down", 3);
    ScreenOpeners::ChangeGalleryClass(90, true);
    Take("wallpapers", 3);
    ScreenOpeners::ChangeGalleryClass(1000, true);
    Take("for you", 3);
    ScreenOpeners::ChangeGalleryClass(0, true);
    m_player->Touch("GameMainWindow/item_Daily");
    Take("days", 2);
    m_player->Touch("CalendarGuideTarget");
    Take("calendar");
    m_player->GoBack();
    m_player->Touch("GameMainWindow/item_Mine");
    // Must come before the first picture is opened, while the list is still empty.
    Take("works, none yet");
    m_player->Touch("GameMainWindow/item_Gallery");
  }
  void Open(const std::string& picture)
  {
    ScreenOpeners::StartPicture(picture, false);
    ASSERT_TRUE(m_player->WaitForWindow("Panel_PaintView"));
  }
  void LookAtPainting()
  {
    Open("cottage");
    ASSERT_TRUE(m_player->WaitForWindow("Panel_NewUserGuide"));
    Take("tutorial, colour");
    m_player->Touch("Panel_PaintView/blockPanel/view");
    Take("tutorial, area", 2);
    m_player->App().Tap(Player::MiddleOf(*m_player->App().Find("circleBorder")));
    Take("tutorial, whole picture", 2);
    for (int i = 0; i < 5; ++i) {
      m_player->App().SendWheel(Application::GetScreenSize() / 2, {0, -3});
      m_player->Wait(0.5f);
    }
    Take("tutorial, hint", 2);
    // Ends the tutorial, so that the colours below are painted in normal play.
    m_player->GoBack();
    m_player->Wait(1);
    // Only some colours are painted, which leaves "cottage" as the unfinished work that
    // LookAtFinish shows later.
    m_player->PaintColour(1);
    m_player->PaintColour(4);
    m_player->ChooseColour(6);
    m_player->ShowWholePicture();
    Take("painting");
    m_player->GoBack();
    ASSERT_TRUE(m_player->WaitForWindow("GameMainWindow"));
  }
  void Finish(const std::string& picture)
  {
    Open(picture);
    m_player->Wait(1);
    for (const RoomGroupPtr& group : m_player->Picture().GetCurrentPaintTextureData()->roomGroups)
      m_player->Picture().PaintRoomGroup(group->groupID, false, {});
    ASSERT_TRUE(m_player->WaitForWindow("Panel_PaintFinish"));
    Take("replay of " + picture, 2);
    // The button becomes active only after the replay, so waiting for it separates the two
    // pictures.
    ASSERT_TRUE(m_player->WaitFor(
        [&] { return m_player->App().Find("Panel_PaintFinish/btn_continue")->IsActiveInTree(); }, 60));
    Take(picture + ", finished");
  }
  void Continue()
  {
    m_player->Touch("Panel_PaintFinish/btn_continue");
    ASSERT_TRUE(m_player->WaitForWindow("GameMainWindow"));
  }
  void LookAtFinish()
  {
    Finish("balloons");
    m_player->Touch("Panel_PaintFinish/btn_fullView");
    Take("wallpaper, whole");
    m_player->GoBack();
    Continue();
    Finish("butterfly");
    Continue();
    Take("gallery with works", 2);
    m_player->Touch("GameMainWindow/item_Mine");
    TakeWorks("notFinish");
    TakeWorks("finished");
    // The list needs at least one item for front(), which is why pictures are finished first.
    m_player->App().Tap(Player::MiddleOf(
        m_player->App().Find("NewPaintedWindow")->GetAllBelow<NormalListPictureItem>().front()->GetObject()));
    ASSERT_TRUE(m_player->WaitForWindow("Panel_PaintDetail"));
    m_player->Wait(1);
    m_player->Touch("picturePanel/btn");
    Take("large view");
    // Without this like, the favourites below would have nothing to show.
    m_player->Touch("Panel_PaintDetail/likeRoot");
    m_player->Touch("Panel_PaintDetail/btn_replay");
    Take("paint again?");
    m_player->GoBack();
    m_player->GoBack();
    TakeWorks("favorite");
    m_player->Touch("GameMainWindow/item_Gallery");
  }
  void LookAtTheRest()
  {
    m_player->GoBack();
    Take("leave the game?");
    // Closes the question again, as the game must keep running for the offline screens.
    m_player->GoBack();
    HttpClient::SetOffline(true);
    ScreenOpeners::ChangeGalleryClass(19, true);
    Take("offline", 3);
    Take("offline for long", 15);
    // The setting belongs to the whole process and would otherwise carry over into the next visit.
    HttpClient::SetOffline(false);
  }

  std::vector<Screen>& m_screens;
  const std::string m_language;
  // Must stay above m_options, which takes its path: members are initialised in the order of
  // declaration. Each visit gets its own folder and so begins as a new player.
  const LastingFolder m_folder;
  const PlayerOptions m_options;
  std::unique_ptr<Player> m_player;
};

}  // namespace

// Draws a sheet of all screens for visual checks. Runs only if the environment variable VESSA_SHEETS names a
// folder.
TEST(GameScreenshots, SaveASheetOfAllScreensAndCheckTheirTexts)
{
  const char* const folder = std::getenv("VESSA_SHEETS");
  if (!folder)
    GTEST_SKIP();
  std::vector<Screen> screens;
  for (const Vec2Int size : {Vec2Int{1080, 1920}, Vec2Int{1536, 2048}}) {
    for (const char* const language : {"en", "de", "ja"})
      ScreensVisit(screens, language, size);
  }
  PictureSheet sheet(12, 400);
  for (const Screen& screen : screens) {
    // Two sizes, three languages and two skins make 12. A step that gave up early leaves fewer,
    // and a name used twice in a visit gives more.
    EXPECT_EQ(screen.pictures.size(), 12u) << screen.name;
    for (const Pixels& picture : screen.pictures)
      sheet.Add(picture, screen.name);
  }
  EXPECT_TRUE(sheet.Save(std::string(folder) + "/screens.png"));
}
