#include <gtest/gtest.h>

#include <cstdlib>

#include "data/GlobalData.h"
#include "engine/files/Settings.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/PictureSheet.h"
#include "engine/kit/PlaceOnScreen.h"
#include "gallery/NewGalleryWindow.h"
#include "net/NetDataHelper.h"
#include "tests/app/TestFeature.h"
#include "tests/app/WholeGame.h"

using namespace vessa;

namespace {

// Returns the position of the first visible picture in the gallery.
Rect FindFirst()
{
  for (const std::string& name : *NetDataHelper::GetNetPictureList(0)) {
    if (const SceneObject* const picture = NewGalleryWindow::m_instance->GetPictureRectTransform(name))
      return PlaceOnScreen(*picture);
  }
  ADD_FAILURE() << "No picture is in view";
  return {};
}

}  // namespace

// Shows several entrances in the main window, first without and then with a banner. They must not push the
// gallery's first picture down. If the environment variable VESSA_SHEETS names a folder, the test saves
// screenshots there for visual checks.
TEST(ManyFeatureButtons, DoNotPushThePicturesDown)
{
  const char* const folder = std::getenv("VESSA_SHEETS");
  PictureSheet sheet(6, 400);
  for (const Vec2Int size : {Vec2Int{1080, 1920}, Vec2Int{1080, 2400}, Vec2Int{1536, 2048}}) {
    for (const std::string language : {"en", "de", "ja"}) {
      SCOPED_TRACE(language + " " + std::to_string(size.x) + "x" + std::to_string(size.y));
      const BeforeStart settings([&] { Settings::Set("language", language); });
      WholeGame game(
          {.drawing = folder ? Drawing::Headless : Drawing::None, .size = size, .pixelScale = 0.5f});
      const Rect first = FindFirst();
      GlobalData::activeDayCount = 3;  // the server sends banners from the player's third day on
      std::vector<std::unique_ptr<TestFeature>> features;
      const std::pair<const char*, const char*> kinds[] = {{"Garden", "icon/flower-tulip-bold"},
                                                           {"Eggs", "icon/gift-bold"},
                                                           {"Cards", "icon/calendar-dots-bold"},
                                                           {"Notices", "icon/megaphone-bold"},
                                                           {"Sign-in", "icon/calendar-check-bold"}};
      for (const auto& [name, icon] : kinds) {
        features.push_back(std::make_unique<TestFeature>(name, icon, int(features.size())));
        features.back()->badge = int(features.size()) * 30 - 31;
        features.back()->isOn = true;
      }
      features[0]->banner.alone = true;
      TopBanners::Add(features[0]->banner);
      features[0]->isOn = false;
      for (const bool isSeason : {false, true}) {
        features[0]->Turn(isSeason);
        game.Pass(3);
        EXPECT_EQ(FindFirst().Max().y, first.Max().y);
        for (const std::string& fault : CheckTexts(*game.app.Find("GameMainWindow"))) {
          // the row of entrances may be wider than the screen, since it scrolls
          if (fault.find("leaves the screen") == std::string::npos)
            ADD_FAILURE() << fault;
        }
        if (folder)
          sheet.Add(game.app.Screenshot(), language);
      }
    }
  }
  if (folder) {
    EXPECT_TRUE(sheet.Save(std::string(folder) + "/full-day.png"));
  }
}
