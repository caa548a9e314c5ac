#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <functional>

#include "ads/Panel_WatchAdUnlockPicTip_New.h"
#include "data/DataHelper.h"
#include "data/PlayerDataProxy.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Opening.h"
#include "gallery/NewGalleryWindow.h"
#include "net/NetAssetDataProxy.h"
#include "net/NetBackupPictureDataProxy.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "net/NetFeatureConfig.h"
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

// Returns whether the picture is in this list of the server and in no other one. Recommendations don't count
// as a list, because they contain nearly all pictures.
bool IsOnlyIn(Type list, const std::string& name)
{
  return std::ranges::all_of(std::array{Type::gallery, Type::daily, Type::feature, Type::selectSet},
                             [&](Type type) {
                               const PicDataPtr picture = DataHelper::GetPicDataWithType(name, type);
                               return (picture && !picture->GetIsLocal()) == (type == list);
                             });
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
  // Opens the screen that shows the list, scrolled to the picture. Returns null for lists without a screen
  // and for daily pictures, which are in a calendar.
  IPictureWindowAgent* OpenScreen(const List& list, const std::string& picture)
  {
    switch (list.view) {
      case PicViewType::Gallery:
        NewGalleryWindow::m_instance->MoveToPicItem(picture);
        return NewGalleryWindow::m_instance.Get();
      case PicViewType::Featured2:
        return ScreenOpeners::ShowFeatureTheme(
            {.id = FindOwner(NetDataHelper::GetAllFeatureConfigs(), &NetFeatureConfig::featureId, picture),
             .locationPic = picture});
      case PicViewType::PictureSet:
        return ScreenOpeners::ShowLastPictureSet(
            {.id = FindOwner(NetDataHelper::GetSelectSetConfigList(), &NetSelectSetConfig::id, picture),
             .locationPic = picture});
      default:
        return nullptr;
    }
  }
  template <class T>
  static std::string FindOwner(const std::vector<const T*>& owners, std::string T::*id,
                               const std::string& picture)
  {
    for (const T* const owner : owners) {
      if (std::ranges::count(owner->picList, picture) > 0)
        return owner->*id;
    }
    return {};
  }
  void TouchIn(const List& list, const std::string& picture)
  {
    if (IPictureWindowAgent* const screen = OpenScreen(list, picture)) {
      Pass(1);
      return TapThumbnail(*screen, picture);
    }
    AskFor(list, picture);
  }
  // Opens the picture with the same event that list screens raise on a touch.
  static void AskFor(const List& list, const std::string& picture)
  {
    UIBridge::onPictureItemClick.Raise(
        {.picName = picture, .extraData = std::make_shared<NormalPicClickExtraData>(list.view, list.type)});
  }
};

// Adds a locked picture to a collection and one to a set, and one that belongs to no list, as if the server
// had sent them.
void SendLockedPictures()
{
  const auto lock = [](auto& picture, const std::string& name) {
    picture.picName = name;
    picture.picUnlockType = "1";
  };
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

// Pictures from each list can be opened and finished, and are among the player's works after a restart.
TEST(PicturesOfAllLists, CanBePaintedAndStayAfterARestart)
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
      const auto own = std::ranges::find_if(list.pictures, [&](const std::string& name) {
        return IsOnlyIn(list.type, name) && !DataHelper::IsBuiltinPicData(name) &&
               !DataHelper::IsJigsawPic(name) &&
               DataHelper::GetPicUnlokData(DataHelper::GetGenericPicData(name));
      });
      ASSERT_NE(own, list.pictures.end()) << list.name;
      game.server->SetFile(NetAssetDataProxy::Get()->GetPicAssetConfig(*own)->npicUrl, file);
      game.TouchIn(list, *own);
      ASSERT_TRUE(game.IsPainting(*own)) << list.name;
      game.Pass(1);
      game.Finish();
      game.GoBack();
      game.Pass(2);
      // after a finished picture there can be a window with rewards, then the collection or set
      for (int windows = 0; windows < 2 && !game.IsShown("GameMainWindow"); ++windows) {
        game.GoBack();
        game.Pass(1);
      }
      EXPECT_TRUE(game.WaitFor("GameMainWindow")) << list.name;
      game.Pass(2);
      painted.push_back(*own);
    }
  }
  HttpClient::SetOffline(true);
  EveryList game({.dataFolder = folder.path});
  EXPECT_EQ(DataHelper::GetAllFinishPicCount(), 6);
  EXPECT_TRUE(game.app.Tap("GameMainWindow/item_Mine"));
  game.Pass(1);
  for (const std::string& name : painted) {
    ScreenOpeners::ShowWorks(PaintTagType::finished, name);
    game.TapThumbnail(*ScreenOpeners::GetWorksWindow(), name);
    EXPECT_TRUE(game.WaitFor("Panel_PaintDetail")) << name;
    game.Pass(1);
    game.GoBack();
    EXPECT_TRUE(game.WaitFor("GameMainWindow")) << name;
    game.Pass(1);
  }
}

TEST(PicturesOfAllLists, RequireAVideoIfLocked)
{
  for (List list : std::vector<List>{{"", PicViewType::Gallery, Type::gallery, {}},
                                     {"", PicViewType::Featured2, Type::feature, {"feature"}},
                                     {"", PicViewType::PictureSet, Type::selectSet, {"set"}},
                                     {"", PicViewType::Recommend, Type::recommend, {"named"}},
                                     {"", PicViewType::DeepLink, Type::baseType, {"named"}}}) {
    EveryList game;
    if (list.pictures.empty())
      list.pictures = {game.locked[0]};
    DataHelper::AddPropCount(-DataHelper::GetPropCount(PropType::VideoToken), PropType::VideoToken,
                             PropChangedReason::UnlockPic);
    SendLockedPictures();
    Panel_WatchAdUnlockPicTip_New::SetHasShowThisTipView();
    Videos videos;
    UIBridge::onReadyWatchVideoToEnterPic.Subscribe(&videos, &Videos::OnReady);
    if (list.view == PicViewType::Gallery)
      game.TouchIn(list, list.pictures[0]);
    else
      game.AskFor(list, list.pictures[0]);
    EXPECT_EQ(videos.asked, list.pictures);
  }
}
