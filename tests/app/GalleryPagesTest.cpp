#include <gtest/gtest.h>

#include "app/GameManager.h"
#include "app/Modules.h"
#include "data/BonusPictures.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/Templates.h"
#include "framework/ScreenOpeners.h"
#include "gallery/GalleryPage.h"
#include "gallery/NewGalleryWindow.h"
#include "tests/app/WholeGame.h"

using namespace vessa;

namespace {

// A gallery page with 50 test entries, in place of the collections page.
class CollectionsPage : public GalleryPage<BaseListPage> {
public:
  ScrollView& GetScrollView() const override { return *m_list; }
  void OnRefreshData(int, const std::any&) override { TryAgain(); }
  void TryAgain() override
  {
    Entries entries;
    for (int i = 0; i < 50; ++i) {
      entries.push_back(std::make_shared<ScrollViewItemData>("card", std::any(), Vec2{990, 480}));
      entries.back()->SetId("collection" + std::to_string(i));
    }
    ShowEntries(entries);
  }

protected:
  int GetClassId() const override { return 998; }

private:
  Ref<ScrollView> m_list;

  REFLECT_FIELDS_FROM(CollectionsPage, BaseListPage, m_list)
};

}  // namespace

TEST(GalleryPages, CustomPagesScrollLikeAllOthers)
{
  Templates::SetText("ui/CollectionsPage", R"(
    <object name="CollectionsPage" rect="left 0 1080, top 0 1920"><CollectionsPage/>
      <object name="list" rect="fill">
        <Image color="#00000000"/><ScrollView content="content" templatePool="rows"/>
        <object name="content" rect="left 0 1080, top 0 100"/>
        <object name="rows"><object name="card" rect="left 0 990, top 0 480"><EmptyScrollItemComp/></object></object>
      </object>
    </object>)");
  Application app;
  RegisterModules();
  Templates::Register<CollectionsPage>();
  NewGalleryWindow::RegisterPage(998, "CollectionsPage");
  HttpClient::SetOffline(true);  // offline, the game uses its built-in list of gallery classes
  ASSERT_TRUE(app.Start("Game"));
  GameManager::Instance();
  StepFor(app, 3);
  NewGalleryWindow& gallery = *NewGalleryWindow::m_instance;
  const GalleryTopArea& top = gallery.GetTopArea();
  EXPECT_FALSE(app.Find("tab997")) << "a class without a page has no tab";
  ScreenOpeners::ChangeGalleryClass(998, true);
  StepFor(app, 1);
  ASSERT_EQ(ScreenOpeners::GetGalleryClass(), 998);

  const auto getList = [&]() -> ScrollView& {
    const PageView& pages = *gallery.GetObject().GetAllBelow<PageView>()[0];
    return static_cast<CollectionsPage*>(pages.GetMainItem())->GetScrollView();
  };
  ScrollView& list = getList();
  EXPECT_EQ(list.GetFirstItem()->GetViewportBounds().y, -std::floor(top.GetHeight()) - 16 - 480);
  app.Drag({500, 800}, {500, 1100}, 0.5f);
  StepFor(app, 1);
  EXPECT_NEAR(top.GetPosY(), std::min(list.GetContentPosition().y, top.GetBannerHeight()), 1);
  ScreenOpeners::MoveToFeatureItem("collection30");
  StepFor(app, 0.1f);
  EXPECT_TRUE(list.FindItemWhere([](const ScrollViewItem& item) { return item.GetDataIndex() == 30; }));
  const Vec2 place = list.GetContentPosition();
  ScreenOpeners::ChangeGalleryClass(0, false);
  StepFor(app, 0.5f);
  ScreenOpeners::ChangeGalleryClass(998, false);
  StepFor(app, 0.5f);
  EXPECT_EQ(getList().GetContentPosition(), place);
  gallery.SetToTop(nullptr);
  StepFor(app, 1);
  EXPECT_EQ(top.GetPosY(), 0);
}

TEST(GalleryPages, BonusPageShowsTheNewestPrizesFirst)
{
  WholeGame game;
  ScreenOpeners::ChangeGalleryClass(999, false);
  game.Pass(1);
  EXPECT_TRUE(game.app.Find("BonusEmptyItem0"));
  for (const char* const prize : {"tea-table", "koi-pond"}) {
    DataHelper::RestoreWonPictures({prize});
    game.Pass(3);
  }
  EXPECT_FALSE(game.app.Find("BonusEmptyItem0"));
  EXPECT_TRUE(game.app.Find("FaceBookListItem0"));
  EXPECT_EQ(NewGalleryWindow::m_instance->GetPicNameByIndex(1), "koi-pond");
  EXPECT_EQ(NewGalleryWindow::m_instance->GetPicNameByIndex(2), "tea-table");
}
