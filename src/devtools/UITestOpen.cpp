/*
 * Opens and closes a chosen window, by key or through the public methods. Both ways resolve the
 * name with GetWindowType(); opening then goes through WindowSamples, while closing asks UIManager
 * directly.
 */
#include "devtools/UITestOpen.h"

#include "devtools/DebugOptions.h"
#include "devtools/WindowSamples.h"
#include "engine/base/Log.h"
#include "framework/CInput.h"
#include "ui/windows/UIManager.h"

namespace vessa {

std::string UITestOpen::GetWindowType() const
{
  if (windowClass.empty())
    return "";
  const std::string place = namespaceName.empty() ? "" : namespaceName + ".";
  // For the class "Foo" without a namespace, this tries "Foo" and then "Panel_Foo", so an exact
  // match wins.
  for (const std::string& name : {place + windowClass, place + "Panel_" + windowClass}) {
    if (UIManager::IsRegistered(name))
      return name;
  }
  Log::Warning("没有找到Panel, " + (namespaceName.empty() ? "" : "namespaceName = " + namespaceName + ", ") +
               "windowClass = " + windowClass);
  return "";
}

std::string UITestOpen::Open()
{
  const std::string name = GetWindowType();
  // An unresolved name is passed on as typed, so that the error message can quote it.
  return WindowSamples::Open(name.empty() ? windowClass : name);
}

void UITestOpen::Close()
{
  if (const std::string name = GetWindowType(); !name.empty())
    UIManager::Instance()->HideWindow(name);
}

void UITestOpen::OnFrame()
{
  if (CInput::GetKeyDown(openKeyCode) && !windowClass.empty()) {
    if (const std::string reason = Open(); !reason.empty())
      DebugOptions::ShowMessage(reason);
  }
  if (CInput::GetKeyDown(closeKeyCode))
    Close();
}

}  // namespace vessa
