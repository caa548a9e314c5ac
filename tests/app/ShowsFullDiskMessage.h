#pragma once

#include <gtest/gtest.h>

#include "data/FileIOErrorListener.h"
#include "tests/app/WholeGame.h"
#include "ui/windows/UIManager.h"

namespace vessa {

// Shows the message about unsaved work above the given screen. Checks that the message appears and that
// closing it leads back to the screen.
inline testing::AssertionResult ShowsFullDiskMessage(WholeGame& game, const std::string& screen)
{
  if (!game.IsShown(screen))
    return testing::AssertionFailure() << screen << " doesn't show";
  FileIOErrorListener::Instance()->onShowDiskFullTip.Raise();
  const auto isOnTop = [] { return UIManager::Instance()->IsAtRestOnTop("Panel_DiskFullErrorTip"); };
  if (!game.app.StepUntil(isOnTop, 5))
    return testing::AssertionFailure() << "nobody is told above " << screen;
  game.GoBack();
  game.Pass(1);
  if (game.IsShown("Panel_DiskFullErrorTip") || !game.IsShown(screen))
    return testing::AssertionFailure() << "the tip doesn't lead back to " << screen;
  return testing::AssertionSuccess();
}

}  // namespace vessa
