#pragma once

#include <functional>
#include <string>
#include <vector>

#include "framework/Engine.h"

namespace vessa {

// How a window opens with something to show. One without a sample needs nothing for that but its name.
struct WindowSample {
  std::string window;
  std::function<void()> open;
  bool isOverPicture = false;  // it belongs on the painting screen
  bool ignoresBack = false;    // only what it asks for leads on
  // When it comes, for one that nobody can open by itself: "while a picture is opened".
  std::string comesOnly = {};
  // What it belongs to: an option begins that, and the window waits until it is there.
  struct Event {
    std::string option;
    std::function<bool()> isOpen;
  };
  Event event = {};
};

// From here the console opens windows, and from here the tests and the benchmark take them that look at every
// window of the game. Each feature brings its own samples, in windows/FEATURE.cpp.
namespace WindowSamples {

void Add(std::vector<WindowSample> samples);
std::vector<WindowSample> GetAll();  // of each registered window

// Returns what it lacks; empty: it opens.
std::string Open(const std::string& window);

}  // namespace WindowSamples

}  // namespace vessa
