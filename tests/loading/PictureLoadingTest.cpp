#include <gtest/gtest.h>

#include <map>

#include "app/DataSaver.h"
#include "data/DataHelper.h"
#include "data/PathDefine.h"
#include "data/PlayerDataProxy.h"
#include "engine/base/Random.h"
#include "engine/drawing/Resources.h"
#include "engine/drawing/Texture.h"
#include "engine/files/Files.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/SlowWorkers.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/TextureImage.h"
#include "framework/events/Data.h"
#include "loading/DataCacheManager.h"
#include "loading/DataManager.h"
#include "loading/GameAssetBackgroundLoader.h"
#include "loading/MD5ConfigDataProxy.h"
#include "net/NetAssetDataProxy.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "net/ServerFiles.h"
#include "net/ServerRecords.h"
#include "paint/TextureLoadAgent.h"
#include "sample/SampleServer.h"
#include "tests/loading/ServedGame.h"

using namespace vessa;
using LoadOutcome = LoadResultType;
using PictureFrom = ImageDataLoadType;

namespace {

// A game with a sample server, which has loaded the first pages of the picture catalogue.
struct LoadingGame : Tracked {
  explicit LoadingGame(std::shared_ptr<SampleServer> behind = MakeServer(), const std::string& folder = {})
      : server(std::move(behind)), app({.dataFolder = folder})
  {
    StartServedGame(app, server);
    using namespace NetConfigDataLoadHelper;
    for (const auto load : {&LoadGalleryPictureListByPullDown, &LoadGalleryPictureListByScrollUp}) {
      bool isLoaded = false;
      load(this, 0, "", [&](auto, auto) { isLoaded = true; });
      EXPECT_TRUE(app.StepUntil([&] { return isLoaded; }));
    }
    for (const std::string& name : *NetDataHelper::GetNetPictureList(0)) {
      const auto picture = NetDataHelper::GetGenericPicData(name);
      // Skips special pictures, whose files end with the art's own colours: a truncated file would still be
      // valid. Skips animated ones, since they have more files.
      if (!picture->GetIsLocal() && !picture->IsSpecialPic() && !picture->GetIsAPPic())
        names.push_back(name);
    }
  }

  struct Answer {
    std::optional<LoadOutcome> result;
    HeldImageData data;
    HeldTexture texture;
  };
  std::shared_ptr<Answer> Ask(const std::string& name, PictureFrom type)
  {
    const auto answer = std::make_shared<Answer>();
    DataManager::LoadImageData(this, name, LoadPriority::Immediate, type,
                               [answer](auto data, LoadOutcome result) {
                                 EXPECT_FALSE(answer->result) << "one answer";
                                 *answer = {result, data};
                               });
    return answer;
  }
  std::shared_ptr<Answer> Ask(const PictureRequest& request)
  {
    const auto answer = std::make_shared<Answer>();
    DataManager::LoadPicture(this, request, [answer](auto texture, LoadOutcome result) {
      EXPECT_FALSE(answer->result) << "one answer";
      *answer = {result, {}, texture};
    });
    return answer;
  }
  LoadOutcome Wait(const std::shared_ptr<Answer>& answer)
  {
    EXPECT_TRUE(app.StepUntil([&] { return answer->result.has_value(); }, 100));
    Files::WaitForAll();
    app.Step(0.1f);  // lets the game register the files that were written
    return answer->result.value_or(LoadOutcome::Failed);
  }
  // Returns the number of downloaded files since the last call.
  int CountDownloads()
  {
    int count = 0;
    for (const SampleRequest& request : server->TakeLog())
      count += request.verb == "GET" && request.path.find('.') != std::string::npos;
    return count;
  }

  static std::shared_ptr<SampleServer> MakeServer()
  {
    return std::make_shared<SampleServer>(SampleContent::Load(&SampleContent::ReadShipped).value());
  }

  const std::shared_ptr<SampleServer> server;
  Application app;
  std::vector<std::string> names;  // names of pictures that aren't shipped with the game
};

struct PictureLoadingTest : testing::Test, LoadingGame {};

// Announces other files for the picture, as if it had changed on the server.
void ChangeOnServer(const std::string& name)
{
  TempData_BasePicture record;
  record.picName = name;
  const auto assets = NetAssetDataProxy::Get()->GetPicAssetConfig(name);
  record.picNpic = {"another", assets->npicUrl};
  record.picThumbnail = {"another", assets->GetThumbnailUrl(PicAspectType::Normal)};
  onServerFiles.Raise({.pictures = {&record}});
}

void CutFile(const std::string& path)
{
  const std::string bytes = Files::Read(path);
  Files::Save(path, bytes.substr(0, bytes.size() / 2));
}

}  // namespace

TEST_F(PictureLoadingTest, FindsPicturesInMemoryOnDiskOrOnTheServer)
{
  enum class State { BuiltIn, Cached, Stored, Outdated, Missing, CutShort };
  const std::pair<State, const char*> states[] = {
      {State::BuiltIn, "built in"},  {State::Cached, "cached"},   {State::Stored, "stored"},
      {State::Outdated, "outdated"}, {State::Missing, "missing"}, {State::CutShort, "cut short"}};
  // One letter for each load type: D for downloaded, h for found on the device, f for failed.
  const std::map<State, std::string> expected = {{State::BuiltIn, "hhhh"}, {State::Cached, "hDhh"},
                                                 {State::Stored, "hDhh"},  {State::Outdated, "DDhh"},
                                                 {State::Missing, "DDDf"}, {State::CutShort, "DDDf"}};
  std::size_t next = 0;
  for (const auto& [state, title] : states) {
    std::string found;
    for (const PictureFrom type : {PictureFrom::CheckUpdate, PictureFrom::NeedUpdate,
                                   PictureFrom::NoNeedUpdate, PictureFrom::LocalOnly}) {
      const std::string name = state == State::BuiltIn ? "cottage" : names.at(next++);
      const std::string path = PathDefine::GetDownloadedImageDataPath(name);
      auto before =
          state == State::Missing || state == State::BuiltIn ? nullptr : Ask(name, PictureFrom::CheckUpdate);
      if (before) {
        ASSERT_EQ(Wait(before), LoadOutcome::Success) << name;
      }
      if (state != State::Cached) {
        before = nullptr;
        app.Step(3);  // removes the picture from the cache
      }
      if (state == State::Outdated)
        ChangeOnServer(name);
      if (state == State::CutShort)
        CutFile(path);
      CountDownloads();
      const auto answer = Ask(name, type);
      const LoadOutcome result = Wait(answer);
      EXPECT_EQ(result == LoadOutcome::Success, answer->data != nullptr);
      found += CountDownloads() > 0 ? 'D' : result == LoadOutcome::Success ? 'h' : 'f';
    }
    EXPECT_EQ(found, expected.at(state)) << title;
  }
}

TEST_F(PictureLoadingTest, UsesAnOlderCopyIfTheServerFails)
{
  const std::string name = names[0];
  ASSERT_EQ(Wait(Ask(name, PictureFrom::CheckUpdate)), LoadOutcome::Success);
  ASSERT_EQ(Wait(Ask({.picNameID = name})), LoadOutcome::Success);
  app.Step(3);  // removes the picture and its thumbnail from the cache
  ChangeOnServer(name);
  server->AddFault({.path = name, .refuses = true});
  EXPECT_EQ(Wait(Ask(name, PictureFrom::CheckUpdate)), LoadOutcome::Success);
  EXPECT_EQ(Wait(Ask({.picNameID = name})), LoadOutcome::Success);
  Files::Delete(PathDefine::GetDownloadedImageDataPath(name));
  app.Step(3);
  EXPECT_NE(Wait(Ask(name, PictureFrom::CheckUpdate)), LoadOutcome::Success);
  server->ClearFaults();
  CountDownloads();
  EXPECT_EQ(Wait(Ask(name, PictureFrom::CheckUpdate)), LoadOutcome::Success);
  EXPECT_EQ(Wait(Ask({.picNameID = name})), LoadOutcome::Success);
  EXPECT_EQ(CountDownloads(), 2) << "the newer ones come as soon as they can";
}

TEST_F(PictureLoadingTest, TwoCallersShareOneDownload)
{
  CountDownloads();
  const auto first = Ask(names[0], PictureFrom::CheckUpdate),
             second = Ask(names[0], PictureFrom::CheckUpdate);
  EXPECT_EQ(Wait(first), LoadOutcome::Success);
  EXPECT_EQ(Wait(second), LoadOutcome::Success);
  EXPECT_EQ(first->data->imageData, second->data->imageData);
  EXPECT_EQ(CountDownloads(), 1);
}

TEST_F(PictureLoadingTest, DamagedDownloadsAreNotStored)
{
  const std::string path = PathDefine::GetDownloadedImageDataPath(names[0]);
  server->AddFault({.path = ".npic", .cutAfter = 1000});
  EXPECT_NE(Wait(Ask(names[0], PictureFrom::CheckUpdate)), LoadOutcome::Success);
  EXPECT_FALSE(Files::Exists(path));
  server->ClearFaults();
  server->AddFault({.path = ".npic", .body = "something else"});
  EXPECT_EQ(Wait(Ask(names[0], PictureFrom::CheckUpdate)), LoadOutcome::Failed_Damaged);
  EXPECT_FALSE(Files::Exists(path));
  server->ClearFaults();
  EXPECT_EQ(Wait(Ask(names[0], PictureFrom::CheckUpdate)), LoadOutcome::Success);
  EXPECT_TRUE(Files::Exists(path));
}

TEST_F(PictureLoadingTest, CancelledDownloadCallsItsCallback)
{
  server->AddFault({.path = ".npic", .delay = std::numeric_limits<double>::infinity()});
  const auto answer = Ask(names[0], PictureFrom::CheckUpdate);
  app.Step(0.2f);
  DataManager::AbortImageDataLoading(names[0], true);
  EXPECT_EQ(Wait(answer), LoadOutcome::Failed_NetLoadingAbort);
}

TEST_F(PictureLoadingTest, ThumbnailsAreDownloadedAgainIfDamagedOrOutdated)
{
  const std::string name = names[0], path = "PicTex/" + name + ".png";
  const auto load = [&](PicTextureType type) {
    CountDownloads();
    app.Step(3);  // removes earlier textures from the cache
    return Wait(Ask({.picNameID = name, .type = type}));
  };
  EXPECT_EQ(load(PicTextureType::NoPaint_Low), LoadOutcome::Success);
  EXPECT_EQ(CountDownloads(), 1);
  EXPECT_EQ(load(PicTextureType::NoPaint_Low), LoadOutcome::Success);
  EXPECT_EQ(CountDownloads(), 0);
  CutFile(path);
  EXPECT_EQ(load(PicTextureType::NoPaint_Low), LoadOutcome::Success);
  EXPECT_EQ(CountDownloads(), 1);
  ChangeOnServer(name);
  EXPECT_EQ(load(PicTextureType::NoPaint_Low), LoadOutcome::Success);
  EXPECT_EQ(CountDownloads(), 1);
  // the picture hasn't been painted, so it has no painted thumbnail
  EXPECT_EQ(load(PicTextureType::Paint_Low), LoadOutcome::Failed);
  EXPECT_EQ(CountDownloads(), 0);
}

TEST_F(PictureLoadingTest, MissingBuiltInThumbnailsAreMadeFromTheirPicture)
{
  const std::string path = PathDefine::GetBuiltinThumbnailPath("cottage");
  Files::Delete(path);
  EXPECT_EQ(Wait(Ask({.picNameID = "cottage"})), LoadOutcome::Success);
  EXPECT_TRUE(Files::Exists(path));
}

TEST_F(PictureLoadingTest, LineArtIsAvailableInTwoSizes)
{
  const auto middle = Ask({.picNameID = "cottage", .type = PicTextureType::NoPaint_Middle});
  const auto high = Ask({.picNameID = "cottage", .type = PicTextureType::NoPaint_High});
  ASSERT_EQ(Wait(middle), LoadOutcome::Success);
  ASSERT_EQ(Wait(high), LoadOutcome::Success);
  EXPECT_EQ(middle->texture->texture->GetWidth(), 1024);
  EXPECT_GT(high->texture->texture->GetWidth(), 1024);
}

TEST_F(PictureLoadingTest, RejectsPictureNamesThatContainPaths)
{
  for (const std::string name : {"../x", "a/b", "a\\b", ".", "", "\x01", "../../user"}) {
    for (const auto type : {PicTextureType::NoPaint_Low, PicTextureType::Paint_Low,
                            PicTextureType::NoPaint_High, PicTextureType::NetImageIcon})
      EXPECT_EQ(Wait(Ask({.picNameID = name, .type = type, .recoverFromNetIfNotExist = true})),
                LoadOutcome::Failed);
    EXPECT_EQ(Wait(Ask(name, PictureFrom::NeedUpdate)), LoadOutcome::Failed);
  }
}

TEST_F(PictureLoadingTest, ImageElementShowsOnlyTheLastRequestedPicture)
{
  TextureImage& element = Scenes::Current().AddChild("element").Add<TextureImage>();
  std::string shown;
  const auto load = [&](const std::string& name) {
    CacheExtension::LoadPictureSmart(&element, {.picNameID = name},
                                     [&, name](auto texture, const auto& info) {
                                       EXPECT_EQ(info.picTexType, PicTextureType::NoPaint_Low);
                                       CacheExtension::SetTexture(&element, texture);
                                       shown += name + " ";
                                     });
  };
  for (const char* name : {"cottage", "cat", "cottage", "owl", "owl"})
    load(name);
  EXPECT_TRUE(app.StepUntil([&] { return !shown.empty(); }));
  const TextureKey owl{"owl"};
  app.Step(5);
  DataCacheHelper::ClearPicCache("cat");
  DataCacheHelper::ClearPicCache("owl", {PicTextureType::Paint_Low});
  EXPECT_TRUE(DataCacheManager::Instance()->GetTextureCache(owl)) << "it is shown";
  load("cat");
  DataCacheHelper::ClearPicCache_OnStartPaint();
  StepFor(app, 0.5f);
  EXPECT_EQ(shown, "owl ");
  EXPECT_FALSE(element.GetTexture());
  EXPECT_FALSE(DataCacheManager::Instance()->GetTextureCache(owl));
}

// Two pages show the same picture, and one of them is swiped away during the download.
TEST_F(PictureLoadingTest, ThumbnailArrivesAfterAnotherElementAbortsItsDownload)
{
  const std::string finished = names[1];
  PlayerDataProxy::Get()->SaveFinishedPicBySync(finished, "");
  server->AddFault({.path = ".png", .delay = 0.5});
  for (const std::string& name : {names[0], finished}) {
    TextureImage* elements[2];
    for (TextureImage*& element : elements) {
      element = &Scenes::Current().AddChild("element").Add<TextureImage>();
      CacheExtension::LoadPictureSmart(
          element, {.picNameID = name, .recoverFromNetIfNotExist = true},
          [element](auto texture, const auto&) { CacheExtension::SetTexture(element, texture); });
    }
    StepFor(app, 0.2f);
    CacheExtension::SetTexture(elements[0], nullptr);
    StepFor(app, 1);
    EXPECT_TRUE(elements[1]->GetTexture()) << name;
    EXPECT_EQ(elements[1]->GetObject().Get<TextureLoadAgent>()->GetRequest().type,
              name == finished ? PicTextureType::Paint_Low : PicTextureType::NoPaint_Low);
  }
}

TEST_F(PictureLoadingTest, DeletedPaintingIsNotBroughtBackByALateDownload)
{
  const std::string name = names[1];
  PlayerDataProxy::Get()->SaveFinishedPicBySync(name, "");
  server->AddFault({.path = "painted", .delay = 0.5});
  TextureImage& element = Scenes::Current().AddChild("element").Add<TextureImage>();
  auto shown = PicTextureType::NetImageIcon;
  CacheExtension::LoadPictureSmart(&element, {.picNameID = name, .recoverFromNetIfNotExist = true},
                                   [&](auto, const auto& info) { shown = info.picTexType; });
  StepFor(app, 0.2f);
  DataHelper::DeletePicSaveData(name, true);
  StepFor(app, 1);
  EXPECT_EQ(shown, PicTextureType::NoPaint_Low);
  EXPECT_FALSE(DataHelper::IsPictureFileLocalExist(name, PicTextureType::Paint_Low, PicAspectType::Normal));
}

TEST_F(PictureLoadingTest, RestoredPictureIsUpdatedWhereverItIsShown)
{
  const auto paint = [](std::uint8_t red) {
    for (const auto& [type, size] :
         {std::pair{PicTextureType::Paint_Low, 4}, {PicTextureType::Paint_High, 8}}) {
      Pixels pixels(size, size);
      std::ranges::fill_n(reinterpret_cast<Color32*>(pixels.bytes.data()), size * size, Color32(red, 0, 0));
      Files::Save(PathDefine::GetPicTexturePath("cottage", type, PicAspectType::Normal), EncodePng(pixels));
    }
  };
  paint(100);
  std::vector<TextureImage*> elements;
  for (const auto type : {PicTextureType::Paint_Low, PicTextureType::Paint_High, PicTextureType::NoPaint_Low,
                          PicTextureType::NoPaint_High}) {
    TextureImage* const element = &Scenes::Current().AddChild("element").Add<TextureImage>();
    CacheExtension::LoadPicture(
        element, {.picNameID = "cottage", .type = type},
        [element](auto texture, const auto&) { CacheExtension::SetTexture(element, texture); });
    ASSERT_TRUE(app.StepUntil([&] { return element->GetTexture() != nullptr; }));
    elements.push_back(element);
  }
  paint(200);  // the cache still contains the old images, as if they had been read just before
  GameResponse::Data::onPicDataRecovered.Raise({.picNameID = "cottage"});
  StepFor(app, 0.5f);
  std::vector<std::pair<int, int>> shown;
  for (const TextureImage* const element : elements)
    shown.emplace_back(element->GetTexture()->GetWidth(), element->GetTexture()->GetPixels()->At(0, 0)[0]);
  EXPECT_EQ(shown, (std::vector<std::pair<int, int>>{{4, 200}, {8, 200}, {4, 200}, {8, 200}}));
}

TEST(PictureUpdates, NextRunDownloadsOnlyChangedPictures)
{
  const auto server = LoadingGame::MakeServer();
  const LastingFolder folder;
  std::string changedFile;
  const auto loadAll = [&] {
    LoadingGame game(server, folder.path);
    game.CountDownloads();
    std::vector<std::shared_ptr<LoadingGame::Answer>> answers;
    for (int i = 0; i < 40; ++i)
      answers.push_back(game.Ask({.picNameID = game.names.at(i)}));
    for (const auto& answer : answers)
      EXPECT_EQ(game.Wait(answer), LoadOutcome::Success);
    EXPECT_EQ(game.Wait(game.Ask(game.names[0], PictureFrom::CheckUpdate)), LoadOutcome::Success);
    EXPECT_EQ(game.Wait(game.Ask(game.names[1], PictureFrom::CheckUpdate)), LoadOutcome::Success);
    DataSaver::Instance()->SaveData();
    changedFile = NetAssetDataProxy::Get()->GetPicAssetConfig(game.names[0])->npicUrl;
    return game.CountDownloads();
  };
  EXPECT_EQ(loadAll(), 42);
  EXPECT_EQ(loadAll(), 0);
  server->SetFile(changedFile, Resources::ReadBytes("ImageDatas/cat.npic").value());
  EXPECT_EQ(loadAll(), 1);
}

TEST_F(PictureLoadingTest, FastScrolledListShowsTheRightPictures)
{
  constexpr int pictures = 500, cells = 20, requests = 10'000;
  const auto nameOf = [](int picture) { return "work" + std::to_string(picture); };
  // The colour of each picture encodes its number. Some files are missing or damaged.
  for (int i = 0; i < pictures; ++i) {
    Pixels pixels(2, 2);
    std::ranges::fill_n(reinterpret_cast<Color32*>(pixels.bytes.data()), 4,
                        Color32(std::uint8_t(i), std::uint8_t(i / 256), 0));
    const std::string png = EncodePng(pixels);
    if (i % 7 != 0)
      Files::Save("PicTex/" + nameOf(i) + "_PL.png", i % 11 == 0 ? png.substr(0, 20) : png);
  }
  SceneObject& list = Scenes::Current().AddChild("list");
  std::vector<TextureImage*> elements;
  for (int i = 0; i < cells; ++i)
    elements.push_back(&list.AddChild("cell").Add<TextureImage>());
  std::vector<int> wanted(cells, -1), answers(requests);
  SlowWorkers slow(1, 0.001f);
  for (int i = 0; i < requests; ++i) {
    const int cell = Random::Range(0, cells), picture = Random::Range(0, pictures);
    wanted[cell] = picture;
    CacheExtension::SetTexture(elements[cell], nullptr);
    CacheExtension::LoadPicture(elements[cell],
                                {.picNameID = nameOf(picture), .type = PicTextureType::Paint_Low},
                                [&, i, cell](std::shared_ptr<Texture> texture, const auto&) {
                                  ++answers[i];
                                  CacheExtension::SetTexture(elements[cell], texture);
                                });
    if (i % 20 == 0)
      app.Step();
  }
  for (int i = 0; i < 300; ++i)
    app.Step();
  for (int cell = 0; cell < cells; ++cell) {
    const bool exists = wanted[cell] % 7 != 0 && wanted[cell] % 11 != 0;
    const auto texture = elements[cell]->GetTexture();
    ASSERT_EQ(texture != nullptr, exists) << wanted[cell];
    if (!exists)
      continue;
    const std::uint8_t* const pixel = texture->GetPixels()->At(0, 0);
    EXPECT_EQ(pixel[0] + pixel[1] * 256, wanted[cell]);
  }
  EXPECT_LE(std::ranges::max(answers), 1);
  list.Destroy();
  for (int i = 0; i < 10; ++i)
    app.Step(1);
  EXPECT_EQ(Texture::GetFigures().living, 0);
}

TEST_F(PictureLoadingTest, PreloadedThumbnailsAreDownloadedOnlyOnce)
{
  const auto isHere = [](const std::string& name) {
    return DataHelper::IsPictureFileLocalExist(name, PicTextureType::NoPaint_Low, PicAspectType::Normal);
  };
  const auto wait = [&](const std::string& name) { return app.StepUntil([&] { return isHere(name); }, 30); };
  // wallpapers have two thumbnails, which would change the count
  std::erase_if(names, &DataHelper::IsWallpaperPic);
  server->TakeLog();
  GameAssetBackgroundLoader& loader = *GameAssetBackgroundLoader::Instance();
  for (const std::string& name : {names[1], names[2], names[1]})
    loader.LoadImageIcon(name);
  loader.LoadImageIcon("cottage");
  ASSERT_TRUE(wait(names[2]));
  EXPECT_TRUE(isHere(names[1]));
  EXPECT_EQ(CountDownloads(), 2);

  // A thumbnail that a screen requests during the background download uses the same download.
  server->AddFault({.path = names[3] + ".png", .delay = 1});
  loader.LoadImageIcon(names[3]);
  app.Step(0.1f);
  EXPECT_EQ(Wait(Ask({.picNameID = names[3]})), LoadOutcome::Success);
  EXPECT_TRUE(isHere(names[3]));
  EXPECT_EQ(CountDownloads(), 1);
}
