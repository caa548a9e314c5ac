/*
 * Runs one test in two roles. The parent makes a temporary folder and shared memory, and for each
 * kill it starts its own executable again, filtered to this test, with an environment variable
 * that tells the child its role. The child maps the same memory, plays, and leaves the process
 * from Play(), while the parent waits a random time, kills it and opens the data folder itself.
 * Both must create their KillRuns in the same order within the test, because the number decides
 * which one the child plays.
 */
#include "engine/kit/KillRuns.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <cmath>
#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <random>
#include <sstream>
#include <thread>
#include <vector>

namespace engine {

// What a child process reports to its parent. It lies in shared memory, so it survives the kill.
struct KillRuns::Child::Shared {
  std::atomic<int> confirmed = 0;
  std::atomic<bool> hasStarted = false;
};

int KillRuns::Child::Confirmed() const
{
  return m_shared->confirmed;
}

void KillRuns::Child::Confirm(int number)
{
  m_shared->confirmed = number;
}

// Name of an environment variable that the child process gets. It holds the number of the KillRuns within the
// test, the file descriptor of the shared memory and the data folder.
static const std::string variable = "KILLED_CHILD";

static int CountInTest(const std::string& test)
{
  static std::string last;
  static int count = 0;
  // The exchange returns the previous name, so the count restarts at 1 when the test changes: A,
  // A, B gives 1, 2, 1.
  count = std::exchange(last, test) == test ? count + 1 : 1;
  return count;
}

KillRuns::KillRuns(const Options& options, std::string test)
    : m_options(options), m_test(std::move(test)), m_number(CountInTest(m_test))
{
  const char* const fromParent = std::getenv(variable.c_str());
  m_isChild = fromParent != nullptr;
  if (m_isChild) {
    int number = 0;
    std::istringstream words(fromParent);
    words >> number >> m_memory >> m_options.run.dataFolder;
    // Leaves m_shared null but m_isChild true, so Play(), Check() and the destructor do nothing
    // here.
    if (number != m_number)
      return;  // another KillRuns of this test started the child
  } else {
    std::string folder = std::filesystem::temp_directory_path() / "killed-XXXXXX";
    m_folder = mkdtemp(folder.data());
    if (m_options.run.dataFolder.empty())
      m_options.run.dataFolder = m_folder + "/data";
    // Without a close-on-exec flag the descriptor stays open in the child, under the number that
    // StartChild() passes on.
    m_memory = memfd_create("killed", 0);
    // A new memory file is empty and can't be used until it has a size. The added bytes are zero,
    // so nothing counts as confirmed.
    ftruncate(m_memory, sizeof(Child::Shared));
  }
  void* const memory = mmap(nullptr, sizeof(Child::Shared), PROT_READ | PROT_WRITE, MAP_SHARED, m_memory, 0);
  m_child.m_shared = static_cast<Child::Shared*>(memory);
}

KillRuns::~KillRuns()
{
  if (!m_child.m_shared)
    return;
  munmap(m_child.m_shared, sizeof(Child::Shared));
  close(m_memory);
  std::filesystem::remove_all(m_folder);
}

void KillRuns::Play(const std::function<void(Application&, Child&)>& play)
{
  if (!m_isChild || !m_child.m_shared)
    return;
  prctl(PR_SET_PDEATHSIG, SIGKILL);
  // Set before the game is created, so a kill can also hit the game's own start.
  m_child.m_shared->hasStarted = true;
  {
    Application app(m_options.run);
    play(app, m_child);
  }
  // Skips the rest of the test in the child. The status 1 makes PlayAndKill() throw.
  std::_Exit(testing::Test::HasFailure() ? 1 : 0);
}

int KillRuns::StartChild() const
{
  const std::string filter = "--gtest_filter=" + m_test;
  const std::string own = variable + "=" + std::to_string(m_number) + " " + std::to_string(m_memory) + " " +
                          m_options.run.dataFolder;
  const char* const arguments[] = {"child", filter.c_str(), nullptr};
  std::vector<char*> environment{const_cast<char*>(own.c_str())};
  for (char** entry = environ; *entry; ++entry)
    environment.push_back(*entry);
  environment.push_back(nullptr);

  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  posix_spawn_file_actions_addopen(&files, 1, (m_folder + "/output").c_str(), O_WRONLY | O_CREAT | O_TRUNC,
                                   0600);
  posix_spawn_file_actions_adddup2(&files, 1, 2);
  pid_t child = -1;
  posix_spawn(&child, "/proc/self/exe", &files, nullptr, const_cast<char**>(arguments), environment.data());
  posix_spawn_file_actions_destroy(&files);
  return child;
}

void KillRuns::PlayAndKill(std::chrono::duration<float> time)
{
  using Clock = std::chrono::steady_clock;
  // Only this flag is reset. The confirmed number stays, because the data of earlier children must
  // still be there.
  m_child.m_shared->hasStarted = false;
  const pid_t child = StartChild();
  int status = 0;
  bool hasEnded = false;
  const auto wait = [&] {
    std::this_thread::sleep_for(std::chrono::microseconds(200));
    hasEnded = waitpid(child, &status, WNOHANG) != 0;
  };
  // Keeps the start of the process out of the random time.
  while (!hasEnded && !m_child.m_shared->hasStarted)
    wait();
  for (const auto start = Clock::now(); !hasEnded && Clock::now() - start < time;)
    wait();
  if (!hasEnded) {
    kill(child, SIGKILL);
    // Returns only when the child is gone, so nothing writes to the folder while Check() opens it.
    waitpid(child, &status, 0);
  } else if (status != 0) {
    std::ifstream output(m_folder + "/output");
    throw std::runtime_error("A child process failed before it was killed:\n" +
                             std::string(std::istreambuf_iterator(output), {}));
  }
}

void KillRuns::Check(const std::function<void(Application&, int confirmed)>& check)
{
  if (m_isChild)
    return;
  std::minstd_rand random(m_options.seed);
  const int times = std::getenv("FULL_TESTS") ? m_options.times : std::max(1, m_options.times / 10);
  const auto isFarEnough = [this] { return m_child.Confirmed() >= m_options.leastConfirmed; };
  for (int i = 0; i < times || (!isFarEnough() && i < 8 * times); ++i) {
    // Doubles after each full round. With 5 times and 0.3 seconds, runs 0 to 4 last up to 0.3,
    // runs 5 to 9 up to 0.6 and runs 35 to 39 up to 38.4 seconds.
    const float longest = std::ldexp(m_options.longestSeconds, i / times);
    PlayAndKill(std::chrono::duration<float>(longest * random() / random.max()));
    Application app(m_options.run);
    check(app, m_child.Confirmed());
  }
}

}  // namespace engine
