#include <gtest/gtest.h>

#include <atomic>
#include <filesystem>
#include <fstream>
#include <thread>

#include "data/GamePrefs.h"
#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/kit/KillRuns.h"
#include "phone/TextStore.h"

using namespace vessa;

namespace {

void Change(const std::string& path, const std::function<void(std::string&)>& change)
{
  std::string bytes = Files::Read(path);
  change(bytes);
  std::ofstream(path, std::ios::binary) << bytes;
}

TEST(TextStore, KeepsWhatWasWrittenBeforeAKill)
{
  KillRuns runs({.times = 50, .longestSeconds = 0.05f});
  runs.Play([](Application&, KillRuns::Child& child) {
    for (int i = child.Confirmed() + 1;; ++i) {
      GamePrefs::SetString("text " + std::to_string(i % 1000), std::to_string(i));
      child.Confirm(i);
    }
  });
  runs.Check([](Application&, int confirmed) {
    for (int i = std::max(1, confirmed - 999); i <= confirmed; ++i) {
      const std::string text = GamePrefs::GetString("text " + std::to_string(i % 1000), "none");
      ASSERT_GE(std::atoi(text.c_str()), i);
    }
  });
}

TEST(TextStore, CanBeReadByOtherThreadsWhileWriting)
{
  Application app;
  GamePrefs::SetString("text", "0");
  std::atomic<bool> isOver = false;
  std::thread reader([&] {
    for (int last = 0; !isOver;) {
      const int number = std::atoi(GamePrefs::GetString("text").c_str());
      EXPECT_GE(number, last);
      last = number;
    }
  });
  for (int i = 0; i < 20'000; ++i)
    GamePrefs::SetString("text", std::to_string(i));
  isOver = true;
  reader.join();
}

class TextStoreFile : public testing::Test {
protected:
  // Writes a file with four changes, which most tests then damage.
  TextStoreFile()
  {
    TextStore store(path);
    store.Set("old", "1");
    store.Set("changed", "1");
    store.Set("changed", "2");
    store.Set("last", std::string("\0ü\n", 4));
  }

  Application app;
  const std::string path = Files::DataFolder() + "texts.log";
};

TEST_F(TextStoreFile, ReturnsTheLatestTextOfEachKey)
{
  const TextStore store(path);
  EXPECT_EQ(store.Get("old"), "1");
  EXPECT_EQ(store.Get("changed"), "2");
  EXPECT_EQ(store.Get("last"), std::string("\0ü\n", 4));
  EXPECT_EQ(store.Get("other"), std::nullopt);
}

TEST_F(TextStoreFile, LosesOnlyTheDamagedRecord)
{
  Change(path, [](std::string& bytes) { bytes[bytes.rfind("changed") + 7] = 'x'; });
  EXPECT_EQ(TextStore(path).Get("changed"), "1");
  EXPECT_TRUE(Files::Exists(path + ".bad"));
  EXPECT_NE(Log::LastError().find("damaged"), std::string::npos);
  const TextStore store(path);
  EXPECT_EQ(store.Get("old"), "1");
  EXPECT_EQ(store.Get("last"), std::string("\0ü\n", 4));
}

TEST_F(TextStoreFile, ReadsTheOlderCopyOfADestroyedFile)
{
  {
    TextStore store(path);
    for (int i = 0; i < 40; ++i)
      store.Set("large", std::string(100'000, char('a' + i % 26)));
  }
  ASSERT_TRUE(Files::Exists(path + ".old"));
  EXPECT_LT(Files::GetSize(path), 4'000'000) << "written anew meanwhile";
  for (const std::string rubbish : {"", "rubbish"}) {
    Change(path, [&](std::string& bytes) { bytes = rubbish; });
    EXPECT_EQ(TextStore(path).Get("changed"), "2");
  }
}

TEST_F(TextStoreFile, FlushFailsUntilTheFileCanBeWritten)
{
  const std::string folder = Files::DataFolder() + "later/";
  TextStore store(folder + "texts.log");
  store.Set("key", "text");
  EXPECT_NE(store.Flush(), 0);
  std::filesystem::create_directory(folder);
  EXPECT_EQ(store.Flush(), 0);
  EXPECT_EQ(TextStore(folder + "texts.log").Get("key"), "text");
}

// A full disk has truncated the file. As long as no new file can be written, the damaged one must stay
// readable.
TEST_F(TextStoreFile, KeepsADamagedFileUntilANewOneIsWritten)
{
  Change(path, [](std::string& bytes) { bytes.resize(bytes.size() - 2); });
  std::filesystem::create_directory(path + ".next");
  for (int start = 0; start < 3; ++start)
    EXPECT_EQ(TextStore(path).Get("changed"), "2") << start;
  std::filesystem::remove(path + ".next");
  EXPECT_EQ(TextStore(path).Get("changed"), "2");
  EXPECT_TRUE(Files::Exists(path + ".bad"));
  EXPECT_EQ(TextStore(path).Get("changed"), "2");
}

// On a full disk, earlier versions of the game could leave only the renamed damaged file. It must still be
// read.
TEST_F(TextStoreFile, RestoresTextsFromARenamedDamagedFile)
{
  std::filesystem::rename(path, path + ".2.bad");
  std::ofstream(path + ".bad") << "older";
  EXPECT_EQ(TextStore(path).Get("changed"), "2");
  EXPECT_EQ(TextStore(path).Get("old"), "1") << "it has its name again";
}

TEST_F(TextStoreFile, AcceptsNewTextsAfterBeingTruncated)
{
  const std::string whole = Files::Read(path);
  for (std::size_t size = 0; size < whole.size(); ++size) {
    Change(path, [&](std::string& bytes) { bytes = whole.substr(0, size); });
    TextStore store(path);
    store.Set("new", "text");
    EXPECT_EQ(TextStore(path).Get("new"), "text") << size;
  }
}

}  // namespace
