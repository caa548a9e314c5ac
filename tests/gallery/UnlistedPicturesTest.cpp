/*
 * Checks how the game gets a picture whose record isn't on the pages loaded so far: it has to ask
 * the server for the record by name before it can load the texture. The fixture opens a page and
 * adds a card with one picture component. The tests request names through that component or
 * through a grid cell, then step the game until the texture is there. Reading the server's log
 * empties it, so a count covers only the time since the previous one.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "app/SmartPictureComp.h"
#include "engine/kit/SlowWorkers.h"
#include "framework/events/Opening.h"
#include "gallery/lists/GeneralPictureListItem.h"
#include "tests/gallery/ListPage.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

constexpr char unknown[] = "zebra";  // a picture that the server has, but not on the pages loaded so far

struct UnlistedPictures : testing::Test, Tracked {
  UnlistedPictures()
  {
    Templates::SetText("card", R"(<object name="card" rect="fill"><Canvas/>
      <object name="picture" rect="center 600, middle 600">
        <SmartPictureComp/>
        <object name="rawImage" rect="fill, fill"><TextureImage/></object>
        <object name="loadingObj" template="ui/PictureLoading"/>
      </object></object>)");
    card = Templates::Make("card", Scenes::Root())->Find("picture");
    picture = card->Get<SmartPictureComp>();
    UIBridge::onPictureItemClick.Subscribe(this, &UnlistedPictures::OnClick);
    // Drops the requests from the start-up, so that the first count in a test covers only what the
    // test itself caused.
    page.server->TakeLog();
  }
  void OnClick(const PictureItemClickArgs& args) { clicks.push_back(args); }
  int CountQuestions()
  {
    const auto log = page.server->TakeLog();
    return int(std::ranges::count_if(
        log, [](const SampleRequest& request) { return request.path.ends_with("getTargetPicList"); }));
  }
  bool WaitForIt()
  {
    return page.app.StepUntil([&] { return picture->TextureIsReady(); }, 20);
  }

  ListPage page;
  SceneObject* card;
  SmartPictureComp* picture;
  std::vector<PictureItemClickArgs> clicks;
};

}  // namespace

TEST_F(UnlistedPictures, AreRequestedByNameOnceAndCanBeOpened)
{
  picture->LoadSimplePictureWithNetCheck(unknown, MultiPicFromType::Sign, PicViewType::Sign);
  // No frame has passed since the request, so the texture can't be ready and this attempt must end
  // in a tip. It must not raise a click event either: the single click expected below belongs to
  // the second attempt.
  EXPECT_FALSE(picture->PaintPicture());
  EXPECT_TRUE(UIManager::Instance()->IsWindowShown("Panel_CommonTipView"));
  ASSERT_TRUE(WaitForIt());
  EXPECT_EQ(CountQuestions(), 1);
  EXPECT_TRUE(picture->PaintPicture());
  ASSERT_EQ(clicks.size(), 1u);
  EXPECT_EQ(clicks[0].picName, unknown);
  EXPECT_EQ(clicks[0].GetViewType(), PicViewType::Sign);

  // Without the release, the next wait could end at once because of the texture from the first
  // load.
  picture->ReleaseTexture(false);
  picture->LoadSimplePictureWithNetCheck(unknown, MultiPicFromType::Sign, PicViewType::Sign);
  ASSERT_TRUE(WaitForIt());
  EXPECT_EQ(CountQuestions(), 0) << "it is known now";
}

TEST_F(UnlistedPictures, AreRetriedOnlyWhileVisible)
{
  // turns off random delays of worker threads, since the test counts requests within exact seconds
  const SlowWorkers none{0, 0};
  // The fault stays until ClearFaults, so the count below is the number of attempts that failed in
  // 12 seconds.
  page.server->AddFault({.path = "getTargetPicList", .status = 500});
  picture->LoadSimplePictureWithNetCheck(unknown, MultiPicFromType::GotoPic, PicViewType::Pet);
  page.Wait(12);
  EXPECT_EQ(CountQuestions(), 3);
  // Only the parent is hidden here, and that must be enough to stop the retries of the component
  // below it.
  card->SetActive(false);
  page.Wait(12);
  EXPECT_EQ(CountQuestions(), 0);
  page.server->ClearFaults();
  card->SetActive(true);
  EXPECT_TRUE(WaitForIt());

  // The server has the picture's record, but can't send its thumbnail at first.
  picture->ReleaseTexture(false);
  page.server->AddFault({.path = "night-owl", .status = 500});
  picture->LoadSimplePictureWithNetCheck("night-owl", MultiPicFromType::GotoPic, PicViewType::Pet);
  page.Wait(3);
  EXPECT_FALSE(picture->TextureIsReady());
  page.server->ClearFaults();
  EXPECT_TRUE(WaitForIt());
}

TEST_F(UnlistedPictures, AlsoLoadInPictureGrids)
{
  auto& cell = *Templates::Make("ui/GeneralPictureListItem", *card)->Get<GeneralPictureListItem>();
  cell.Init();
  auto row = std::make_shared<ScrollViewCustomItemData>();
  row->singleInfos.emplace_back(unknown, DataHelper::PicTypeInUI::baseType);
  std::string touched;
  row->extraData.btnHandler = [&](const PictureItemClickArgs& click) { touched = click.picName; };
  // Windows fill their lists before they are shown.
  card->SetActive(false);
  cell.RefreshData(0, row);
  card->SetActive(true);
  NormalListPictureItem* const item = cell.GetSingleListPictureItem(unknown);
  EXPECT_TRUE(page.app.StepUntil([&] { return item->HasTexture(); }, 20));
  EXPECT_EQ(CountQuestions(), 1);
  item->GetObject().GetAllBelow<ScaleButton>().at(0)->onClick.Raise();
  EXPECT_EQ(touched, unknown);
  // One tap must reach both the row's own handler and the global event.
  EXPECT_EQ(clicks.size(), 1u);
}
