#pragma once

#include <functional>
#include <string>
#include <vector>

#include "framework/Engine.h"

namespace vessa {

// Tells how a window can be opened with sample content. A window without a sample is opened by its name
// alone.
struct WindowSample {
  std::string window;
  std::function<void()> open;
  bool isOverPicture = false;  // whether the window needs an open picture
  bool ignoresBack = false;    // whether the back key doesn't close the window
  // When the game shows the window, such as "at the start", if it can't be opened directly; otherwise empty.
  std::string comesOnly = {};
  // The event to which the window belongs. "option" is the debug option that starts the event; the window
  // opens once isOpen() returns true.
  struct Event {
    std::string option;
    std::function<bool()> isOpen;
  };
  Event event = {};
};

// Opens any window of the game, for developers, tests and benchmarks. Each feature adds its samples in
// windows/FEATURE.cpp.
namespace WindowSamples {

void Add(std::vector<WindowSample> samples);
std::vector<WindowSample> GetAll();  // returns a sample for each registered window

// Returns an error message, or an empty text if the window opens.
std::string Open(const std::string& window);

}  // namespace WindowSamples

}  // namespace vessa
