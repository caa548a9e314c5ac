#pragma once

#include <string>

#include "framework/SceneSingleton.h"

namespace vessa {

// Opens and closes a window with two keys.
class UITestOpen : public SceneSingleton<UITestOpen> {
public:
  void SetWindow(const std::string& name) { windowClass = name; }
  // Returns the registered window class with this name, or with "Panel_" before it. Empty: there is none.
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
