#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <sstream>
#include <thread>

#include "bench/Bench.h"
#include "engine/kit/VirtualScreen.h"

using namespace bench;

namespace {

// The processor time of a process so far, of all its threads.
double TimeOf(pid_t process)
{
  std::ifstream file("/proc/" + std::to_string(process) + "/stat");
  std::string text;
  std::getline(file, text);
  std::istringstream fields(text.substr(text.rfind(')') + 2));  // from the third field on
  std::string skipped;
  for (int i = 3; i < 14; ++i)
    fields >> skipped;
  double user = 0, system = 0;
  fields >> user >> system;
  return (user + system) / double(sysconf(_SC_CLK_TCK));
}

// The game in its window, while nobody touches it. Drawn 60 times a second it would keep several cores busy.
void Rest(benchmark::State& state)
{
  namespace fs = std::filesystem;
  const engine::VirtualScreen screen;
  const std::string game = fs::read_symlink("/proc/self/exe").replace_filename("vessa");
  const std::string folder = fs::temp_directory_path() / ("rest-" + std::to_string(getpid()));
  for (auto _ : state) {
    const pid_t process = fork();
    if (process == 0) {
      setenv("SDL_AUDIODRIVER", "dummy", 1);
      execl(game.c_str(), game.c_str(), "--data-folder", folder.c_str(), nullptr);
      _exit(1);
    }
    std::this_thread::sleep_for(8s);
    const double before = TimeOf(process);
    std::this_thread::sleep_for(5s);
    SetFigure(state, "of a core", (TimeOf(process) - before) / 5, 0.1);
    kill(process, SIGKILL);
    waitpid(process, nullptr, 0);
    fs::remove_all(folder);
  }
}
BENCH(Rest, 60s)->Iterations(1);

}  // namespace
