#include <gtest/gtest.h>

#include <cstdlib>

#include "app/GameManager.h"
#include "app/Modules.h"
#include "data/ServerConfigHelper.h"
#include "engine/app/Application.h"
#include "engine/base/Random.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/Canvas.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/NetLoad.h"
#include "framework/tools/ParseHelper.h"
#include "gallery/NewGalleryWindow.h"
#include "gallery/tabs/Panel_TitleDragSortView.h"
#include "net/NetDataHelper.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

// Runs the game and changes the order of the gallery's tabs, either online or with the built-in classes.
struct TabOrder {
  TabOrder(const std::string& folder, bool isOffline) : app({.dataFolder = folder})
  {
    RegisterModules();
    HttpClient::SetOffline(isOffline);
    EXPECT_TRUE(app.Start("Game"));
    GameManager::Instance();
    Pass(4);
  }
  void Pass(float seconds) { StepFor(app, seconds); }
  void Open()
  {
    Pass(0.6f);
    // An earlier random press of the back key can have opened the question whether to quit.
    if (UIManager::Instance()->IsWindowShown("Panel_MessageBox")) {
      app.SendKey("Escape");
      Pass(0.6f);
    }
    EXPECT_TRUE(app.Tap("NewGalleryWindow/sortGroup/btn"));
    Pass(0.6f);
    ASSERT_TRUE(IsOpen());
  }
  static bool IsOpen() { return UIManager::Instance()->IsWindowShown<Panel_TitleDragSortView>(); }
  std::vector<TitleItem*> GetTiles() const
  {
    std::vector<TitleItem*> tiles = app.Find("Panel_TitleDragSortView/tiles")->GetAllBelow<TitleItem>();
    std::erase_if(tiles, [](const TitleItem* tile) { return !tile->GetObject().IsActive(); });
    return tiles;
  }
  static Vec2 GetMiddle(const SceneObject& object)
  {
    return object.GetAbove<Canvas>()->WorldToScreen(object.GetToWorld() * Vec3(object.GetRect().Center()));
  }
  static std::string ListIds()
  {
    std::string ids;
    for (const PictureClass& picClass : *NetDataHelper::GetAllPicClass())
      ids += std::to_string(picClass.id) + " ";
    return ids;
  }
  // Checks that the editor shows each class exactly once.
  void Check() const
  {
    std::multiset<int> shown, expected;
    for (const TitleItem* const tile : GetTiles())
      shown.insert(tile->GetPictureClass().id);
    for (const PictureClass& picClass : NewGalleryWindow::ListTabs())
      expected.insert(picClass.id);
    ASSERT_EQ(shown, expected);
  }
  // Changes the server's list of classes: removes a random one or restores all.
  static void ChangeClasses()
  {
    static const std::string all = *ServerConfigHelper::GetPicClassConfig();
    auto ids = ParseHelper::Split(all, ',');
    ids.erase(ids.begin() + Random::Range(2, int(ids.size())));
    std::string order;
    for (const auto id : ids)
      order += (order.empty() ? "" : ",") + std::string(id);
    GameResponse::NetLoad::onFinishLoadGroupConfig.Raise(
        {{{"tagid", *ServerConfigHelper::GetPicClassMap()},
          {"classification", Random::Range(0, 2) ? all : order}}});
  }
  void DragOne(bool isOffline)
  {
    const std::vector<TitleItem*> tiles = GetTiles();
    const Vec2 from = GetMiddle(tiles[Random::Range(0, int(tiles.size()))]->GetObject());
    Vec2 to = from;
    app.SendTouch(0, TouchPhase::Began, from);
    Pass(Random::Range(0, 3) ? 0.3f : 0);
    for (int i = Random::Range(1, 12); i > 0; --i) {
      to = {Random::Range(0.0f, 1080.0f), Random::Range(0.0f, 1500.0f)};
      app.SendTouch(0, TouchPhase::Moved, to);
      app.Step();
      switch (Random::Range(0, 24)) {
        case 0:
          app.Drag({300, 600}, {700, 900}, 0.1f, 1);
          break;
        case 1:
          app.SetPaused(true);
          app.SetPaused(false);
          break;
        case 2:
          app.SendKey("Escape");
          break;
        case 3:
          if (!isOffline)
            ChangeClasses();
          break;
        default:
          break;
      }
    }
    app.SendTouch(0, Random::Range(0, 5) ? TouchPhase::Ended : TouchPhase::Cancelled, to);
    Pass(0.05f);
  }

  Application app;
};

}  // namespace

TEST(GalleryTabOrder, LosesNoTabsInRandomDrags)
{
  // The order is last reset ten drags before the end, so that a changed order is saved.
  const int drags = std::getenv("FULL_TESTS") ? 510 : 70;
  for (const bool isOffline : {false, true}) {
    SCOPED_TRACE(isOffline ? "offline" : "online");
    const LastingFolder folder;
    std::string order;
    Random::Seed(29);
    {
      TabOrder game(folder.path, isOffline);
      const std::string first = TabOrder::ListIds();
      for (int i = 0; i < drags; ++i) {
        if (!TabOrder::IsOpen()) {
          ASSERT_NO_FATAL_FAILURE(game.Open());
        }
        ASSERT_NO_FATAL_FAILURE(game.DragOne(isOffline));
        if (TabOrder::IsOpen()) {
          ASSERT_NO_FATAL_FAILURE(game.Check()) << "drag " << i;
        }
        if (i % 20 == 19)
          game.app.Tap(i % 40 == 19 ? "Panel_TitleDragSortView/resetBtn"
                                    : "Panel_TitleDragSortView/closeBtn");
      }
      game.Pass(1);
      if (TabOrder::IsOpen()) {
        EXPECT_TRUE(game.app.Tap("Panel_TitleDragSortView/closeBtn"));
      }
      game.Pass(1);
      EXPECT_FALSE(TabOrder::IsOpen()) << "no tile stays lifted";
      order = TabOrder::ListIds();
      EXPECT_NE(order, first);
      EXPECT_TRUE(order.starts_with(isOffline ? "0 " : "0 1000 "));
    }
    TabOrder again(folder.path, isOffline);
    if (isOffline)
      EXPECT_EQ(TabOrder::ListIds(), order);
    else
      EXPECT_TRUE(TabOrder::ListIds().starts_with("0 1000 "));
  }
}

TEST(GalleryTabOrder, ChangesByDraggingAllButTheFirstTwoTabs)
{
  const LastingFolder folder;
  TabOrder game(folder.path, false);
  const std::string first = TabOrder::ListIds();
  game.Open();
  const auto drag = [&](const char* tile, const char* to) {
    const Vec2 from = TabOrder::GetMiddle(*game.app.Find(tile)),
               end = TabOrder::GetMiddle(*game.app.Find(to));
    game.app.SendTouch(0, TouchPhase::Began, from);
    game.Pass(0.3f);
    game.app.SendTouch(0, TouchPhase::Moved, (from + end) / 2);
    game.app.Step();
    game.app.SendTouch(0, TouchPhase::Moved, end);
    game.Pass(0.3f);
    game.app.SendTouch(0, TouchPhase::Ended, end);
    game.Pass(0.3f);
  };
  drag("tile19", "tile14");
  drag("tile0", "tile14");  // the first tab can't be moved
  drag("tile14", "tile0");  // lands behind the second tab, which can't be moved either
  EXPECT_TRUE(game.app.Tap("tile11"));
  game.Pass(1);
  EXPECT_EQ(ScreenOpeners::GetGalleryClass(), 11);
  ASSERT_TRUE(first.starts_with("0 1000 998 997 2 19 11 61 14 90 "));
  EXPECT_TRUE(TabOrder::ListIds().starts_with("0 1000 14 998 997 2 11 61 19 90 ")) << TabOrder::ListIds();
  game.Open();
  EXPECT_TRUE(game.app.Tap("Panel_TitleDragSortView/resetBtn"));
  game.Pass(1);
  EXPECT_EQ(TabOrder::ListIds(), first);
}
