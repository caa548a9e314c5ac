/*
 * Tests how files in the data folder are saved and loaded: what readers see while changes still
 * wait for the writing thread, and what the disk holds after errors, kills and power cuts. A test
 * creates an Application, queues changes with Files::Save() or Files::Delete() and lets them
 * settle with Files::WaitForAll(). Errors come from the function given to Files::SetFault(), which
 * is called before a step of writing and returns 0 or an errno value. For kills, a child process
 * writes numbered files until it dies; the parent then opens the folder and checks that the files
 * fit together.
 */
#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>
#include <fstream>
#include <future>
#include <map>
#include <random>
#include <thread>

#include "engine/app/Application.h"
#include "engine/base/Codec.h"
#include "engine/base/Log.h"
#include "engine/base/Pool.h"
#include "engine/files/Disk.h"
#include "engine/files/Files.h"
#include "engine/kit/LastingFolder.h"
#include "tests/engine/PowerCuts.h"
#include "tests/engine/Unreadable.h"

using namespace engine;
using Previous = Files::Previous;
using Step = Files::Step;

// Error with which flock() fails in this program; 0: the real function is called.
static int lockError = 0;

// The program's own definition is found before the one in the C library, so the tested code calls
// this function. That makes errors possible which a local file system hardly ever returns, while
// real locking still works in the other tests.
extern "C" int flock(int file, int operation) noexcept
{
  // Serves the simulated failure. For the real call this clears errno, and syscall() sets it again
  // if the kernel refuses.
  errno = lockError;
  return lockError ? -1 : int(syscall(SYS_flock, file, operation));
}

namespace {

// Blocks the writing thread before its next step, as long as the object exists.
class HeldWriter {
public:
  HeldWriter()
  {
    // share() gives a future that can be copied together with the lambda. Once the promise is
    // fulfilled, wait() returns at once, so later steps pass without blocking.
    Files::SetFault([released = m_released.get_future().share()](Step, const std::string&) {
      released.wait();
      return 0;
    });
  }
  // The order matters: WaitForAll() would never return while the thread is held, and the fault is
  // removed only when nothing waits in it any more. Leaving the scope thus also means that the
  // changes queued in it have been handled.
  ~HeldWriter()
  {
    m_released.set_value();
    Files::WaitForAll();
    Files::SetFault({});
  }

private:
  std::promise<void> m_released;
};

// The answer still comes from Files::Read(), which also knows content that stays in memory after a
// refused write. Use ReadAfterKill() to see only what the disk holds.
std::string ReadFromDisk(const std::string& path)
{
  Files::WaitForAll();
  return Files::Read(path);
}

}  // namespace

// While the writer is held, the answers must be put together from the old files and the waiting
// changes. After the inner scope everything is written, and the same questions must get the same
// answers.
TEST(Files, ReadingIncludesChangesNotYetWritten)
{
  Application app;
  Files::Save("folder/old", "old");
  Files::Save("gone/a", "a");
  Files::WaitForAll();
  {
    const HeldWriter held;
    Files::Save("first", "1");
    Files::Save("folder/new.png", [] { return std::string("made"); });
    Files::Save("folder/sub/x", "");
    Files::Delete("folder/old");
    Files::DeleteFolder("gone");
    EXPECT_EQ(Files::Read("folder/new.png"), "made");
    EXPECT_EQ(Files::GetSize("folder/new.png"), 4);
    EXPECT_FALSE(Files::Exists("folder/old"));
    EXPECT_FALSE(Files::Exists("gone/a"));
    EXPECT_EQ(Files::List("folder"), std::vector<std::string>{"new.png"});
    EXPECT_EQ(Files::List("folder", ".jpg"), std::vector<std::string>{});
    EXPECT_EQ(Files::ListFolders("folder"), std::vector<std::string>{"sub"});
    EXPECT_TRUE(Files::List("gone").empty());
    EXPECT_FALSE(Files::IsIdle());
  }
  EXPECT_TRUE(Files::IsIdle());
  EXPECT_EQ(Files::List("folder"), std::vector<std::string>{"new.png"});
  EXPECT_EQ(Files::ListFolders("folder"), std::vector<std::string>{"sub"});
  EXPECT_EQ(Files::Read("folder/new.png"), "made");
  EXPECT_EQ(Files::GetSize("folder/old"), -1);
  EXPECT_FALSE(std::filesystem::exists(Files::DataFolder() + "gone"));
}

TEST(Files, SkipsSavesThatNewerOnesReplace)
{
  Application app;
  const Tracked owner;
  int made = 0;
  std::vector<bool> answers;
  const auto save = [&](const std::string& path, const std::string& bytes) {
    const auto make = [&made, bytes] {
      ++made;
      return bytes;
    };
    Files::Save(&owner, path, make, Previous::Drop, [&](bool isHeld) { answers.push_back(isHeld); });
  };
  {
    const HeldWriter held;
    Files::Save("busy", "");
    // Gives the writing thread time to begin with "busy".
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
    save("a", "1");
    save("a", "2");
    save("b", "1");
    // The new "a" may refer to "b", so it must be written after "b". It can't replace the waiting request
    // with "2", which is written before "b".
    save("a", "3");
    save("c", "1");
    Files::Delete("c");
    Files::Save("c", "2");
  }
  // Content was made for "a" with "2", "b" with "1" and "a" with "3". The first "a" was replaced
  // while it waited and the first "c" was deleted, so their functions are never called. The last
  // "c" doesn't go through save() and isn't counted.
  EXPECT_EQ(made, 3);
  EXPECT_EQ(ReadFromDisk("a"), "3");
  EXPECT_EQ(ReadFromDisk("c"), "2");
  // Answers are delivered by app.Step(), so none has arrived although all is written. A replaced
  // save is answered with true, because newer content took its place; only the deleted "c" gets
  // false.
  EXPECT_TRUE(answers.empty());
  app.Step();
  EXPECT_EQ(answers, (std::vector{true, true, true, true, false}));
}

TEST(Files, LoadUsesThePreviousCopyOfADamagedFile)
{
  Application app;
  // Returns the last content that use() saw, but only if Load() succeeded. The result "" means
  // that neither the file nor its previous copy was accepted.
  const auto load = [](const std::string& path) {
    std::string good;
    const auto use = [&](const std::string& bytes) {
      good = bytes;
      return bytes.starts_with("good");
    };
    return Files::Load(path, use) ? good : "";
  };
  const std::string path = Files::DataFolder() + "save";
  // Cuts the file to "go", which use() refuses because it no longer starts with "good".
  const auto damage = [&] { std::filesystem::resize_file(path, 2); };
  Files::Save("save", "good 1", Previous::Keep);
  Files::WaitForAll();
  Files::Save("save", "good 2", Previous::Keep);
  Files::WaitForAll();
  damage();
  EXPECT_EQ(load("save"), "good 1");
  // The first load has moved the damaged file to "save.bad". The second one finds only the
  // previous copy and must still return it.
  EXPECT_FALSE(Files::Exists("save"));
  EXPECT_EQ(load("save"), "good 1");
  EXPECT_EQ(ReadFromDisk("save.bad"), "go");

  Files::Save("save", "good 3", Previous::Keep);
  EXPECT_EQ(load("save"), "good 3");
  Files::WaitForAll();
  damage();
  EXPECT_EQ(load("save"), "good 1") << "a damaged file never becomes the previous copy";

  Files::Save("save", "good 4", Previous::Keep);
  Files::Delete("save");
  EXPECT_EQ(load("save"), "") << "what was deleted never comes back";
  Files::WaitForAll();
  // Deleting "save" also removes its previous copy and "save.bad".
  EXPECT_TRUE(std::filesystem::is_empty(Files::DataFolder()));
}

// TryAgain() creates the reserve file, and from then on the simulated disk is full. The save of
// "2" with Previous::Drop is refused and given up. For "3" with Previous::Keep the reserve is
// deleted, which makes room for it.
TEST(Files, FullDiskIsReportedAndThePlayersWorkSaved)
{
  Application app;
  const Tracked owner;
  int calls = 0;
  std::vector<bool> answers;
  // Simulates a disk that is full until the reserve file is deleted.
  Files::SetFault([reserve = Files::DataFolder() + "reserve"](Step step, const std::string&) {
    return step == Step::Write && std::filesystem::exists(reserve) ? ENOSPC : 0;
  });
  const auto save = [&](const std::string& bytes, Previous previous) {
    Files::Save(
        &owner, "a", [bytes] { return bytes; }, previous, [&](bool isHeld) { answers.push_back(isHeld); });
    Files::WaitForAll();
  };
  save("1", Previous::Drop);
  Files::TryAgain();
  save("2", Previous::Drop);
  EXPECT_EQ(Files::Read("a"), "1");
  // Set only now, so the refusal of "2" isn't counted. The one expected call belongs to "3", which
  // is reported even though it is written in the end.
  Files::ChangeHooks([&](Files::Hooks& hooks) { hooks.tellRefused = [&](bool isFull) { calls += isFull; }; });
  save("3", Previous::Keep);
  EXPECT_EQ(Files::Read("a"), "3");
  EXPECT_EQ(calls, 1);
  EXPECT_EQ(Files::List(""), std::vector<std::string>{"a"});
  app.Step();
  EXPECT_EQ(answers, (std::vector{true, false, true}));
  Files::SetFault({});
}

// A fault can count its calls, for example to refuse only the second write.
TEST(Files, SetFaultCanFailOnlyTheSecondWrite)
{
  Application app;
  // The lambda must be mutable to count in its own variable. Only write steps reach the counter:
  // "a" is 1 and passes, "b" is 2 and fails, "c" is 3 and passes.
  Files::SetFault([writes = 0](Step step, const std::string&) mutable {
    return step == Step::Write && ++writes == 2 ? ENOSPC : 0;
  });
  for (const char* path : {"a", "b", "c"})
    Files::Save(path, "1");
  Files::WaitForAll();
  EXPECT_EQ(Files::List(""), (std::vector<std::string>{"a", "c"}));
}

TEST(Files, PlayersWorkIsRetriedAfterAFullDisk)
{
  const LastingFolder folder;
  // This and the fault are declared outside the block because the Application still writes while
  // it is being destroyed.
  int room = 100;
  const auto fault = [&](Step step, const std::string&) {
    // Only write steps use up room, because && stops at the others. With room = 1 the first write
    // passes and the following ones fail; values below zero still mean full.
    return step == Step::Write && room-- <= 0 ? ENOSPC : 0;
  };
  {
    Application app({.dataFolder = folder.path});
    Files::SetFault(fault);
    for (const char* path : {"work", "newer", "deleted"})
      Files::Save(path, "1", Previous::Keep);
    Files::WaitForAll();
    room = 0;
    Files::Save("download", "1");
    for (const char* path : {"work", "newer", "deleted"})
      Files::Save(path, "2", Previous::Keep);
    Files::WaitForAll();
    EXPECT_EQ(Files::Read("work"), "2");
    EXPECT_FALSE(Files::Exists("download"));
    // Must also discard the "2" that waits in memory. Otherwise a retry would bring the file back.
    Files::Delete("deleted");
    Files::TryAgain();
    Files::WaitForAll();
    EXPECT_EQ(Files::Read("work"), "2") << "tried twice, and still there";
    // Enough for exactly one write, the new content of "newer". The refused "2" must not be
    // written over it later.
    room = 1;
    Files::Save("newer", "3", Previous::Keep);
    Files::WaitForAll();
    // There is room again, but no TryAgain() follows, so the end of the Application has to write
    // "work" by itself.
    room = 100;
  }
  Application app({.dataFolder = folder.path});
  EXPECT_EQ(Files::Read("work"), "2");
  EXPECT_EQ(Files::Read("newer"), "3");
  EXPECT_FALSE(Files::Exists("deleted"));
}

// The download is first in the queue and must be refused without giving up the reserve. The work
// after it then gets the reserved space.
TEST(Files, ReservedSpaceIsUsedForThePlayersWorkNotDownloads)
{
  Application app;
  const std::string reserve = Files::DataFolder() + "reserve";
  // Simulates a disk that is full until the reserve file is deleted.
  Files::SetFault([&](Step step, const std::string&) {
    return step == Step::Write && std::filesystem::exists(reserve) ? ENOSPC : 0;
  });
  Files::TryAgain();
  Files::Save("download", "1");
  Files::Save("work", "1", Previous::Keep);
  Files::WaitForAll();
  Files::SetFault({});
  EXPECT_FALSE(Files::Exists("download"));
  EXPECT_EQ(Files::Read("work"), "1");
  Files::TryAgain();
  Files::WaitForAll();
  // The reserve is created again once there is room, with 8 << 20 = 8,388,608 bytes.
  EXPECT_EQ(Files::GetSize("reserve"), 8 << 20);
}

// Each run ends without waiting for its saves, so the next one finds the right note only if the
// destructor has finished them. Run 0 expects no note, run 1 expects "0" and run 2 expects "1".
TEST(Files, AllSavesAreWrittenBeforeTheProgramEnds)
{
  const LastingFolder folder;
  for (int run = 0; run < 3; ++run) {
    Application app({.dataFolder = folder.path});
    EXPECT_TRUE(Files::LockDataFolder());
    EXPECT_EQ(Files::Read("note"), run ? std::to_string(run - 1) : "");
    for (int i = 0; i < 20; ++i)
      Files::Save("file" + std::to_string(i), std::string(10'000, 'x'));
    // This save may be queued when the Application is already ending, so the tasks of the pool
    // must be done before the writing thread stops.
    Pool::Run([run] { Files::Save("note", std::to_string(run)); });
  }
}

namespace {

// Returns a text whose length depends on the number, so that an incomplete file is noticed.
std::string Numbered(int number)
{
  // Numbered(1) is "1", a line break and 7,919 times "b". For 8 the length is 63,352 % 60,000 =
  // 3,352 and the letter is "i". Successive numbers differ in length and letter, so a mixture of
  // the two is noticed as well.
  std::string text = std::to_string(number) + "\n";
  return text.append(number * 7919 % 60'000, char('a' + number % 26));
}

// atoi() stops at the line break and gives 0 for a missing or empty file. Other content is
// compared with the complete text for its number.
int ReadNumbered(const std::string& path)
{
  const std::string bytes = Files::Read(path);
  const int number = std::atoi(bytes.c_str());
  EXPECT_EQ(bytes, number == 0 ? "" : Numbered(number)) << path << " is neither old nor new";
  return number;
}

// The files are saved in this order, and CheckChain() relies on it. The mixture of Previous values
// and a nested folder takes the saves through different parts of the writing code.
const std::pair<const char*, Previous> chain[] = {
    {"deep/er/a", Previous::Drop}, {"b", Previous::Keep}, {"c", Previous::Drop}};

enum class Way { OneByOne, Together };

void SaveChain(int number, Way way)
{
  // A group lasts as long as its Together object. The optional lets it span the whole loop, or
  // stays empty if the files are saved one by one.
  std::optional<Files::Together> together;
  if (way == Way::Together)
    together.emplace();
  for (const auto& [path, previous] : chain)
    Files::Save(path, Numbered(number), previous);
}

// Never returns: the process ends by the kill in InChild() or by an _exit() in the fault. Counting
// goes on from the last file of the chain, which is the one that can be furthest behind, so no
// number is skipped after a kill.
void WriteUntilKilled(const std::string& folder, Way way,
                      const std::function<int(Step, const std::string&)>& fault = {})
{
  Application app({.dataFolder = folder});
  Files::SetFault(fault);
  for (int i = ReadNumbered(chain[2].first) + 1;; ++i) {
    SaveChain(i, way);
    // Waiting only at every third number lets changes pile up, so that a kill can also meet a
    // queue with several of them.
    if (i % 3 == 0)
      Files::WaitForAll();
  }
}

// Checks that no file is newer than the files saved before it, and that none misses more than the last
// change.
void CheckChain(Way way, int confirmed = 0)
{
  // If the first file has 5 and the files are saved one by one, the others may have 5 or 4, but no
  // 5 may follow a 4. In a group all must have 5. A confirmed number was already reported as
  // written, so it raises the lower limit.
  int newest = ReadNumbered(chain[0].first);
  const int oldest = std::max(confirmed, way == Way::Together ? newest : newest - 1);
  for (const auto& [path, previous] : chain) {
    const int number = ReadNumbered(path);
    EXPECT_LE(number, newest) << path;
    EXPECT_GE(number, oldest) << path;
    newest = number;
  }
}

// Runs the function in a child process, which is killed after this time. Uses fork(), so this process must
// not have other threads.
void InChild(const std::function<void()>& play, std::chrono::microseconds killAfter)
{
  // The child works on a copy of the memory, so an expectation that fails there doesn't fail the
  // test here. The caller has to check the files afterwards.
  const pid_t child = fork();
  if (child == 0) {
    play();
    // Skips destructors and exit handlers and keeps the child from going on with the remaining
    // tests.
    _exit(0);
  }
  const auto end = std::chrono::steady_clock::now() + killAfter;
  while (std::chrono::steady_clock::now() < end) {
    if (waitpid(child, nullptr, WNOHANG) == child)
      return;  // the child has ended by itself
    std::this_thread::sleep_for(std::chrono::microseconds(200));
  }
  // The second waitpid() returns when the child is really gone, so it can't write any more when
  // the caller opens the folder.
  kill(child, SIGKILL);
  waitpid(child, nullptr, 0);
}

}  // namespace

// Each test of this suite runs twice, with separate saves and with groups.
class SavedFiles : public testing::TestWithParam<Way> {};

// The folder is kept for all rounds, so each child continues with what the last one left behind.
// The parent's Application ends with its round, because its threads must be gone before the next
// fork().
TEST_P(SavedFiles, SurviveAKillAtAnyTime)
{
  const LastingFolder folder;
  // The fixed seed gives the same delays in each run, from 2,000 to 21,999 microseconds.
  std::mt19937 chance(7);
  const int kills = std::getenv("FULL_TESTS") ? 300 : 25;
  for (int i = 0; i < kills && !HasFailure(); ++i) {
    InChild([&] { WriteUntilKilled(folder.path, GetParam()); },
            std::chrono::microseconds(2000 + chance() % 20'000));
    Application app({.dataFolder = folder.path});
    CheckChain(GetParam());
  }
}

TEST_P(SavedFiles, SurviveAnExitAtEachStepOfWriting)
{
  const LastingFolder folder;
  for (const Step step : {Step::Write, Step::Flush, Step::Replace, Step::KeepPrevious}) {
    for (int skipped = 0; skipped < 8; ++skipped) {
      // Puts both values into one number: the last digit is the count of skipped steps, which
      // stays below 8, and the digits before it are the step.
      SCOPED_TRACE(int(step) * 10 + skipped);
      int left = skipped;
      // With skipped = 2, two steps of this kind pass and the third ends the process. _exit() ends
      // all threads at once, so nothing is completed or tidied up. If the step comes too rarely,
      // the time limit of InChild() ends the child.
      const auto fault = [&](Step present, const std::string&) {
        if (present == step && left-- == 0)
          _exit(1);
        return 0;
      };
      InChild([&] { WriteUntilKilled(folder.path, GetParam(), fault); }, std::chrono::milliseconds(60));
      Application app({.dataFolder = folder.path});
      CheckChain(GetParam());
    }
  }
}

// A child dies while it moves groups into place. The parent then holds the lock as if that run
// were still alive, so locking must fail. After the release it must succeed and leave each group
// complete.
TEST(Files, LockDataFolderCompletesTheSavesOfAKilledRun)
{
  for (int skipped = 0; skipped < 4; ++skipped) {
    SCOPED_TRACE(skipped);
    const LastingFolder folder;
    // The exit comes at the 7th to 10th replacement, so some have gone through before it.
    int left = 6 + skipped;
    const auto fault = [&](Step step, const std::string&) {
      if (step == Step::Replace && left-- == 0)
        _exit(1);
      return 0;
    };
    InChild([&] { WriteUntilKilled(folder.path, Way::Together, fault); }, std::chrono::seconds(10));
    // A flock() lock belongs to the opened file and not to the process. This handle therefore
    // conflicts with the one that LockDataFolder() uses, although both are in this program, and
    // reset() releases it.
    std::optional<Disk::OpenFile> lastRun(std::in_place, folder.path + "/lock", O_RDWR | O_CREAT);
    ASSERT_EQ(flock(*lastRun, LOCK_EX | LOCK_NB), 0);
    Application app({.dataFolder = folder.path});
    EXPECT_FALSE(Files::LockDataFolder());
    lastRun.reset();
    EXPECT_TRUE(Files::LockDataFolder());
    CheckChain(Way::Together);
  }
}

TEST_P(SavedFiles, SurviveAPowerCutAtEachStepOfWriting)
{
  PowerCuts cuts({.lastConfirmed = 6, .cuts = std::getenv("FULL_TESTS") ? 0 : 50});
  cuts.Play([](Application&, PowerCuts::Child& child) {
    for (int i = 1;; ++i) {
      SaveChain(i, GetParam());
      Files::WaitForAll();
      // Confirmed only after WaitForAll(), so CheckChain() may demand that no file is older than
      // this number, wherever the power is cut.
      child.Confirm(i);
    }
  });
  cuts.Check([](Application&, int confirmed) { CheckChain(GetParam(), confirmed); });
}

INSTANTIATE_TEST_SUITE_P(Files, SavedFiles, testing::Values(Way::OneByOne, Way::Together));

// Waits until the writing thread is idle. Returns what the files on the disk then contain, without content
// that is only in memory and would be lost after a kill.
static std::vector<std::string> ReadAfterKill(const std::vector<std::string>& paths)
{
  Files::WaitForAll();
  std::vector<std::string> contents;
  for (const std::string& path : paths) {
    // Reads past Files, which would also return waiting content. A missing file can't be opened
    // and gives "", just like an empty one.
    std::ifstream file(Files::DataFolder() + path);
    contents.emplace_back(std::istreambuf_iterator(file), std::istreambuf_iterator<char>());
  }
  return contents;
}

TEST(Files, PlayersWorkIsWrittenFirstAfterAFullDisk)
{
  Application app;
  int room = 100;
  bool isWorkRefused = false;
  Files::SetFault([&](Step step, const std::string& path) {
    const bool isRefused = path.ends_with("work") && isWorkRefused;
    // A refusal due to isWorkRefused uses up no room, because || stops before the counter.
    return step == Step::Write && (isRefused || room-- <= 0) ? ENOSPC : 0;
  });
  const auto saveAll = [](const std::string& content) {
    Files::Save("image", content, Previous::Derived);
    Files::Save("list", content, Previous::Spare);
    Files::Save("work", content, Previous::Keep);
    Files::WaitForAll();
  };
  // Retries with room for this number of files. With 1 it must go to "work", although that was
  // saved after the others.
  const auto tryAgain = [&](int files) {
    room = files;
    Files::TryAgain();
    return ReadAfterKill({"image", "list", "work"});
  };
  using Contents = std::vector<std::string>;
  saveAll("1");
  room = 0;
  saveAll("2");
  EXPECT_EQ(Files::Read("image"), "2") << "what waits can be seen";
  EXPECT_EQ(tryAgain(0), (Contents{"1", "1", "1"}));
  EXPECT_EQ(tryAgain(1), (Contents{"1", "1", "2"}));
  EXPECT_FALSE(Files::HasRefusedWork()) << "the others can be had again";
  EXPECT_EQ(tryAgain(100), (Contents{"2", "2", "2"}));
  EXPECT_EQ(Files::Read("list.old"), "1");

  // Now there is room, but the work can't be written. Its image has to wait too, as an image with
  // "3" would show something that "work" doesn't contain. The next try writes both, and the list
  // keeps "2".
  isWorkRefused = true;
  Files::Save("work", "3", Previous::Keep);
  Files::Save("image", "3", Previous::Derived);
  EXPECT_EQ(tryAgain(100), (Contents{"2", "2", "2"})) << "an image of work that isn't there";
  isWorkRefused = false;
  EXPECT_EQ(tryAgain(100), (Contents{"3", "2", "3"}));

  // The full disk refuses the group although only "list" really changes. When the group is written
  // later, "work" needs no new content, but it must not go on counting as refused.
  room = 0;
  {
    const Files::Together together;
    Files::Save("list", "4", Previous::Spare);
    Files::Save("work", "3", Previous::Keep);  // the file has this content already
  }
  Files::WaitForAll();
  EXPECT_EQ(tryAgain(100), (Contents{"3", "4", "3"}));
  EXPECT_FALSE(Files::HasRefusedWork()) << "the player would hear at each end that it is lost";
}

TEST(Files, GroupIsSavedCompletelyOrNotAtAllOnAFullDisk)
{
  Application app;
  int room = 100;
  Files::SetFault(
      [&](Step step, const std::string&) { return step == Step::Write && room-- <= 0 ? ENOSPC : 0; });
  // The inner groups end with each turn of the loop, but they must not close the outer one, which
  // holds the three files together.
  const auto saveAll = [](const std::string& bytes) {
    const Files::Together together;
    for (const char* path : {"claim", "props", "pictures"}) {
      const Files::Together inner;  // a group within a group, as when one saving function calls another
      Files::Save(path, bytes, Previous::Keep);
    }
    EXPECT_EQ(Files::Read("claim"), bytes) << "readers see it at once";
  };
  const auto onDisk = [] { return ReadAfterKill({"claim", "props", "pictures"}); };
  saveAll("1");
  EXPECT_EQ(onDisk(), (std::vector<std::string>{"1", "1", "1"}));
  // Number of files that the disk still has room for. 3 is enough for the group's files, but not also for the
  // list of them.
  for (const int left : {0, 1, 2, 3}) {
    // The refused "2" stays in memory between the rounds, so later rounds replace waiting content.
    // Four writes are needed, for three files and their list. With room for 3 one is still
    // missing, and the disk must keep "1" in all files.
    room = left;
    saveAll("2");
    EXPECT_EQ(onDisk(), (std::vector<std::string>{"1", "1", "1"})) << left;
    EXPECT_EQ(Files::Read("pictures"), "2");
  }

  room = 2;
  // There is room for this file, but it must not be written without the rest of its group.
  Files::Save("props", "3", Previous::Keep);
  EXPECT_EQ(onDisk(), (std::vector<std::string>{"1", "1", "1"}));
  room = 100;
  // Later changes of a member are taken over by the waiting group. What finally arrives is "2" for
  // "claim", the newer "3" for "props" and no "pictures".
  Files::Delete("pictures");
  Files::TryAgain();
  EXPECT_EQ(onDisk(), (std::vector<std::string>{"2", "3", ""}));
  // The fault refers to room, which is destroyed before app, and app can still write at its end.
  Files::SetFault({});
}

TEST(Files, FailedGroupIsRetriedWhenOneOfItsFilesIsSaved)
{
  Application app;
  bool isFull = true;
  Files::SetFault([&](Step step, const std::string&) { return step == Step::Write && isFull ? ENOSPC : 0; });
  {
    const Files::Together together;
    Files::Save("claim", "1", Previous::Keep);
    Files::Save("props", "1", Previous::Keep);
  }
  Files::WaitForAll();
  isFull = false;
  // No TryAgain() is needed, because saving one member brings its waiting group along. "claim"
  // gets the content of the failed group and "props" the newer one.
  Files::Save("props", "2", Previous::Keep);
  EXPECT_EQ(ReadAfterKill({"claim", "props"}), (std::vector<std::string>{"1", "2"}));
  Files::SetFault({});
}

// Saves and deletes files in random order, while the disk has room for everything, for all but images, or for
// nothing. Readers must always get the last content.
TEST(Files, RandomChangesOnAFullDiskLoseNothing)
{
  constexpr std::pair<const char*, Previous> files[] = {
      {"work", Previous::Keep},  {"other work", Previous::Keep}, {"list", Previous::Keep},
      {"news", Previous::Spare}, {"image", Previous::Derived},   {"other image", Previous::Derived}};
  enum Room : int { ForAll, ForWork, ForNothing };
  Application app;
  Log::SetOutput(LogLevel::Nothing);  // hides thousands of messages about refused files
  skipsFlushes = true;
  // Atomic because the test changes it while the writing thread may be reading it in the fault.
  std::atomic<int> room;
  Files::SetFault([&](Step step, const std::string& path) {
    const bool isRefused = room == ForNothing || (room == ForWork && path.ends_with("image"));
    return step == Step::Write && isRefused ? ENOSPC : 0;
  });
  const int histories = std::getenv("FULL_TESTS") ? 20'000 : 2'000;
  for (int history = 0; history < histories && !HasFailure(); ++history) {
    SCOPED_TRACE(history);
    // Seeded with the traced number, so that number is enough to repeat the random choices of a
    // history.
    std::mt19937 chance(history);
    // What readers must get for each path. A deleted file is entered as "", which is also the
    // result of reading a missing one.
    std::map<std::string, std::string> last;
    const auto change = [&](const char* path, Previous previous, bool isDeleted) {
      // With only three different contents, files are often saved with what they already contain.
      last[path] = isDeleted ? "" : std::to_string(chance() % 3);
      if (isDeleted)
        Files::Delete(path, previous == Previous::Derived ? previous : Previous::Drop);
      else
        Files::Save(path, last[path], previous);
    };
    const auto changeAny = [&] {
      const auto& [path, previous] = files[chance() % std::size(files)];
      change(path, previous, chance() % 3 == 0);
    };
    // All histories share one folder. Deleting every file while there is room lets each history
    // begin empty.
    room = ForAll;
    for (const auto& [path, previous] : files)
      change(path, previous, true);
    for (int step = 0; step < 25; ++step) {
      if (chance() % 4 == 0)
        room = chance() % 3;
      if (chance() % 6 == 0)
        Files::TryAgain();
      if (chance() % 2 == 0) {
        const Files::Together together;
        // Counts down from 0 to 3, so a group has one to four changes, possibly of the same file.
        for (int i = chance() % 4; i >= 0; --i)
          changeAny();
      } else {
        changeAny();
      }
      if (chance() % 2 == 0)
        Files::WaitForAll();
      for (const auto& [path, content] : last)
        EXPECT_EQ(Files::Read(path), content) << path << " after step " << step;
    }
    // Waits before the room changes, so that what the disk still refuses is left for TryAgain() to
    // write.
    Files::WaitForAll();
    room = ForAll;
    Files::TryAgain();
    for (const auto& [path, content] : last)
      EXPECT_EQ(ReadAfterKill({path}), std::vector{content}) << path;
    EXPECT_EQ(Files::CountRefused(), 0);
  }
  skipsFlushes = false;
  Log::SetOutput(LogLevel::Info);
  Files::SetFault({});
}

// The player deletes a picture and begins it again on a full disk. Then there is room for works, but not for
// images. The work must be saved without its image.
TEST(Files, PlayersWorkIsSavedEvenIfItsImageDoesNotFitOnTheDisk)
{
  Application app;
  // Ending of the names of files that can't be written: "" for all files, no value for none.
  std::optional<std::string> refused;
  Files::SetFault([&](Step step, const std::string& path) {
    return step == Step::Write && refused && path.ends_with(*refused) ? ENOSPC : 0;
  });
  const auto paint = [](const char* strokes) {
    {
      const Files::Together together;
      Files::Save("list", strokes, Previous::Keep);
      Files::Save("work", strokes, Previous::Keep);
    }
    Files::Save("image", strokes, Previous::Derived);
    Files::WaitForAll();
  };
  paint("old");
  refused = "";
  {
    const Files::Together together;
    // This group is refused as a whole and waits. The painting that follows must not undo the
    // deletion of the old image, even though it brings new content for all three files.
    Files::Save("list", "without it", Previous::Keep);
    Files::Delete("image", Previous::Derived);
    Files::Delete("work");
  }
  Files::WaitForAll();
  paint("new");
  EXPECT_TRUE(Files::HasRefusedWork());
  refused = "image";
  Files::TryAgain();
  // The disk must not show "old", because that image belonged to the deleted picture. The new
  // image still waits and can be read, but as Previous::Derived it doesn't count as refused work.
  EXPECT_EQ(ReadAfterKill({"list", "work", "image"}), (std::vector<std::string>{"new", "new", ""}));
  EXPECT_FALSE(Files::HasRefusedWork());
  EXPECT_EQ(Files::Read("image"), "new");
  Files::SetFault({});
}

// A deleted painting must stay on the disk until the list without the painting is saved.
TEST(Files, GroupDeletesFilesOnlyAfterSavingItsOtherFiles)
{
  Application app;
  bool isFull = false;
  Files::SetFault([&](Step step, const std::string& path) {
    // Looks at the real file just before the deletion, so this checks the order in which the
    // changes reach the disk.
    if (step == Step::Delete && path.ends_with("painting")) {
      std::string list;
      std::getline(std::ifstream(Files::DataFolder() + "list"), list);
      EXPECT_EQ(list, "without it");
    }
    return step == Step::Write && isFull ? ENOSPC : 0;
  });
  for (const char* const path : {"painting", "image"})
    Files::Save(path, "1", Previous::Keep);
  Files::Save("list", "with it", Previous::Keep);
  Files::WaitForAll();
  isFull = true;
  {
    const Files::Together together;
    Files::Delete("painting");
    Files::Delete("image");
    Files::Save("list", "without it", Previous::Keep);
  }
  const std::vector<std::string> before{"with it", "1", "1"}, after{"without it", "", ""};
  EXPECT_EQ(ReadAfterKill({"list", "painting", "image"}), before);
  EXPECT_FALSE(Files::Exists("painting")) << "readers see it as it will be";
  // Another save of the list, still without room, must not let the waiting deletions through.
  Files::Save("list", "without it", Previous::Keep);
  EXPECT_EQ(ReadAfterKill({"list", "painting", "image"}), before);
  isFull = false;
  // Starts the retry. The new "2" takes the place of the deletion of "painting", while "image" is
  // still deleted.
  Files::Save("painting", "2", Previous::Keep);  // the player has begun the painting again
  EXPECT_EQ(ReadAfterKill({"list", "painting", "image"}), (std::vector<std::string>{"without it", "2", ""}));
  {
    // This group saves nothing that its deletions could wait for. The fault still expects to find
    // the list when "painting" is deleted, so "list" has to go after it.
    const Files::Together withoutASuccessor;
    Files::Delete("painting");
    Files::Delete("list");
  }
  EXPECT_EQ(ReadAfterKill({"list", "painting", "image"}), (std::vector<std::string>{"", "", ""}));
  Files::SetFault({});
}

// HasRefusedWork() must also count work that is being retried. Otherwise the game could close at that moment
// without a warning.
TEST(Files, HasRefusedWorkIncludesSavesBeingRetried)
{
  Application app;
  std::vector<bool> wouldBeLost;
  Files::SetFault([&](Step step, const std::string& path) {
    // Asks at the moment of each write. The first attempt hasn't been refused before and gives
    // false. The retry and the save that replaces refused content give true.
    if (step != Step::Write || !path.ends_with("work"))
      return 0;
    wouldBeLost.push_back(Files::HasRefusedWork());
    // EIO instead of ENOSPC, because work that failed for another reason than a full disk counts
    // as refused too.
    return EIO;
  });
  Files::Save("work", "1", Previous::Keep);
  Files::WaitForAll();
  Files::TryAgain();
  Files::WaitForAll();
  Files::Save("work", "2", Previous::Keep);  // replaces the refused content
  Files::WaitForAll();
  EXPECT_EQ(wouldBeLost, (std::vector{false, true, true}));
  Files::SetFault({});
  Files::TryAgain();
  Files::WaitForAll();
  EXPECT_FALSE(Files::HasRefusedWork());
}

TEST(Files, GroupSavesItsOtherFilesIfAnImageFails)
{
  Application app;
  const Tracked owner;
  std::vector<bool> answers;
  const auto answer = [&](bool isHeld) { answers.push_back(isHeld); };
  // The list of a group stores names as JSON text. This name has a byte that isn't valid UTF-8 and
  // a "%41" that could be taken for an encoded "A", and it must come back unchanged.
  const std::string odd = "no text \xff %41";
  {
    const Files::Together together;
    Files::Save("claim", "1", Previous::Keep);
    Files::Save(odd, "1", Previous::Keep);
    // An exception while making the content costs only this file, which is answered with false.
    // "props" is saved after both failing files to show that the group goes on.
    Files::Save(
        &owner, "thumbnail", []() -> std::string { throw std::runtime_error("damaged"); }, Previous::Drop,
        answer);
    Files::Save(
        "image", []() -> std::string { throw std::runtime_error("damaged"); }, Previous::Derived);
    Files::Save(
        &owner, "props", [] { return std::string("1"); }, Previous::Keep, answer);
  }
  EXPECT_EQ(ReadAfterKill({"claim", odd, "props", "thumbnail"}),
            (std::vector<std::string>{"1", "1", "1", ""}));
  app.Step();
  EXPECT_EQ(answers, (std::vector{false, true}));
}

TEST(Files, FilesAndFoldersInTheWayAreRenamed)
{
  Application app;
  // Here a folder has the name of a file to be saved, and below a file has the name of a folder
  // that is needed. Both must be moved to a name with ".bad", together with their content.
  std::filesystem::create_directories(Files::DataFolder() + "claim/inside");
  for (const char* const bytes : {"1", "2"}) {
    const Files::Together together;
    Files::Save("claim", bytes, Previous::Keep);
    Files::Save("props", bytes, Previous::Keep);
  }
  std::ofstream(Files::DataFolder() + "folder") << "no folder";
  Files::Save("folder/inside/other", "1");
  EXPECT_EQ(ReadAfterKill({"claim", "props", "folder/inside/other"}),
            (std::vector<std::string>{"2", "2", "1"}));
  EXPECT_TRUE(std::filesystem::exists(Files::DataFolder() + "claim.bad/inside"));
  EXPECT_EQ(Files::Read("folder.bad"), "no folder");
}

// Once the list of a group is on the disk, its files must reach their places, even if there are errors or the
// game is killed.
TEST(Files, HalfWrittenGroupIsCompletedByARetryOrRestart)
{
  const LastingFolder folder;
  {
    Application app({.dataFolder = folder.path});
    // "claim" gets to its place but "props" doesn't, so the group is half finished. Saves outside
    // the group, such as "other", must still be written.
    Files::SetFault([](Step step, const std::string& path) {
      return step == Step::Replace && path.ends_with("props") ? EIO : 0;
    });
    {
      const Files::Together together;
      Files::Save("claim", "1", Previous::Keep);
      Files::Save("props", "1", Previous::Keep);
    }
    Files::Save("other", "1");
    EXPECT_EQ(ReadAfterKill({"claim", "props", "other"}), (std::vector<std::string>{"1", "", "1"}));
    EXPECT_EQ(Files::Read("props"), "1");
    // Has to come before the retry. Afterwards the group is complete, and a restart would have
    // nothing left to do.
    const LastingFolder killed(folder.path);
    Files::SetFault({});
    Files::TryAgain();
    EXPECT_EQ(ReadAfterKill({"props"}), std::vector<std::string>{"1"});
    std::filesystem::copy(killed.path, folder.path + "/later", std::filesystem::copy_options::recursive);
  }
  // This Application starts from the folder alone, so it has to complete "props" with the help of
  // the list stored there.
  Application app({.dataFolder = folder.path + "/later"});
  EXPECT_EQ(ReadAfterKill({"claim", "props"}), (std::vector<std::string>{"1", "1"}));
}

// The data folder may come from another person, who could have written anything into the list of files to
// move.
TEST(Files, ForgedRecoveryListCannotMoveOutsideFiles)
{
  const LastingFolder folder;
  const std::filesystem::path data = folder.path + "/data";
  std::filesystem::create_directory(data);
  // Each entry has a matching checksum, so only its path or its ending can be the reason not to
  // move it. An absolute path replaces data in the expression data / path, so that file lies
  // outside the data folder, just like "../beside".
  const struct {
    std::string path, ending;
    bool isMoved;
  } files[] = {{"own", ".tmp", true},
               {"own2", ".2.tmp", true},
               {"notes", ".txt", false},
               {"../beside", ".tmp", false},
               {folder.path + "/absolute", ".tmp", false}};
  std::string list;
  for (const auto& [path, ending, isMoved] : files) {
    std::ofstream(data / (path + ending)) << "1";
    list += list.empty() ? "[" : ",";
    list += R"({"path":")" + path + R"(","ending":")" + ending + R"(","md5":")" + Md5::Hex("1") + "\"}";
  }
  std::ofstream(data / "together") << list + "]";
  Application app({.dataFolder = data});
  Files::WaitForAll();
  for (const auto& [path, ending, isMoved] : files)
    EXPECT_EQ(std::filesystem::exists(data / path), isMoved) << path;
}

// The files "claim" and "reward" are saved as a group, but the last step fails for "reward". Whatever is
// saved afterwards, and wherever the power is cut, "claim" must never exist without "reward".
TEST(Files, HalfWrittenGroupSurvivesAPowerCut)
{
  PowerCuts cuts({.lastConfirmed = 6, .cuts = 0});
  cuts.Play([](Application&, PowerCuts::Child& child) {
    const auto save = [](std::initializer_list<const char*> paths, const char* bytes) {
      const Files::Together together;
      for (const char* const path : paths)
        Files::Save(path, bytes, Previous::Keep);
    };
    // Called six times, in agreement with lastConfirmed. The number tells the check below how far
    // the writing had surely come.
    auto confirm = [&, number = 0]() mutable {
      Files::WaitForAll();
      child.Confirm(++number);
    };
    save({"claim", "reward"}, "1");
    confirm();
    Files::SetFault([](Step step, const std::string& path) {
      return step == Step::Replace && path.ends_with("reward") ? EIO : 0;
    });
    save({"claim", "reward"}, "2");
    confirm();
    save({"other", "another"}, "1");
    confirm();
    save({"reward"}, "3");
    confirm();
    Files::TryAgain();
    confirm();
    Files::SetFault({});
    Files::TryAgain();
    confirm();
  });
  cuts.Check([](Application&, int confirmed) {
    const std::string claim = Files::Read("claim"), reward = Files::Read("reward");
    const std::string both = claim + reward;
    // The second group makes "claim" and "reward" "2", and later "reward" alone becomes "3". So
    // "23" is allowed, but "21" would be half a group and "13" a newer reward with an old claim.
    EXPECT_TRUE(both.empty() || both == "11" || both == "22" || both == "23") << both;
    // As strings, "" < "11" < "22" < "23", so this demands at least the confirmed state. Before
    // the sixth confirmation the second group may be unfinished, so "11" is enough until then.
    EXPECT_GE(both, confirmed >= 1 ? "11" : "");
    EXPECT_GE(both, confirmed >= 6 ? "23" : "");
    EXPECT_EQ(Files::Read("other"), Files::Read("another"));
  });
}

// A file that can't be read must not be replaced by its previous copy. That copy is older, but would count as
// the newest from then on.
TEST(Files, UnreadableFilesAreNotReplacedByOlderCopies)
{
  Application app;
  const std::string file = Files::DataFolder() + "saves/work";
  // The files can't be read as long as the returned object exists. A shared_ptr<void> remembers
  // how to destroy its object, so it can hold the different types.
  const std::pair<const char*, std::function<std::shared_ptr<void>()>> ways[] = {
      {"an error", [&] { return std::make_shared<Unreadable>(file); }},
      {"an error of the copy before a damaged one",
       [&] {
         std::filesystem::resize_file(file, 2);
         return std::make_shared<Unreadable>(file + ".old");
       }},
      {"no rights", [] { return std::make_shared<WithoutRights>(Files::DataFolder() + "saves"); }},
#ifndef __SANITIZE_ADDRESS__  // the sanitizer needs file handles itself and reports false errors without them
      {"no handles", [] { return std::make_shared<WithoutHandles>(); }},
#endif
  };
  std::string ended;
  Files::ChangeHooks(
      [&](Files::Hooks& hooks) { hooks.endUnreadable = [&](const std::string& path) { ended = path; }; });
  // Accepts "old" as well as "new", so a silent return to the older copy would look like a
  // success.
  const auto use = [](const std::string& bytes) { return bytes.size() == 3; };
  for (const auto& [name, begin] : ways) {
    SCOPED_TRACE(name);
    for (const char* const bytes : {"old", "new"}) {
      Files::Save("saves/work", bytes, Previous::Keep);
      Files::WaitForAll();
    }
    auto unreadable = begin();
    // TryLoad() only reports the state, whereas Load() also calls endUnreadable with the full
    // path. The hook just notes the path and returns, so the test can go on.
    EXPECT_EQ(Files::TryLoad("saves/work", use), Files::Found::Unreadable);
    EXPECT_EQ(ended, "");
    EXPECT_FALSE(Files::Load("saves/work", use));
    EXPECT_EQ(std::exchange(ended, ""), file);
    // Makes the files readable again. The second way then loads the previous copy, because it has
    // cut the file itself to two bytes.
    unreadable = nullptr;
    EXPECT_TRUE(Files::Load("saves/work", use));
    Files::WaitForAll();
  }
  EXPECT_EQ(ReadFromDisk("saves/work"), "new");
}

TEST(Files, LockDataFolderFailsOnlyIfAnotherProgramHoldsIt)
{
  // Only EWOULDBLOCK means that another program has the lock. With the other errors locking
  // doesn't work at all, and the folder must still count as ours.
  for (const auto& [error, isOurs] :
       {std::pair(ENOLCK, true), {EOPNOTSUPP, true}, {EBADF, true}, {EWOULDBLOCK, false}}) {
    const Application app;
    lockError = error;
    EXPECT_EQ(Files::LockDataFolder(), isOurs) << error;
    lockError = 0;
  }
}

// A lock file that was restored from a backup can be read-only or have no rights at all. It must still be
// possible to lock the data folder.
TEST(Files, LockDataFolderWorksWithAReadOnlyLockFile)
{
  constexpr uid_t nobody = 65534;
  const uid_t user = geteuid();
  for (const mode_t rights : {0444, 0}) {
    const LastingFolder folder;
    const std::string lock = folder.path + "/lock";
    std::ofstream(lock).close();
    chmod(lock.c_str(), rights);
    if (user == 0) {  // root has all rights, so the test goes on as another user
      // The folder changes its owner too, because creating or replacing files in it depends on the
      // rights to the folder.
      for (const std::string& path : {folder.path, lock})
        ASSERT_EQ(chown(path.c_str(), nobody, nobody), 0);
      ASSERT_EQ(seteuid(nobody), 0);
    }
    {
      const Application app({.dataFolder = folder.path});
      EXPECT_TRUE(Files::LockDataFolder()) << rights;
    }
    // Back to the first user once the Application has ended. The next round may need root again
    // for chown().
    ASSERT_EQ(seteuid(user), 0);
  }
}

// Another user has locked the data folder with a lock file that this user can't open. The folder must stay
// locked until the other user releases it.
TEST(Files, LockDataFolderRespectsTheLockOfAnotherUser)
{
  constexpr uid_t nobody = 65534;
  if (geteuid() != 0)
    GTEST_SKIP() << "only the superuser can be two users";
  const LastingFolder folder;
  // Lets the other user change everything in the folder, even replace the lock file, and still the
  // lock must be respected.
  chmod(folder.path.c_str(), 0777);
  // With this mask the new lock file gives no rights to other users. The old mask is put back at
  // once, because it applies to the whole process.
  const mode_t rights = umask(077);
  auto first = std::make_unique<Disk::LockFile>(folder.path + "/lock");
  umask(rights);
  ASSERT_EQ(flock(*first, LOCK_EX | LOCK_NB), 0);
  ASSERT_EQ(seteuid(nobody), 0);
  {
    const Application app({.dataFolder = folder.path});
    EXPECT_FALSE(Files::LockDataFolder());
    first = nullptr;
    EXPECT_TRUE(Files::LockDataFolder());
  }
  ASSERT_EQ(seteuid(0), 0);
}

TEST(Files, DamagedFilesAreKeptUnderDifferentNames)
{
  Application app;
  for (const char* const bytes : {"1", "2", "3"}) {
    Files::Save("work", bytes);
    Files::WaitForAll();
    // Refuses the content. There is no previous copy either, so the file is set aside under the
    // next free name: "work.bad", "work.2.bad", "work.3.bad".
    Files::Load("work", [](const std::string&) { return false; });
    Files::WaitForAll();
  }
  const std::string file = Files::DataFolder() + "work";
  // A link to itself exists but can't be opened, so it is neither missing nor damaged. The next
  // save has to move it away, and is_symlink() then looks at the link without following it.
  std::filesystem::create_symlink(file, file);
  EXPECT_EQ(Files::TryLoad("work", [](const std::string&) { return true; }), Files::Found::Unreadable);
  Files::Save("work", "4", Previous::Keep);
  EXPECT_EQ(ReadAfterKill({"work.bad", "work.2.bad", "work.3.bad", "work"}),
            (std::vector<std::string>{"1", "2", "3", "4"}));
  EXPECT_TRUE(std::filesystem::is_symlink(file + ".4.bad"));
  // The files that were set aside don't appear in List(), but deleting "work" removes them too,
  // including the link.
  EXPECT_EQ(Files::List(""), std::vector<std::string>{"work"});
  Files::Delete("work");
  Files::WaitForAll();
  EXPECT_TRUE(std::filesystem::is_empty(Files::DataFolder()));
}

// A damaged file is renamed by adding ".bad". Here the new name would be too long for the file system.
TEST(Files, DamagedFileStaysIfItCannotBeRenamed)
{
  const Application app;
  // 252 letters and ".bad" make 256 bytes, one more than the usual limit of 255 for a name.
  const std::string path = Files::DataFolder() + std::string(252, 'x'), next = Files::DataFolder() + "next";
  std::ofstream(path) << "damaged";
  std::ofstream(next) << "new";
  EXPECT_EQ(Disk::SetAside(path, next), ENAMETOOLONG);
  EXPECT_EQ(Files::Read(path), "damaged");
}

// SafeName() returns "" for a forbidden name. The path then ends with a slash and means the folder, which
// must not be deleted.
TEST(Files, DeletingAnEmptyNameDeletesNothing)
{
  Application app;
  Files::Save("pictures/a", "a");
  Files::Delete("pictures/" + SafeName("../x"));
  Files::Delete("");
  Files::DeleteFolder("");
  Files::DeleteFolder("..");
  // Waits for the queued deletions before it looks, so a wrong one would be noticed.
  EXPECT_EQ(ReadFromDisk("pictures/a"), "a");
}

TEST(Files, SafeNameRejectsPathsAndSpecialCharacters)
{
  // Only "." and ".." as whole names have a special meaning. Dots elsewhere, spaces and letters
  // outside ASCII are kept.
  for (const char* name : {"a", "pic_1.png", "\u00e4 b", "...", ".hidden", "a..b"})
    EXPECT_EQ(SafeName(name), name);
  // The length 3 is needed, because without it the string would end at the zero byte and be the
  // valid name "a".
  const std::string zero("a\0b", 3), longest(300, 'a');
  for (const std::string_view name : {"", ".", "..", "../x", "a/b", "a\\b", "/", "a\nb", "\x7f", "C:"})
    EXPECT_EQ(SafeName(name), "") << name;
  EXPECT_EQ(SafeName(zero), "");
  EXPECT_EQ(SafeName(longest), "");
}
