#pragma once

#include <string>

#include "framework/SceneSingleton.h"

namespace vessa {

// Shows and hides one window by two keys.
class UITestOpen : public SceneSingleton<UITestOpen> {
public:
  void SetWindow(const std::string& name) { windowClass = name; }
  // The class of that name, or with "Panel_" before it; empty: there is none.
  std::string GetWindowType() const;
  std::string Open();  // what it lacks; empty: it opens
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
