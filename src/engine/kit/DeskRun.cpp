/*
 * Runs a program as a child process and plays it from outside, through simulated X input and the
 * pixels on the display. The constructor starts the process and sends its output to a file in
 * memory. WaitForWindow() must succeed before points are used, because it stores the window by
 * which they are converted. WaitForEnd() collects the exit code and the output and gives up the
 * process, so that the destructor has nothing left to kill.
 */
#include "engine/kit/DeskRun.h"

#include <X11/Xlib.h>
#include <X11/Xutil.h>
#include <X11/extensions/XTest.h>
#include <fcntl.h>
#include <spawn.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <thread>
#include <utility>
#include <vector>

namespace engine {

using namespace std::chrono_literals;
using Steady = std::chrono::steady_clock;

// Connection to the X display and the program's window there.
struct DeskRun::Desk {
  // Ignores X11 errors, which occur if a window closes while it is being examined.
  Desk() : lastHandler(XSetErrorHandler([](::Display*, XErrorEvent*) { return 0; }))
  {
    if (!display)
      throw std::runtime_error("There is no display");
  }
  ~Desk()
  {
    // Closing the display can still report errors of earlier requests, so the old handler returns
    // only afterwards.
    XCloseDisplay(display);
    XSetErrorHandler(lastHandler);
  }

  ::Window FindWindow() const
  {
    ::Window root = 0, parent = 0, *children = nullptr, found = 0;
    unsigned count = 0;
    XQueryTree(display, DefaultRootWindow(display), &root, &parent, &children, &count);
    // X lists the children from bottom to top, so the last viewable one is the topmost window. If
    // a window has closed in the meantime, its attributes stay zero, which means unmapped, and it
    // is skipped.
    for (unsigned i = 0; i < count; ++i) {
      XWindowAttributes attributes{};
      XGetWindowAttributes(display, children[i], &attributes);
      if (attributes.map_state == IsViewable)
        found = children[i];
    }
    if (children)
      XFree(children);
    return found;
  }

  // Converts a point in the window to pixels of the whole display, where y points down.
  Vec2Int Find(Vec2 point) const
  {
    XWindowAttributes window{};
    XGetWindowAttributes(display, this->window, &window);
    // For a window of 768 x 1024 pixels at (100, 50), the point (768, 512) has the share (0.5,
    // 0.25) and becomes the pixel (100 + 384, 50 + 768) = (484, 818).
    const Vec2 share = point / Vec2(logicalSize);
    return {window.x + int(share.x * window.width), window.y + int((1 - share.y) * window.height)};
  }

  void Button(unsigned number, bool isDown) const
  {
    XTestFakeButtonEvent(display, number, isDown, CurrentTime);
    XFlush(display);
  }

  ::Display* const display = XOpenDisplay(nullptr);
  const XErrorHandler lastHandler;
  ::Window window = 0;
};

// Replaces xdg-open by an empty script, so that tests open no browser on the developer's desktop.
static void MakeOpener(const std::string& path)
{
  std::ofstream(path) << "#!/bin/sh\n";
  std::filesystem::permissions(path, std::filesystem::perms::owner_all);
}

DeskRun::DeskRun(const std::string& program, const std::string& home) : m_desk(std::make_unique<Desk>())
{
  MakeOpener(home + "/xdg-open");
  const std::string path = std::filesystem::read_symlink("/proc/self/exe").replace_filename(program);
  // The env command removes the XDG folders, which would otherwise take precedence over HOME. The
  // home folder comes first in PATH, so that the empty xdg-open there is found before the real
  // one.
  std::vector<std::string> command{"/usr/bin/env",
                                   "-u",
                                   "XDG_DATA_HOME",
                                   "-u",
                                   "XDG_CONFIG_HOME",
                                   "HOME=" + home,
                                   "PATH=" + home + ":/usr/bin:/bin",
                                   "SDL_AUDIODRIVER=dummy",
                                   path};
  // Unlike a pipe, a file in memory can't fill up and block the program while nobody reads. The
  // descriptor itself closes in the child, but its copies made by dup2 stay open as standard
  // output and error.
  m_output = memfd_create("output", MFD_CLOEXEC);
  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  posix_spawn_file_actions_adddup2(&files, m_output, STDOUT_FILENO);
  posix_spawn_file_actions_adddup2(&files, m_output, STDERR_FILENO);
  // These pointers refer to the strings in "command", which must stay unchanged until the process
  // has been spawned.
  std::vector<char*> arguments;
  for (std::string& word : command)
    arguments.push_back(word.data());
  arguments.push_back(nullptr);
  const int error = posix_spawn(&m_process, arguments[0], &files, nullptr, arguments.data(), environ);
  posix_spawn_file_actions_destroy(&files);
  if (error != 0)
    throw std::runtime_error(path + " doesn't start");
}

DeskRun::~DeskRun()
{
  // The check matters: after WaitForEnd() the number is -1, and kill() with -1 would signal every
  // process it may reach.
  if (m_process > 0) {
    kill(m_process, SIGKILL);
    waitpid(m_process, nullptr, 0);
  }
  close(m_output);
}

bool DeskRun::IsRunning() const
{
  // WNOWAIT leaves the exit status in place for the later waitpid(). With WNOHANG, waitid() also
  // returns 0 while the child is still running, and only a process number of 0 tells this apart
  // from an ended child.
  siginfo_t info{};
  return m_process > 0 && waitid(P_PID, id_t(m_process), &info, WEXITED | WNOWAIT | WNOHANG) == 0 &&
         info.si_pid == 0;
}

bool DeskRun::WaitForWindow(double seconds)
{
  const auto end = Steady::now() + std::chrono::duration<double>(seconds);
  while (IsRunning() && Steady::now() < end) {
    if ((m_desk->window = m_desk->FindWindow()))
      return true;
    std::this_thread::sleep_for(5ms);
  }
  return false;
}

void DeskRun::MoveMouse(Vec2 point)
{
  const Vec2Int place = m_desk->Find(point);
  XTestFakeMotionEvent(m_desk->display, -1, place.x, place.y, CurrentTime);
  XFlush(m_desk->display);
}

void DeskRun::Press()
{
  m_desk->Button(1, true);
}

void DeskRun::Lift()
{
  m_desk->Button(1, false);
}

void DeskRun::Click(Vec2 point)
{
  MoveMouse(point);
  Press();
  // Holds the button for a moment, so that press and release don't arrive together.
  std::this_thread::sleep_for(50ms);
  Lift();
}

void DeskRun::TurnWheel(int notches)
{
  // X has no wheel events of this kind: each notch is a press and release of button 4 (up) or 5
  // (down).
  for (int i = 0; i < std::abs(notches); ++i) {
    for (const bool isDown : {true, false})
      m_desk->Button(notches > 0 ? 4 : 5, isDown);
  }
}

void DeskRun::PressKey(const char* name)
{
  const KeyCode key = XKeysymToKeycode(m_desk->display, XStringToKeysym(name));
  for (const bool isDown : {true, false})
    XTestFakeKeyEvent(m_desk->display, key, isDown, CurrentTime);
  XFlush(m_desk->display);
}

Color32 DeskRun::See(Vec2 point) const
{
  const Vec2Int place = m_desk->Find(point);
  // Reads from the root window, so the result is what the display shows there, even if another
  // window covers the program.
  XImage* const image = XGetImage(m_desk->display, DefaultRootWindow(m_desk->display), place.x, place.y, 1, 1,
                                  AllPlanes, ZPixmap);
  if (!image)
    return {};
  // The shifts below expect a display with 8 bits per channel and red in the highest of the three
  // bytes.
  const unsigned long pixel = XGetPixel(image, 0, 0);
  XDestroyImage(image);
  return {std::uint8_t(pixel >> 16), std::uint8_t(pixel >> 8), std::uint8_t(pixel), 255};
}

void DeskRun::PlayAtRandom(double seconds, std::minstd_rand& random, bool mayLeave)
{
  const auto end = Steady::now() + std::chrono::duration<double>(seconds);
  const auto choose = [&random](int count) { return int(random() % unsigned(count)); };
  const auto choosePoint = [&] { return Vec2(choose(logicalSize.x), choose(logicalSize.y)); };
  const auto wait = [&](int milliseconds) {
    std::this_thread::sleep_for(std::chrono::milliseconds(choose(milliseconds)));
  };
  while (Steady::now() < end && IsRunning()) {
    // Of the 20 equally likely values, 0 to 10 click, 11 to 14 drag, 15 to 17 turn the wheel, and
    // 18 and 19 press Escape if allowed.
    const int what = choose(20);
    const Vec2 point = choosePoint();
    MoveMouse(point);
    if (what < 11) {
      Press();
      wait(100);
      Lift();
    } else if (what < 15) {
      const Vec2 goal = choosePoint();
      Press();
      // Moves in ten steps of a tenth of the way each, so that the program sees a drag and not a
      // single jump.
      for (int step = 1; step <= 10; ++step) {
        std::this_thread::sleep_for(10ms);
        MoveMouse(Lerp(point, goal, step / 10.0f));
      }
      Lift();
    } else if (what < 18) {
      // Gives -4 to 4 notches; 0 leaves the wheel alone.
      TurnWheel(choose(9) - 4);
    } else if (mayLeave) {
      PressKey("Escape");
    }
    // One pause in 20 can last 3 seconds, like that of a player who only looks.
    wait(what == 19 ? 3000 : 300);
  }
}

void DeskRun::AskToEnd(Way way)
{
  if (!IsRunning())
    return;
  if (way != Way::Cross) {
    kill(m_process, way == Way::Terminal ? SIGHUP : SIGTERM);
    return;
  }
  // A close button doesn't destroy the window but sends it this message, so the program can still
  // save or refuse.
  const auto atom = [this](const char* name) { return XInternAtom(m_desk->display, name, False); };
  XEvent event{};
  event.xclient.type = ClientMessage;
  event.xclient.window = m_desk->window;
  event.xclient.message_type = atom("WM_PROTOCOLS");
  event.xclient.format = 32;
  event.xclient.data.l[0] = long(atom("WM_DELETE_WINDOW"));
  XSendEvent(m_desk->display, m_desk->window, False, NoEventMask, &event);
  XFlush(m_desk->display);
}

DeskRun::End DeskRun::WaitForEnd()
{
  End end;
  const auto start = Steady::now();
  // A program that hasn't ended after 60 seconds is killed below; the exit code then stays -1,
  // since a signal ended it.
  while (IsRunning() && Steady::now() < start + 60s)
    std::this_thread::sleep_for(2ms);
  end.seconds = std::chrono::duration<double>(Steady::now() - start).count();
  if (IsRunning())
    kill(m_process, SIGKILL);
  int status = 0;
  // Reaps the process and forgets its number in one step, so that IsRunning() and the destructor
  // leave it alone from now on.
  waitpid(std::exchange(m_process, -1), &status, 0);
  if (WIFEXITED(status))
    end.code = WEXITSTATUS(status);
  // The end of the file gives the size. The text is then read from offset 0, and the second resize
  // cuts it to what was really read.
  end.output.resize(std::size_t(lseek(m_output, 0, SEEK_END)));
  end.output.resize(std::size_t(pread(m_output, end.output.data(), end.output.size(), 0)));
  return end;
}

}  // namespace engine
