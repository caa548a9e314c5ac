#include <gtest/gtest.h>

#include <algorithm>
#include <functional>

#include "data/DataHelper.h"
#include "data/PlayerDataProxy.h"
#include "engine/HttpClient.h"
#include "engine/kit/LastingFolder.h"
#include "framework/ScreenOpeners.h"
#include "gallery/GalleryClassRows.h"
#include "net/NetAssetDataProxy.h"
#include "net/NetBackupPictureDataProxy.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "net/NetSelectSetConfig.h"
#include "net/ServerRecords.h"
#include "tests/app/WholeGame.h"
#include "tools/pictures/TestPicture.h"

using namespace vessa;
using Type = DataHelper::PicTypeInUI;
using Names = std::vector<std::string>;

namespace {

struct List {
  std::string name;
  PicViewType view;
  Type type;
  Names pictures;
};

// How many of the lists know a picture.
int CountLists(const std::string& name)
{
  int count = 0;
  for (const Type type : {Type::gallery, Type::daily, Type::feature, Type::selectSet, Type::recommend}) {
    const PicDataPtr picture = DataHelper::GetPicDataWithType(name, type);
    count += picture && !picture->GetIsLocal();
  }
  return count;
}

std::string FindUnknown()
{
  const SampleContent content = SampleContent::Load(&SampleContent::ReadShipped).value();
  const auto found = std::ranges::find_if(content.pictures, [](const SamplePicture& picture) {
    return !DataHelper::GetGenericPicData(picture.name) && picture.className == "Animal" &&
           picture.record["picUnlockType"].GetText().empty();
  });
  return found == content.pictures.end() ? "" : found->name;
}

struct EveryList : WholeGame {
  using WholeGame::WholeGame;

  void WaitForAnswer(const std::function<void(NetConfigDataLoadHelper::Answer)>& load)
  {
    bool isAnswered = false;
    load([&](NetLoadResponseType) { isAnswered = true; });
    EXPECT_TRUE(app.StepUntil([&] { return isAnswered; }));
  }
  std::vector<List> LoadLists()
  {
    WaitForAnswer([&](auto done) { NetConfigDataLoadHelper::LoadDailyPictureListByPullDown(this, done); });
    WaitForAnswer([&](auto done) {
      NetBackupPictureDataProxy::Get()->RequestRecommendPicture(open[0], RecommendDataType::ai, done);
    });
    const RecommendData recommended = *NetDataHelper::GetRecommendPictureList(open[0], RecommendDataType::ai);
    Names features, sets;
    for (const auto* const feature : NetDataHelper::GetAllFeatureConfigs())
      features.insert(features.end(), feature->picList.begin(), feature->picList.end());
    for (const auto* const set : NetDataHelper::GetSelectSetConfigList())
      sets.insert(sets.end(), set->picList.begin(), set->picList.end());
    return {{"gallery", PicViewType::Gallery, Type::gallery, open},
            {"days", PicViewType::Daily, Type::daily, *NetDataHelper::GetDailyPictureDataList()},
            {"collections", PicViewType::Featured2, Type::feature, features},
            {"sets", PicViewType::PictureSet, Type::selectSet, sets},
            {"recommendations", PicViewType::Recommend, Type::recommend, recommended.picList}};
  }
  void TouchIn(const List& list, const std::string& picture)
  {
    UIBridge::onPictureItemClick.Raise(
        {.picName = picture, .extraData = std::make_shared<NormalPicClickExtraData>(list.view, list.type)});
  }
};

// One through each list.
void SendLockedPictures()
{
  const auto lock = [](auto& picture, const std::string& name) {
    picture.picName = name;
    picture.picUnlockType = "1";
  };
  FinishLoadNetPictureDataListArgs gallery;
  lock(gallery.picList.emplace_back(), "gallery");
  NetDataHelper::AddPreloadPicture(gallery.picList);
  const auto feature =
      std::make_shared<TempData_FeatureConfig>(TempData_FeatureConfig{.featureId = "locked"});
  lock(feature->pics.emplace_back(), "feature");
  GameResponse::NetLoad::onFinishLoadTargetFeatureConfig.Raise({feature});
  const auto set = std::make_shared<TempData_SelectSetConfig>(TempData_SelectSetConfig{.id = "locked"});
  lock(set->pics.emplace_back(), "set");
  GameResponse::NetLoad::onFinishLoadTargetSelectSetConfig.Raise({set});
  FinishLoadPictureConfigArgs named{MultiPicFromType::GotoPic};
  lock(named.picList.emplace_back(), "named");
  GameResponse::NetLoad::onFinishLoadPictureConfig.Raise(named);
}

struct Videos : Tracked {
  void OnReady(const ReadyWatchVideoToEnterPicArgs& args) { asked.push_back(args.picName); }
  Names asked;
};

}  // namespace

// Nobody can tell from which list a picture came: it opens, takes paint and stands among the works.
TEST(EveryListTest, PicturesFromAnywhereCanBePaintedAndStay)
{
  const LastingFolder folder;
  Names painted;
  {
    EveryList game({.dataFolder = folder.path});
    auto lists = game.LoadLists();
    const std::string named = FindUnknown();
    game.WaitForAnswer([&](auto done) {
      NetConfigDataLoadHelper::LoadMultiPicture(
          &game, {named}, MultiPicFromType::GotoPic,
          [done](NetLoadResponseType result, const auto*) { done(result); });
    });
    lists.push_back({"asked for by name", PicViewType::DeepLink, Type::baseType, {named}});
    const std::string file = pictures::MakeTestPicture({.rooms = 6, .colours = 2}).file;
    for (const List& list : lists) {
      const auto own = std::ranges::find_if(list.pictures, [](const std::string& name) {
        return CountLists(name) == 1 && !DataHelper::IsBuiltinPicData(name) &&
               DataHelper::GetPicUnlokData(DataHelper::GetGenericPicData(name));
      });
      ASSERT_NE(own, list.pictures.end()) << list.name;
      game.server->SetFile(NetAssetDataProxy::Get()->GetPicAssetConfig(*own)->npicUrl, file);
      game.TouchIn(list, *own);
      ASSERT_TRUE(game.IsPainting(*own)) << list.name;
      game.Pass(1);
      game.Finish();
      game.GoBack();
      EXPECT_TRUE(game.WaitFor("GameMainWindow")) << list.name;
      game.Pass(2);
      painted.push_back(*own);
    }
  }
  HttpClient::SetOffline(true);
  EveryList game({.dataFolder = folder.path});
  EXPECT_EQ(DataHelper::GetAllFinishPicCount(), 6);
  for (const std::string& name : painted) {
    EXPECT_TRUE(DataHelper::IsPictureHasFinished(name)) << name;
    game.Touch(name, PicViewType::MyPaint);
    EXPECT_TRUE(game.WaitFor("Panel_PaintDetail")) << name;
    game.Pass(1);
    game.GoBack();
    EXPECT_TRUE(game.WaitFor("GameMainWindow")) << name;
    game.Pass(1);
  }
}

TEST(EveryListTest, ALockedPictureAsksForItsVideoFromEachList)
{
  for (const List& list : std::vector<List>{{"", PicViewType::Gallery, Type::gallery, {"gallery"}},
                                            {"", PicViewType::Featured2, Type::feature, {"feature"}},
                                            {"", PicViewType::PictureSet, Type::selectSet, {"set"}},
                                            {"", PicViewType::Recommend, Type::recommend, {"named"}},
                                            {"", PicViewType::DeepLink, Type::baseType, {"named"}}}) {
    EveryList game;
    DataHelper::AddPropCount(-DataHelper::GetPropCount(PropType::VideoToken), PropType::VideoToken,
                             PropChangedReason::UnlockPic);
    SendLockedPictures();
    Videos videos;
    UIBridge::onReadyWatchVideoToEnterPic.Subscribe(&videos, &Videos::OnReady);
    game.TouchIn(list, list.pictures[0]);
    EXPECT_EQ(videos.asked, list.pictures);
  }
}

// The clock moves on by a day, again and again.
TEST(HotChoice, StandsInTheGalleryEachMorning)
{
  WholeGame game;
  const auto ask = [] {
    GameResponse::NetLoad::onFinishLoadGroupConfig.Raise({.globalConfig = {{"test_pic_recommend", "on"}}});
  };
  PlayerDataProxy::Get()->SaveFinishedPicBySync(game.open[0], "");
  Names last;
  for (int day = 0; day < 10; ++day) {
    ask();
    game.Pass(2);
    const Names* const choice = NetDataHelper::GetGalleryRecomPicList();
    ASSERT_TRUE(choice) << day;
    EXPECT_GE(choice->size(), 2u);
    GalleryClassRows all({0, "All"}, ScreenOpeners::GetGalleryWindow());
    for (const std::string& name : *choice) {
      EXPECT_FALSE(DataHelper::IsPictureHasPainted(name) || DataHelper::IsDisLikePicture(name)) << name;
      EXPECT_TRUE(std::ranges::any_of(
          all.Update(),
          [&](const auto& row) { return ScrollViewCustomItemData::In(row->GetData())->ContainsPic(name); }))
          << name << " on day " << day;
    }
    last = *choice;
    ask();
    game.Pass(2);
    EXPECT_EQ(*NetDataHelper::GetGalleryRecomPicList(), last) << "the same all day";
    if (day % 4 == 0)
      DataHelper::AddDislikePicture({last.front()});
    if (day % 2 == 1)
      PlayerDataProxy::Get()->SaveFinishedPicBySync(last.back(), "");
    game.app.Step(86400);
    game.Pass(3);
  }
}

TEST(ForYou, FollowsWhatThePlayerDoes)
{
  WholeGame game;
  const auto load = [&] {
    bool isLoaded = false;
    NetConfigDataLoadHelper::LoadGalleryPictureListByPullDown(
        &game, 1000, "For you", [&](NetLoadResponseType, int) { isLoaded = true; });
    EXPECT_TRUE(game.app.StepUntil([&] { return isLoaded; }));
  };
  for (const char* const name : {"mandala-1", "mandala-2", "mandala-3"})
    DataHelper::RecordFavouritePic(name);
  DataHelper::AddDislikePicture({"parrot"});
  DataHelper::RecordRecentPicDatas(RecentPicDataType::recentFinish, "goldfish");
  load();
  const Names& names = *NetDataHelper::GetNetPictureList(1000);
  ASSERT_GT(names.size(), 10u);
  for (std::size_t i = 0; i < names.size(); ++i) {
    const std::string picClass = DataHelper::GetGenericPicData(names[i])->GetClassName();
    EXPECT_TRUE(i > 9 || picClass == "Mandalas") << names[i];
    EXPECT_TRUE(picClass != "Bird" && picClass != "Marine") << names[i];
  }
}
