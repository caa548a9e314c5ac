#include "activities/common/GiveBackPictures.h"

#include <algorithm>

#include "packages/ResourceManager.h"
#include "ui/windows/UIManager.h"

namespace vessa {

// Waits two frames before each step: first because another window of the packages may open, then because the
// last drawn frame still refers to the pictures.
Routine GiveBackPictures(std::vector<std::string> packages)
{
  UIManager& windows = *UIManager::Instance();
  co_yield Frames{2};
  if (std::ranges::any_of(packages, [&](const std::string& name) { return windows.IsInViewOf(name); }))
    co_return;
  for (const std::string& name : packages)
    windows.DestroyWindowsOf(name);
  co_yield Frames{2};
  for (const std::string& name : packages)
    Game::ResourceManager::Instance()->Release_Ab_Package(name);
}

}  // namespace vessa
