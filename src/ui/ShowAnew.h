#pragma once

#include <utility>

#include "ui/UIManager.h"

namespace vessa {

// Shows the window, also one that is just fading away; ShowWindow alone would let it go.
template <class Window>
Window* ShowAnew(UIContext showData = nullptr)
{
  UIManager& windows = *UIManager::Instance();
  const Window* const last = windows.GetWindow<Window>();
  if (last && !last->IsShown() && last->GetObject().IsActive())
    windows.DestroyWindow<Window>();
  return windows.ShowWindow<Window>(std::move(showData));
}

}  // namespace vessa
