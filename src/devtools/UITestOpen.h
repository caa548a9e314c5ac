#pragma once

#include <string>

#include "framework/SceneSingleton.h"

namespace vessa {

// For developers: once a window has been chosen with SetWindow(), the key A opens it and D closes it.
class UITestOpen : public SceneSingleton<UITestOpen> {
public:
  void SetWindow(const std::string& name) { windowClass = name; }
  // Returns the class name of the chosen window, or "" if there is no such window. SetWindow() also accepts a
  // name without "Panel_".
  std::string GetWindowType() const;
  std::string Open();  // returns an error message; empty: the window opens
  void Close();

  void OnFrame() override;

protected:
  void OnInit() override {}

private:
  std::string namespaceName, windowClass;
  std::string openKeyCode = "A", closeKeyCode = "D";

  REFLECT_FIELDS(UITestOpen, namespaceName, windowClass, openKeyCode, closeKeyCode)
};

}  // namespace vessa
