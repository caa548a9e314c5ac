#include "engine/kit/VirtualScreen.h"

#include <fcntl.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdlib>
#include <stdexcept>

// Leak detection is off while a VirtualScreen exists: the window system's libraries keep memory and are
// unloaded, so the owner of a leak can't be found. Tests without a window find the game's own leaks.
#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/lsan_interface.h>
#else
static void __lsan_disable() {}
static void __lsan_enable() {}
#endif

namespace engine {

VirtualScreen::VirtualScreen(int width, int height)
{
  __lsan_disable();
  int pipe[2];
  if (pipe2(pipe, O_CLOEXEC) != 0)
    throw std::runtime_error("No pipe can be created for Xvfb");
  const std::string size = std::to_string(width) + "x" + std::to_string(height) + "x24";
  m_server = fork();
  if (m_server == 0) {
    prctl(PR_SET_PDEATHSIG, SIGTERM);  // ends Xvfb even if the test crashes
    const int nowhere = open("/dev/null", O_WRONLY);
    dup2(nowhere, STDOUT_FILENO);
    dup2(nowhere, STDERR_FILENO);
    dup2(pipe[1], 3);
    execlp("Xvfb", "Xvfb", "-displayfd", "3", "-screen", "0", size.c_str(), "-nolisten", "tcp",
           "-noreset",  // otherwise Xvfb refuses new programs for a moment after the last one has ended
           nullptr);
    _exit(1);
  }
  close(pipe[1]);

  std::string number;  // display number, written by Xvfb when it is ready
  for (char letter = 0; read(pipe[0], &letter, 1) == 1 && letter != '\n';)
    number += letter;
  close(pipe[0]);
  if (number.empty())
    throw std::runtime_error("Xvfb doesn't start");
  if (const char* const display = std::getenv("DISPLAY"))
    m_lastDisplay = display;
  setenv("DISPLAY", (":" + number).c_str(), 1);
}

VirtualScreen::~VirtualScreen()
{
  if (m_lastDisplay.empty())
    unsetenv("DISPLAY");
  else
    setenv("DISPLAY", m_lastDisplay.c_str(), 1);
  kill(m_server, SIGTERM);
  waitpid(m_server, nullptr, 0);
  __lsan_enable();
}

}  // namespace engine
