#pragma once

#include <gtest/gtest.h>

#include "app/Modules.h"
#include "engine/app/Application.h"
#include "engine/kit/StepFor.h"
#include "engine/scene/Templates.h"
#include "ui/windows/UIManager.h"

namespace vessa {

// Starts a game with all modules and the window manager.
struct WindowTest : testing::Test {
  explicit WindowTest(const RunOptions& options = {}) : app(options)
  {
    RegisterModules();
    UIManager::Instance();
  }

  static UIManager& Manager() { return *UIManager::Instance(); }
  void Wait(float seconds) { StepFor(app, seconds); }
  // Registers a window class with a template: a card with a button in the middle of the screen.
  template <class Window>
  static void RegisterWithButton(const std::string& more = "")
  {
    const std::string name(Window::className);
    Templates::SetText("ui/" + name, "<object name='" + name + "' rect='fill'><Canvas/><" + name + "/>" +
                                         "<object name='card' rect='center 600, middle 600'><Image/>" +
                                         "<object name='button' rect='center 200, middle 100'>"
                                         "<Image/><Button/></object></object>" +
                                         more + "</object>");
    UIManager::RegisterWindow<Window>();
  }

  Application app;
};

}  // namespace vessa
