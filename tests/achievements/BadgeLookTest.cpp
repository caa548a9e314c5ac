#include <cstdlib>

#include "achievements/Panel_AchievementDetailView.h"
#include "achievements/RenderAchievementComp.h"
#include "data/DataHelper.h"
#include "data/UIConfigHelper.h"
#include "engine/files/Settings.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/PictureSheet.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "tests/play/Player.h"
#include "ui/skins/UISkinManager.h"

using namespace vessa;
using enum AchievementRewardType;

namespace {

struct Screen {
  Vec2Int size;
  const char* language;
  bool isDark;
};

struct Look {
  Look(const Screen& screen, PictureSheet& look)
      : player({.drawing = Drawing::Headless, .size = screen.size, .pixelScale = 0.5f},
               [&] { Settings::Set("language", screen.language); }),
        sheet(look)
  {
    UIConfigHelper::SetDarkIsFollowSystemSwitch(false);
    UIConfigHelper::SetDarkSwitch(screen.isDark);
    UISkinManager::Instance()->TryChangeSkin(screen.isDark);
  }
  void Add(const std::string& caption)
  {
    player.Wait(1);
    sheet.Add(player.App().Screenshot(), caption);
    for (const std::string& fault : CheckTexts(UIManager::Instance()->GetCurrentTopWindow()->GetObject()))
      ADD_FAILURE() << caption << ": " << fault;
  }
  // Scrolls through the badge list and takes a screenshot of each part.
  void AddList(const std::string& caption)
  {
    UIManager::Instance()->ShowWindow("Panel_AchievementView");
    const Vec2 screen = Application::GetScreenSize();
    for (int i = 0; i < 3; ++i) {
      Add(caption);
      player.App().Drag({300, 300}, {300, screen.y - 500}, 1);
      player.Wait(1);
    }
    player.GoBack();
  }
  void AddLarge(const std::string& caption, AchievementRewardType type, int picClassId, int tier)
  {
    Panel_AchievementDetailView::ShowView({type, picClassId, tier});
    Add(caption);
    player.GoBack();
  }
  // Draws the badge card that players share with friends.
  void AddCard(AchievementRewardType type, int picClassId, int tier)
  {
    const AchievementInfo& info = *DataHelper::GetAchievementInfo(type, picClassId);
    SceneObject& canvas = Scenes::Current().AddChild("canvas");
    canvas.Add<Canvas>().SetOrder(9000);
    SceneObject& card = *Templates::Make("ui/AchievementCard", canvas);
    card.Get<IRenderImageObject>()->SetData(
        AchievementUIDataHelper::GetAchievementUIData(info, info.rewardInfoList.at(tier)), true);
    player.Wait(1);
    sheet.Add(player.App().Screenshot(), "card");
    canvas.DestroyNow();
  }

  Player player;
  PictureSheet& sheet;
};

}  // namespace

// Draws a sheet of the badge screens for visual checks. Runs only if the environment variable VESSA_SHEETS
// names a folder.
TEST(BadgePictureSheet, IsDrawnAndAllTextsFit)
{
  const char* const folder = std::getenv("VESSA_SHEETS");
  if (!folder)
    GTEST_SKIP();
  PictureSheet sheet(10, 360);
  for (const Screen& screen : {Screen{{1080, 1920}, "en", false}, Screen{{1080, 2400}, "de", true},
                               Screen{{1536, 2048}, "ja", false}}) {
    HttpClient::SetOffline(true);
    Look look(screen, sheet);
    look.AddList("offline");
    HttpClient::SetOffline(false);
    look.AddList("locked");
    look.AddLarge("locked", FinishPicture, -1, 4);
    for (const AchievementInfo* const info : DataHelper::GetAchievementInfoList())
      DataHelper::AddAchievementFinishCount(1, info->type, info->picClassId);
    look.AddList("begun");
    look.AddLarge("begun", SharePicture, -1, 0);
    for (const AchievementInfo* const info : DataHelper::GetAchievementInfoList())
      DataHelper::AddAchievementFinishCount(info->type == Finish365DailyPicture ? 365 : 100, info->type,
                                            info->picClassId);
    look.player.Wait(3);
    look.AddLarge("reached", FinishGalleryPicture, 2, 2);
    for (const AchievementInfo* const info : DataHelper::GetAchievementInfoList()) {
      for (const AchievementRewardInfo& tier : info->rewardInfoList)
        DataHelper::GatherAchievementReward(info->type, info->picClassId, tier.id);
    }
    look.player.Wait(8);
    look.AddLarge("claimed", ActiveDay, -1, 4);
    look.AddList("claimed");
    look.AddCard(FinishGalleryPicture, 2, 3);
    look.AddCard(ActiveDay, -1, 0);
  }
  EXPECT_TRUE(sheet.Save(std::string(folder) + "/badges.png"));
}
