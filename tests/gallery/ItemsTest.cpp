#include <gtest/gtest.h>

#include "data/GamePrefs.h"
#include "data/PlayerDataProxy.h"
#include "engine/kit/PlaceOnScreen.h"
#include "engine/kit/SlowWorkers.h"
#include "framework/events/Opening.h"
#include "framework/events/Paint.h"
#include "gallery/lists/PicLoadingComp.h"
#include "gallery/lists/PullRefresh.h"
#include "paint/JigsawPiece.h"
#include "paint/TextureLoadAgent.h"
#include "tests/gallery/ListPage.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using DataHelper::PicTypeInUI;

namespace {

struct GalleryItems : testing::Test, Tracked {
  GalleryItems()
  {
    UIBridge::onPictureItemClick.Subscribe(this, &GalleryItems::OnClick);
    page.LoadPages(0, 3);
    page.LoadPages(29, 1);
  }
  void OnClick(const PictureItemClickArgs& args) { clicks.push_back(args); }
  void Tap(Vec2 position)
  {
    page.app.Tap(position);
    for (const char* const opened : {"Panel_Loading", "Panel_UseVideoTokenTip_New"})
      UIManager::Instance()->DestroyWindow(opened);
  }

  void Show(int classId)
  {
    names = *NetDataHelper::GetNetPictureList(classId);
    page.list->ShowData(ListPage::Pack(names));
    ASSERT_TRUE(page.app.StepUntil([&] {
      int inView = 0;
      return page.CountShown(&inView) == inView;
    }));
    page.Wait(1);
  }
  static void Finish(const std::string& picName)
  {
    GameResponse::Paint::onSavePaintedData.Raise({.picNameID = picName, .isFinishPaint = true});
  }
  Vec2 Find(const std::string& picName) { return PlaceOnScreen(*page.list->FindPicture(picName)).Center(); }
  bool IsShown(const std::string& picName, const std::string& part)
  {
    const SceneObject* const found = page.list->FindPicture(picName)->Find(part);
    return found && found->IsActiveInTree();
  }

  ListPage page;
  std::vector<std::string> names;
  std::vector<PictureItemClickArgs> clicks;
};

}  // namespace

TEST_F(GalleryItems, IgnoreDoubleTouchesAndTouchesBeforeLoading)
{
  page.server->AddFault({.path = names.empty() ? "pictures" : names[0], .delay = 2});
  names = *NetDataHelper::GetNetPictureList(0);
  page.list->ShowData(ListPage::Pack(names));
  page.app.Step();
  const Vec2 second = Find(names[1]);
  Tap(second);
  EXPECT_TRUE(clicks.empty()) << "its thumbnail isn't there yet";
  EXPECT_TRUE(UIManager::Instance()->IsWindowShown("Panel_CommonTipView"));
  Show(0);
  page.Wait(3);

  Tap(second);
  Tap(Find(names[2]));
  ASSERT_EQ(clicks.size(), 1u) << "the second touch came too early";
  EXPECT_EQ(clicks[0].picName, names[1]);
  EXPECT_EQ(clicks[0].extraData->dataIndex, 1);
  EXPECT_EQ(clicks[0].GetPicTypeInUI(), PicTypeInUI::gallery);

  page.Wait(1);
  page.app.SendTouch(7, TouchPhase::Began, {540, 200});
  Tap(second);
  EXPECT_EQ(clicks.size(), 1u) << "two fingers open nothing";
}

TEST_F(GalleryItems, ShowMarksForNewFinishedAndLockedPictures)
{
  Show(0);
  // leaves out jigsaws, which have one set of marks for all pieces, and pictures that aren't visible
  std::erase_if(names, [this](const std::string& name) {
    return DataHelper::GetJigsawPictureByPicName(name) || !page.list->FindPicture(name);
  });
  ASSERT_GE(names.size(), 3u);
  const std::string finished = names[1];
  Finish(finished);
  page.list->RefreshItem();
  EXPECT_TRUE(IsShown(finished, "finishedFlag"));
  EXPECT_FALSE(IsShown(finished, "newFlag"));
  std::erase(names, finished);
  for (const std::string& name : names) {
    const PicDataPtr picture = NetDataHelper::GetGalleryPictureData(name);
    EXPECT_EQ(IsShown(name, "newFlag"), picture->GetUnlockDate().Date() == DataHelper::GetDate()) << name;
    EXPECT_EQ(IsShown(name, "adFlag"), picture->GetPicUnlockType() == PicUnlockType::Video) << name;
    EXPECT_FALSE(IsShown(name, "finishedFlag"));
  }
}

TEST_F(GalleryItems, ShowTheBadgeOfTheirCollection)
{
  names = *NetDataHelper::GetNetPictureList(0);
  std::erase_if(names, [](const std::string& name) {
    return NetDataHelper::GetGalleryPictureData(name)->GetFeatureId().empty();
  });
  ASSERT_FALSE(names.empty());
  page.list->ShowData(ListPage::Pack(names));
  page.Wait(1);
  EXPECT_TRUE(IsShown(names[0], "picBadgeComp"));
}

TEST_F(GalleryItems, ShowTheMarksOfTheCatalogue)
{
  page.LoadPages(19, 1);
  page.LoadPages(5, 1);
  page.list->ShowData(ListPage::Pack({"mandala-12", "fairy-glade"}));
  page.Wait(1);
  EXPECT_TRUE(IsShown("mandala-12", "crown"));
  EXPECT_FALSE(IsShown("mandala-12", "gift"));
  EXPECT_TRUE(IsShown("fairy-glade", "featuredFlag"));
  EXPECT_FALSE(IsShown("fairy-glade", "crown"));
}

// A picture was finished on another device. If its painted thumbnail can't be loaded, the lines are shown
// until it can.
TEST_F(GalleryItems, ShowLinesUntilThePaintedThumbnailLoads)
{
  names = *NetDataHelper::GetNetPictureList(0);
  std::erase_if(names, &DataHelper::IsBuiltinPicData);
  page.server->AddFault({.path = "painted", .status = 500});
  PlayerDataProxy::Get()->SaveFinishedPicBySync(names[1], "");
  page.list->ShowData(ListPage::Pack(names));
  const auto getKind = [&] {
    const auto* const image = page.list->FindPicture(names[1])->GetAllBelow<TextureLoadAgent>().at(0);
    return image->IsLoading() ? PicTextureType::NoPaint_High : image->GetRequest().type;
  };
  EXPECT_TRUE(page.app.StepUntil([&] { return getKind() == PicTextureType::NoPaint_Low; }, 30));
  page.server->ClearFaults();
  EXPECT_TRUE(page.app.StepUntil([&] { return getKind() == PicTextureType::Paint_Low; }, 60));
}

// A picture was finished on another device after its lines were loaded, but before they were shown.
TEST_F(GalleryItems, ShowThePaintedThumbnailIfLinesAreStillWaiting)
{
  const SlowWorkers none{0, 0};  // otherwise all lines may have been loaded before one is seen waiting
  names = *NetDataHelper::GetNetPictureList(0);
  std::erase_if(names, &DataHelper::IsBuiltinPicData);
  page.server->AddFault({.path = "painted", .delay = 0.5});
  page.list->ShowData(ListPage::Pack(names));
  const TextureLoadAgent* waiting = nullptr;
  ASSERT_TRUE(page.app.StepUntil([&] {
    for (const auto* const agent : page.list->GetContent().GetAllBelow<TextureLoadAgent>()) {
      if (!agent->GetRequest().picNameID.empty() && !agent->IsLoading() &&
          !agent->GetObject().Get<TextureImage>()->GetTexture())
        waiting = agent;
    }
    return waiting != nullptr;
  }));
  const std::string name = waiting->GetRequest().picNameID;
  PlayerDataProxy::Get()->SaveFinishedPicBySync(name, "");
  page.list->RefreshItem();
  page.Wait(2);
  const auto painted = DataCacheManager::Instance()->GetTextureCache(
      {name, PicTextureType::Paint_Low, ToAspect(DataHelper::IsWallpaperPic(name))});
  ASSERT_TRUE(painted);
  EXPECT_EQ(waiting->GetObject().Get<TextureImage>()->GetTexture(), painted->texture);
}

TEST_F(GalleryItems, AFinishedJigsawIsOnePicture)
{
  Show(29);
  const auto group = DataHelper::GetJigsawPictureByPicName(names[0]);
  ASSERT_GE(group->Count(), 4);
  const std::string first = group->picList[0]->GetPicNameID(), last = group->picList.back()->GetPicNameID();
  EXPECT_NE(page.list->FindPicture(first), page.list->FindPicture(last));
  Tap(Find(last));
  ASSERT_EQ(clicks.size(), 1u);
  EXPECT_EQ(clicks[0].picName, last);

  for (const PicDataPtr& piece : group->picList)
    Finish(piece->GetPicNameID());
  Show(29);
  EXPECT_EQ(page.list->FindPicture(first), page.list->FindPicture(last));
  Tap(Find(last) + Vec2{200, 200});
  ASSERT_EQ(clicks.size(), 2u);
  EXPECT_EQ(clicks[1].picName, first);
}

// The pieces are finished on another device, one after the other, while the list shows them.
TEST_F(GalleryItems, AFinishedJigsawHasNoLinesBetweenItsPieces)
{
  Show(29);
  const auto group = DataHelper::GetJigsawPictureByPicName(names[0]);
  for (const PicDataPtr& piece : group->picList) {
    PlayerDataProxy::Get()->SaveFinishedPicBySync(piece->GetPicNameID(), "");
    Show(29);
  }
  const auto pieces =
      page.list->FindPicture(group->picList[0]->GetPicNameID())->GetAllBelow<GalleryJigsawPictureItem>();
  ASSERT_GE(int(pieces.size()), group->Count());
  for (int i = 0; i < group->Count(); ++i) {
    const SceneObject& image = *pieces[i]->GetObject().Find("rawImage");
    const Rect uv = image.Get<TextureImage>()->GetUv();
    const Vec4 sample = image.Get<UICornerRadius>()->GetTexSampleST();
    EXPECT_NEAR(uv.x * sample.x + sample.z, shownPartOfPiece.x, 0.0001f) << i;
    EXPECT_NEAR(uv.width * sample.x, shownPartOfPiece.width, 0.0001f) << i;
  }
}

TEST_F(GalleryItems, ALongPressShowsTheFavouriteButton)
{
  Show(0);
  const auto press = [&](const std::string& name) {
    page.app.SendTouch(1, TouchPhase::Began, Find(name));
    page.Wait(0.6f);
    page.app.SendTouch(1, TouchPhase::Ended, Find(name));
    page.Wait(0.3f);
  };
  const auto countHints = [&] {
    const auto hints = page.list->GetContent().GetAllBelow<LongPressGuideComp>();
    return std::ranges::count_if(hints, &LongPressGuideComp::isShown);
  };
  LongPressGuideComp::SetCurrentGuidePic(names[1]);
  EXPECT_EQ(countHints(), 1);
  press(names[0]);
  EXPECT_EQ(countHints(), 0) << "the player knows it now";
  EXPECT_TRUE(IsShown(names[0], "longPressMaskComp"));
  EXPECT_TRUE(clicks.empty());
  press(names[1]);
  EXPECT_FALSE(IsShown(names[0], "longPressMaskComp")) << "one at a time";
  EXPECT_TRUE(IsShown(names[1], "longPressMaskComp"));
  Tap(Find(names[1]) - Vec2{80, 0});  // the heart button, to the left of the eye button
  EXPECT_TRUE(DataHelper::IsPicMyFavourite(names[1]));
  page.Wait(2.7f);
  EXPECT_FALSE(IsShown(names[1], "longPressMaskComp"));

  press(names[1]);
  LongPressMaskComp::CheckHideMaskWhenListScrolling({0, 0}, {0, 0.9f});
  EXPECT_TRUE(IsShown(names[1], "longPressMaskComp"));
  LongPressMaskComp::CheckHideMaskWhenListScrolling({0, 0}, {0, 1});
  EXPECT_FALSE(IsShown(names[1], "longPressMaskComp"));
}

TEST_F(GalleryItems, PullingDownRefreshesAndReachingTheEndLoadsMore)
{
  Show(0);
  PullRefresh& refresh = *page.list->GetObject().Get<PullRefresh>();
  bool begins = false;
  int pulls = 0, tails = 0;
  refresh.SetPullDownAction([&] { return ++pulls, begins; });
  refresh.SetTailRefreshAction([&] { return ++tails > 0; });
  const auto release = [&](float contentY, float moved) {
    page.list->StopMovement();
    page.list->SetContentPosition({0, contentY}, false);
    PointerEvent event;
    event.pressPosition = {500, 900};
    event.position = {500, 900 + moved};
    page.list->OnTouchScrollEnd.Raise(event.pressPosition, event.position, event);
    page.app.Step();
  };
  release(-149, -10);
  EXPECT_EQ(pulls, 0);
  release(-150, -10);
  EXPECT_EQ(pulls, 1);
  EXPECT_TRUE(page.list->IsEnabled()) << "there was nothing to refresh";
  begins = true;
  release(-150, -10);
  EXPECT_TRUE(refresh.IsWaitPullDownRefresh());
  page.Wait(0.5f);
  EXPECT_EQ(page.list->GetContentPosition().y, -120);
  refresh.ForceFinish();
  EXPECT_EQ(page.list->GetContentPosition().y, 0);
  EXPECT_TRUE(page.list->IsEnabled());

  const float end = page.list->GetContent().GetRect().height - 1920;
  release(end - 1001, 10);
  EXPECT_EQ(tails, 0);
  release(end - 1000, 10);
  release(end - 900, 10);
  EXPECT_EQ(tails, 1) << "the second came too early";
  page.Wait(1.1f);
  release(end - 900, 10);
  EXPECT_EQ(tails, 2);
}

TEST_F(GalleryItems, PiecesOfAJigsawAreGroupedIntoOneListItem)
{
  const auto group = DataHelper::GetJigsawPictureByPicName(NetDataHelper::GetNetPictureList(29)->at(0));
  const std::vector<std::string>& singles = *NetDataHelper::GetNetPictureList(0);
  const std::string piece = group->picList[1]->GetPicNameID(), other = group->picList[0]->GetPicNameID();
  const auto pack = [](std::initializer_list<std::string> pictures, bool onlyNotFinish) {
    std::vector<CustomSinglePicData> infos;
    for (const std::string& name : pictures)
      infos.emplace_back(name, PicTypeInUI::gallery);
    std::string packed;
    for (const PictureRowPtr& row :
         CustomUIData::PackupDatas({}, infos, onlyNotFinish, PicTypeInUI::gallery, {}, false))
      packed += row->singleInfos[0].picNameID + "x" + std::to_string(row->singleInfos.size()) + " ";
    return packed;
  };
  const std::string four = other + "x" + std::to_string(group->Count()) + " ";
  EXPECT_EQ(pack({singles[0], piece, singles[1], other}, false),
            singles[0] + "x1 " + four + singles[1] + "x1 ");
  Finish(singles[0]);
  Finish(piece);
  EXPECT_EQ(pack({singles[0], piece, singles[1]}, true), four + singles[1] + "x1 ");
}

TEST_F(GalleryItems, ABriefLoadingIndicatorDisappearsWithoutFading)
{
  // turns off random delays of worker threads, since the test checks exact seconds
  const SlowWorkers none(0, 0);
  SceneObject& object = *Templates::Make("ui/PictureLoading", page.list->GetObject());
  PicLoadingComp& loading = *object.Get<PicLoadingComp>();
  for (const auto& [shownFor, fades] : {std::pair(0.2f, false), {0.4f, true}}) {
    loading.ShowLoading(false);
    page.Wait(shownFor);
    bool isGone = false;
    loading.HideLoading(true, [&] { isGone = true; });
    EXPECT_EQ(isGone, !fades);
    page.Wait(0.55f);
    EXPECT_TRUE(isGone);
    EXPECT_FALSE(object.IsActive());
  }
}
