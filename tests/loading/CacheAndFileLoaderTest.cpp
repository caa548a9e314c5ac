/*
 * Tests two parts of loading: the cache that keeps textures for a short time after their last use,
 * and the loader that reads files by priority and lets callers cancel. Time passes only when a
 * test steps the application, so delays and the order of answers can be checked exactly. The cache
 * tests hold and release one entry per texture type. The loader tests collect the answers as text,
 * which shows order, repetition and cancellation in one comparison.
 */
#include <gtest/gtest.h>

#include <atomic>
#include <map>

#include "engine/base/Pool.h"
#include "engine/base/Workers.h"
#include "engine/drawing/Texture.h"
#include "engine/files/Files.h"
#include "engine/kit/SlowWorkers.h"
#include "loading/DataCacheManager.h"
#include "loading/FileLoader.h"

using namespace vessa;

namespace {

struct CacheAndFileLoaderTest : testing::Test, Tracked {
  // Without replaceIfExist, an entry that is already cached is returned and the new texture is
  // dropped. The returned pointer alone doesn't count as a use; Hold does.
  std::shared_ptr<TextureCache> Cache(PicTextureType type, bool replaceIfExist = false)
  {
    return cache.CacheTexture({"cat", type}, std::make_shared<Texture>(4, 4), replaceIfExist);
  }
  bool IsCached(PicTextureType type) { return cache.GetTextureCache({"cat", type}) != nullptr; }

  void Load(const std::string& path, LoadPriority priority = LoadPriority::Normal)
  {
    FileLoader::Load({.path = path, .priority = priority}, this, [this](const FileLoadRequest& file) {
      answers += file.path + (file.isAbort ? "-" : "") + " ";
    });
  }

  void PassFrames(int count)
  {
    for (int i = 0; i < count; ++i)
      app.Step();
  }

  // Declared before the cache reference, so the application exists when the cache's instance is
  // first fetched here.
  Application app;
  DataCacheManager& cache = *DataCacheManager::Instance();
  // file names in the order in which their answers arrived; "-" stands for a cancelled request
  std::string answers;
};

// Names for the tests of each class
using TextureCacheTest = CacheAndFileLoaderTest;
using FileLoaderTest = CacheAndFileLoaderTest;

}  // namespace

TEST_F(TextureCacheTest, KeepsTexturesBrieflyAfterTheirLastUse)
{
  const std::pair<PicTextureType, float> delays[] = {{PicTextureType::Paint_Low, 1.5f},
                                                     {PicTextureType::NoPaint_Middle, 1},
                                                     {PicTextureType::Paint_High, 0.5f}};
  for (const auto& [type, delay] : delays) {
    HeldTexture held = Hold(Cache(type));
    app.Step(5);
    held = nullptr;
    // With Paint_Low, the texture must still be there 1.4 seconds after its release. Holding it
    // again ends the countdown, so it survives another 5 seconds, and after the second release it
    // must be gone within 2.1 seconds.
    app.Step(delay - 0.1f);
    EXPECT_TRUE(IsCached(type)) << delay;
    held = Hold(cache.GetTextureCache({"cat", type}));  // before the cache removes the texture
    app.Step(5);
    EXPECT_TRUE(IsCached(type)) << delay;
    held = nullptr;
    app.Step(delay + 0.6f);
    EXPECT_FALSE(IsCached(type)) << delay;
  }
}

TEST_F(TextureCacheTest, RemovesProtectedTexturesEarlyOnLowMemory)
{
  for (const bool isShort : {false, true}) {
    const auto entry = Cache(PicTextureType::Paint_High);
    // The protection outlasts the usual 0.5 seconds of this type: the texture is still cached
    // after 4 seconds. It then goes either at once on low memory, without another frame, or after
    // 6 seconds in all.
    entry->SetProtectedTime(5);
    entry->Release();
    app.Step(4);
    EXPECT_TRUE(IsCached(PicTextureType::Paint_High));
    if (isShort)
      Application::onLowMemory.Raise();
    else
      app.Step(2);
    EXPECT_FALSE(IsCached(PicTextureType::Paint_High));
  }
}

TEST_F(TextureCacheTest, ReplacedTextureStaysValidWhileItIsShown)
{
  const HeldTexture old = Hold(Cache(PicTextureType::Paint_Low));
  EXPECT_EQ(Cache(PicTextureType::Paint_Low).get(), old.get());
  // The cache gives up its old entry, but the holder's reference keeps that one alive. The new
  // entry starts without references, so uses of the old one aren't carried over.
  const auto next = Cache(PicTextureType::Paint_Low, true);
  EXPECT_NE(next.get(), old.get());
  EXPECT_EQ(next->GetReferenceCount(), 0);
  EXPECT_EQ(old->GetReferenceCount(), 1);
  EXPECT_EQ(cache.GetTextureCache({"cat", PicTextureType::Paint_Low}), next);
}

TEST_F(FileLoaderTest, LoadsUrgentFilesFirst)
{
  for (const char* name : {"a", "b", "c", "d"})
    Files::Save(name, name);
  Load("a");
  Load("b", LoadPriority::High);
  Load("c");
  Load("d", LoadPriority::High);
  Load("e", LoadPriority::Top);  // this file doesn't exist, but its request must be answered, too
  Load("a");
  PassFrames(20);
  // Top comes before High and High before Normal, with the order of requests kept within a
  // priority. The second request for "a" joins the first, so both are answered together and ahead
  // of "c".
  EXPECT_EQ(answers, "e b d a a c ");
}

TEST_F(FileLoaderTest, CancelsAFileOnlyIfAllCallersDo)
{
  for (const char* name : {"a", "b", "c"})
    Files::Save(name, name);
  for (const char* name : {"a", "a", "b", "c"})
    Load(name);
  for (const char* name : {"a", "b", "c"})
    FileLoader::AbortLoadRequest(name);
  Load("c");  // requested again after being cancelled
  PassFrames(20);
  // One of the two callers of "a" cancelled, so the file is still loaded and both get an answer.
  // The new request for "c" revives the cancelled one, which is why "c" appears twice and without
  // a dash.
  EXPECT_EQ(answers, "b- a a c c ");
}

TEST_F(FileLoaderTest, DoesNotDecodeCancelledImages)
{
  std::map<std::string, std::string> ends;
  const auto load = [&](const std::string& name) {
    FileLoader::Load({.path = name, .type = FileContentType::Texture}, this,
                     [&](const FileLoadRequest& file) {
                       ends[file.path] += file.isAbort ? "aborted " : file.texture ? "loaded " : "failed ";
                     });
  };
  const std::string names[] = {"a", "b", "c", "d", "e", "f", "g", "h"};
  for (const std::string& name : names)
    Files::Save(name, EncodePng(Pixels(4, 4)));
  const int before = CountDecodedImages();
  std::atomic<bool> isBusy = true;
  {
    // prevents the game from waiting for the worker threads in each frame
    const SlowWorkers free(1, 0.0001f);
    // Keeps the worker threads occupied until isBusy is cleared, so no image can be decoded while
    // requests are being cancelled.
    for (int i = 0; i < 10; ++i)
      Pool::Run([&] { isBusy.wait(true); });
    std::ranges::for_each(names, load);
    PassFrames(3);  // by now, some requests wait for a thread, the others in the queue
    for (const std::string& name : names) {
      if (name != "a")
        FileLoader::AbortLoadRequest(name);
    }
    load("b");  // requested again before a thread has processed it
    isBusy = false;
    isBusy.notify_all();
  }
  // Without this wait, "c" might be requested while its cancelled job is still pending, which is
  // the case that "b" covers already.
  workers::WaitUntilIdle();
  load("c");  // requested again after a thread has skipped the cancelled request
  PassFrames(10);
  const std::map<std::string, std::string> expected = {
      {"a", "loaded "},  {"b", "loaded loaded "}, {"c", "loaded loaded "}, {"d", "aborted "},
      {"e", "aborted "}, {"f", "aborted "},       {"g", "aborted "},       {"h", "aborted "}};
  EXPECT_EQ(ends, expected);
  // Only "a", "b" and "c" are decoded, once each, although "b" and "c" were requested twice.
  EXPECT_EQ(CountDecodedImages() - before, 3);
}
