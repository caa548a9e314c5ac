/*
 * Runs the bundle loader against a sample server and checks where a bundle comes from, who
 * receives it and when it leaves memory. Serve puts files on the server and announces their
 * hashes, Ask starts a request whose callback fills a shared answer, and Wait steps the game until
 * that has happened. The version text inside a bundle tells old files from new ones, and the
 * server's log tells downloads from local finds. A held answer keeps its bundle in memory, so
 * tests drop their answers and step a few seconds to empty the cache.
 */
#include <gtest/gtest.h>

#include <utility>

#include "data/PathDefine.h"
#include "engine/base/Codec.h"
#include "engine/files/Files.h"
#include "engine/kit/StepFor.h"
#include "loading/AssetbundleCache.h"
#include "loading/GameAssetBackgroundLoader.h"
#include "loading/ImageData.h"
#include "net/ServerFiles.h"
#include "net/ServerRecords.h"
#include "tests/loading/ServedGame.h"

using namespace vessa;
using From = AssetbundleLoadType;
using Result = LoadResultType;

namespace {

// Tests the bundles of animated pictures. On the server, each picture has one with its scene and two with
// frames.
struct BundleLoadingTest : testing::Test, Tracked {
  BundleLoadingTest() { StartServedGame(app, server); }

  // Announces new bundles for the picture, as if the server's files had changed.
  void Serve(const std::string& picture, const std::string& version)
  {
    TempData_BasePicture record;
    record.picType = int(PictureSelfType::Animate);
    record.picName = picture;
    for (const auto& [type, info] : {std::pair(AssetbundleType::APScene, &record.picAb),
                                     {AssetbundleType::FAData_Line, &record.picFaLine},
                                     {AssetbundleType::FAData_Color, &record.picFaColor}}) {
      const std::string name = PathDefine::GetAssetbundleFileName(type, picture);
      // The version is part of the packed bytes, so serving a picture again with another version
      // changes the hash while the file name stays the same. That is how a stored bundle becomes
      // outdated.
      std::string bytes = Zip::Pack({{"name", name}, {"version", version}});
      // Only scene bundles are encoded, and this must come before the hash is taken, because the
      // hash describes the bytes as the server sends them.
      if (type == AssetbundleType::APScene)
        bytes = AssetbundleDataParser::EncodeBundleBytes(bytes);
      server->SetFile("bundles/" + name, bytes);
      *info = {Md5::Hex(bytes), "bundles/" + name};
    }
    onServerFiles.Raise({.pictures = {&record}, .hasBundles = true});
  }

  // Result stays empty until the callback runs, which tells a request without an answer from a
  // failed one. While held is set, the bundle counts as used and stays in memory.
  struct Answer {
    std::optional<Result> result;
    HeldAssetbundle held;
    std::string version;
  };
  // The callback shares ownership of the answer, so it can still write to it after the test has
  // dropped its own pointer. The request belongs to the fixture unless another owner is given;
  // destroying the owner cancels the request without an answer.
  std::shared_ptr<Answer> Ask(AssetbundleType type, const std::string& picture, From from,
                              const Tracked* owner = nullptr)
  {
    const auto answer = std::make_shared<Answer>();
    DataManager::LoadAssetbundle(owner ? owner : this, type, picture, LoadPriority::Normal, from,
                                 [answer](HeldAssetbundle bundle, Result result) {
                                   EXPECT_FALSE(answer->result) << "one answer";
                                   // The version has to be read before the bundle is moved into
                                   // the answer, since the moved pointer no longer leads to it.
                                   const std::string version =
                                       bundle ? bundle->bundle->ReadBytes("version").value_or("") : "";
                                   *answer = {result, std::move(bundle), version};
                                 });
    return answer;
  }
  Result Wait(const std::shared_ptr<Answer>& answer)
  {
    EXPECT_TRUE(app.StepUntil([&] { return answer->result.has_value(); }, 100));
    // The answer can arrive before the file is written. Tests that cut the stored file or look for
    // it on disk need the write to be finished.
    Files::WaitForAll();
    app.Step();  // lets the game register the files that were written
    return answer->result.value_or(Result::Failed);
  }
  // Returns the number of downloads since the last call.
  int CountDownloads()
  {
    // Counts requests and not successes, so a refused or damaged download is included. Taking the
    // log also discards the requests for other files.
    return std::ranges::count_if(server->TakeLog(), [](const SampleRequest& request) {
      return request.path.find("bundles/") != std::string::npos;
    });
  }

  // Declared before the application, so it is created first and destroyed last, and the game never
  // outlives its server.
  std::shared_ptr<SampleServer> server =
      std::make_shared<SampleServer>(SampleContent::Load(&SampleContent::ReadShipped).value());
  Application app;
};

}  // namespace

TEST_F(BundleLoadingTest, FindsBundlesInMemoryOnDiskOrOnTheServer)
{
  enum class State { Cached, Stored, Outdated, Missing, CutShort };
  // The letters follow the order of the load types in the loop below: CheckUpdate, NoNeedUpdate,
  // LocalOnly. For example, "Dhh" for an outdated bundle means that only CheckUpdate fetches the
  // new one, while the other two are content with the old file. A file that was cut short counts
  // as missing, so LocalOnly fails.
  const std::tuple<State, const char*, std::string> states[] = {
      // One letter for each load type: D for downloaded, h for found on the device, f for failed.
      {State::Cached, "cached", "hhh"},
      {State::Stored, "stored", "hhh"},
      {State::Outdated, "outdated", "Dhh"},
      {State::Missing, "missing", "DDf"},
      {State::CutShort, "cut short", "DDf"}};
  int number = 0;
  for (const auto type :
       {AssetbundleType::APScene, AssetbundleType::FAData_Line, AssetbundleType::FAData_Color}) {
    for (const auto& [state, title, expected] : states) {
      SCOPED_TRACE(title);
      std::string found;
      for (const From from : {From::CheckUpdate, From::NoNeedUpdate, From::LocalOnly}) {
        // Each case gets a name of its own, "Living1" to "Living45" for 3 types, 5 states and 3
        // load types, so no case finds a bundle that an earlier one left in memory or on disk.
        const std::string picture = "Living" + std::to_string(++number);
        Serve(picture, "old");
        std::shared_ptr<Answer> before;
        if (state != State::Missing) {
          // For the cached state, this answer is kept until the end of the case, and its reference
          // keeps the bundle in memory. The other states release it below, so that the loader has
          // to go to the disk.
          before = Ask(type, picture, From::CheckUpdate);
          ASSERT_EQ(Wait(before), Result::Success);
        }
        if (state != State::Cached) {
          before = nullptr;
          StepFor(app, 3);  // removes the bundle from the cache
        }
        if (state == State::Outdated)
          Serve(picture, "new");
        if (state == State::CutShort) {
          const std::string path = PathDefine::GetDownloadedAssetbundlePath(
              type, PathDefine::GetAssetbundleFileName(type, picture));
          Files::Save(path, Files::Read(path).substr(0, 60));
        }
        // Forgets the downloads of the preparation, so that the next count belongs to the tested
        // request alone.
        CountDownloads();
        const auto answer = Ask(type, picture, from);
        const Result result = Wait(answer);
        const bool isNew = CountDownloads() > 0;
        // A download is checked first, so "D" says only that the server was asked. The version
        // check below proves that the request also delivered the right content, as a failed one
        // has an empty version.
        found += isNew ? 'D' : result == Result::Success ? 'h' : 'f';
        EXPECT_EQ(answer->version, result != Result::Success           ? ""
                                   : state == State::Outdated && isNew ? "new"
                                                                       : "old");
      }
      EXPECT_EQ(found, expected);
    }
  }
  // The last answers were released at the end of their loop pass, so after this pause a living
  // bundle would mean a leaked reference.
  StepFor(app, 4);
  EXPECT_EQ(Bundle::CountLiving(), 0);
}

TEST_F(BundleLoadingTest, CallersShareDownloadsAndCanCancel)
{
  constexpr auto scene = AssetbundleType::APScene, frames = AssetbundleType::FAData_Line;
  Serve("mill", "1");
  // Both requests are made before the next frame, so the second must join the first one's
  // download. They receive the same cache entry, and each adds a reference of its own: two
  // references, one download.
  const auto first = Ask(scene, "mill", From::CheckUpdate), second = Ask(scene, "mill", From::CheckUpdate);
  EXPECT_EQ(Wait(first), Result::Success);
  EXPECT_EQ(Wait(second), Result::Success);
  EXPECT_EQ(first->held, second->held);
  EXPECT_EQ(first->held->GetReferenceCount(), 2);
  EXPECT_EQ(CountDownloads(), 1);

  // Requests can be cancelled while they are queued, during the download, and by destroying their owner.
  server->AddFault({.path = "bundles/", .delay = 2});
  // The server delays its answer by 2 seconds. With 0 seconds the request is cancelled before the
  // download gets going, with 1 second in the middle of it. Both must report the same result.
  for (const float seconds : {0.0f, 1.0f}) {
    const auto answer = Ask(frames, "mill", From::CheckUpdate);
    StepFor(app, seconds);
    DataManager::AbortFADataAssetbundleLoading("mill", false);
    EXPECT_EQ(Wait(answer), Result::Failed_NetLoadingAbort);
  }
  auto owner = std::make_unique<Tracked>();
  const auto forgotten = Ask(frames, "mill", From::CheckUpdate, owner.get());
  app.Step();
  owner.reset();
  // The wait is longer than the server's delay of 2 seconds, so a callback that survived its owner
  // would have run by now.
  StepFor(app, 4);
  EXPECT_FALSE(forgotten->result);

  const auto stored = Ask(frames, "mill", From::CheckUpdate);
  EXPECT_EQ(Wait(stored), Result::Success);
  // Once the reference is gone and the cache has dropped the bundle, only the file on the device
  // is left. The next request therefore loads locally, and cancelling it must give the local
  // result instead of the one for downloads.
  stored->held = nullptr;
  StepFor(app, 4);
  const auto local = Ask(frames, "mill", From::CheckUpdate);
  DataManager::AbortFADataAssetbundleLoading("mill", false);
  EXPECT_EQ(Wait(local), Result::Failed_LocalLoadingAbort);

  first->held = second->held = nullptr;
  StepFor(app, 4);
  EXPECT_EQ(Bundle::CountLiving(), 0);
}

TEST_F(BundleLoadingTest, DamagedDownloadsAreNotStored)
{
  const auto path = [](AssetbundleType type) {
    return PathDefine::GetDownloadedAssetbundlePath(type, PathDefine::GetAssetbundleFileName(type, "mill"));
  };
  Serve("mill", "1");
  // The first fault breaks the transfer off after 90 bytes. The second one delivers a complete
  // answer with the wrong content, like the login page of a public network, so only a check of the
  // content can reveal it.
  for (const SampleFault& fault : {SampleFault{.path = "bundles/", .cutAfter = 90},
                                   SampleFault{.path = "bundles/", .body = "<html>Please log in</html>"}}) {
    server->AddFault(fault);
    for (const auto type : {AssetbundleType::APScene, AssetbundleType::FAData_Color}) {
      EXPECT_NE(Wait(Ask(type, "mill", From::CheckUpdate)), Result::Success);
      EXPECT_FALSE(Files::Exists(path(type)));
    }
    server->ClearFaults();
  }
  // The failures above must leave no trace that blocks a later attempt for the same picture.
  EXPECT_EQ(Wait(Ask(AssetbundleType::APScene, "mill", From::CheckUpdate)), Result::Success);
  EXPECT_TRUE(Files::Exists(path(AssetbundleType::APScene)));
}

// The server refuses the newer bundle, so the stored one is used, whether it is in memory or only on disk.
TEST_F(BundleLoadingTest, UsesTheStoredBundleIfTheNewerOneCannotBeLoaded)
{
  for (const auto type : {AssetbundleType::APScene, AssetbundleType::FAData_Line}) {
    for (const bool isCached : {false, true}) {
      // The type and the cache state are part of the name, so each case starts without a stored
      // bundle.
      const std::string picture = "mill" + std::to_string(int(type)) + (isCached ? "cached" : "");
      SCOPED_TRACE(picture);
      Serve(picture, "old");
      auto before = Ask(type, picture, From::CheckUpdate);
      ASSERT_EQ(Wait(before), Result::Success);
      if (!isCached) {
        before = nullptr;
        StepFor(app, 3);  // removes the bundle from the cache
      }
      Serve(picture, "new");
      server->AddFault({.path = "bundles/", .refuses = true});
      // Two callers ask at once, because the fallback to the old bundle must answer everyone who
      // waited for the failed download, and with the same entry.
      const auto first = Ask(type, picture, From::CheckUpdate),
                 second = Ask(type, picture, From::CheckUpdate);
      EXPECT_EQ(Wait(first), Result::Success);
      EXPECT_EQ(Wait(second), Result::Success);
      EXPECT_EQ(first->version, "old");
      EXPECT_EQ(first->held, second->held);
      server->ClearFaults();
      // The first two answers still hold the old bundle at this point. It must not satisfy a
      // request that checks for updates, so both versions are in memory for a while.
      const auto newer = Ask(type, picture, From::CheckUpdate);
      EXPECT_EQ(Wait(newer), Result::Success);
      EXPECT_EQ(newer->version, "new");
    }
  }
}

// While a picture is open, its scene is requested until it is loaded. A scene that arrives late must not
// appear in the next picture.
TEST_F(BundleLoadingTest, KeepsOnlyTheSceneOfTheOpenPicture)
{
  GameAssetBackgroundLoader& loader = *GameAssetBackgroundLoader::Instance();
  Serve("mill", "1");
  Serve("cat", "2");
  server->AddFault({.path = "mill", .refuses = true});
  loader.StartLoadAPSceneBundle("mill");
  StepFor(app, 30);
  EXPECT_FALSE(loader.GetAPSceneBundle("mill"));
  server->ClearFaults();
  // The test doesn't call the loader's start method again; the loader has to repeat the request by
  // itself after the failures.
  EXPECT_TRUE(app.StepUntil([&] { return loader.GetAPSceneBundle("mill") != nullptr; }, 20));

  server->AddFault({.path = "cat", .delay = 1});
  loader.StartLoadAPSceneBundle("cat");
  // Starting another picture gives up the previous scene at once, before the new one has arrived.
  EXPECT_FALSE(loader.GetAPSceneBundle("mill"));
  app.Step();
  // The server holds the cat's scene back for a second and only one frame has passed, so its
  // download is still running when the mill is opened again. The 5 seconds below give it time to
  // arrive late.
  loader.StartLoadAPSceneBundle("mill");
  StepFor(app, 5);
  EXPECT_TRUE(loader.GetAPSceneBundle("mill"));
  EXPECT_FALSE(loader.GetAPSceneBundle("cat"));

  loader.StopLoadAPSceneBundleAndRelease();
  StepFor(app, 4);
  EXPECT_FALSE(loader.GetAPSceneBundle("mill"));
  EXPECT_EQ(Bundle::CountLiving(), 0);
}

// A failed background download is retried until it succeeds. An image that is requested twice before it
// arrives is reported once.
TEST_F(BundleLoadingTest, FailedImageDownloadsAreRetriedInTheBackground)
{
  struct Listener : Tracked {
    void OnImage(const std::string& name)
    {
      arrived += name + " ";
      EXPECT_TRUE(DataManager::CheckUiImageReady(name, true)) << name << " is announced too early";
      // The name is taken out of next before the call, because an image that is on the device is
      // reported from inside LoadNetUIImage. That would enter this method again, and a name still
      // in next would be requested over and over.
      GameAssetBackgroundLoader::Instance()->LoadNetUIImage(std::exchange(next, ""), PicSourceType::Default);
    }
    std::string arrived, next;
  } listener;
  GameAssetBackgroundLoader& loader = *GameAssetBackgroundLoader::Instance();
  loader.act_onUIImageLoadSuccess.Subscribe(&listener, &Listener::OnImage);
  for (const char* const name : {"news", "party", "pets"})
    server->SetFile("bundles/" + std::string(name) + ".png", EncodePng(Pixels(8, 8)));
  onServerFiles.Raise({.images = {{"news", "bundles/news.png", "1"},
                                  {"party", "bundles/party.png", "2"},
                                  {"pets", "bundles/pets.png", "3"}}});
  server->AddFault({.path = "bundles/news.png", .refuses = true});
  for (const char* const name : {"news", "party", "news"})
    loader.LoadNetUIImage(name, PicSourceType::Default);
  StepFor(app, 30);
  // The refused image must not hold up the one queued behind it.
  EXPECT_EQ(listener.arrived, "party ");
  server->ClearFaults();
  StepFor(app, 10);
  EXPECT_EQ(listener.arrived, "party news ");

  // An image that is already on the device is reported while its queue is still being started. The listener
  // must be able to request another image at that moment.
  listener.next = "pets";
  // The report for "news" comes during this call, and the listener requests "pets" from inside it.
  // The expected text therefore gains a second "news" first and "pets" after its download.
  loader.LoadNetUIImage("news", PicSourceType::Default);
  StepFor(app, 5);
  EXPECT_EQ(listener.arrived, "party news news pets ");
}
