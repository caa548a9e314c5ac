/*
 * Runs the app with its Game scene and shows pictures in the real painting window, so that tests
 * can wait, touch rooms and read positions. A test creates the screen, calls one of the Open
 * functions and then uses the controller and palette. The two shorter ways of opening both end in
 * the Open that takes the file's contents.
 */
#pragma once

#include <gtest/gtest.h>

#include <cstdlib>

#include "app/Modules.h"
#include "engine/app/Application.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Files.h"
#include "engine/kit/PlaceOnScreen.h"
#include "engine/kit/StepFor.h"
#include "paint/PaintController.h"
#include "paintview/Panel_PaintView.h"
#include "tests/paint/OpenPicture.h"
#include "tools/pictures/TestPicture.h"
#include "ui/windows/UIManager.h"

namespace vessa {

// Opens pictures on the painting screen, without the gallery around it.
struct PaintScreen {
  explicit PaintScreen(const RunOptions& options = {}) : app(options)
  {
    RegisterModules();
    // ASSERT can't be used in a constructor, so a failed start is reported here and the test goes
    // on.
    EXPECT_TRUE(app.Start("Game"));
  }
  PaintController& Controller() { return *PaintController::Instance(); }
  BlockPanel& Palette() { return PaintViewHost::Instance()->GetBlockPanel(); }

  void Open(const std::string& file, const std::string& name = "test")
  {
    // A failed ASSERT leaves only this function. The calling test continues and has to notice by
    // itself.
    ASSERT_TRUE(OpenPicture(app, file, name));
    ASSERT_TRUE(UIManager::Instance()->ShowWindow<Panel_PaintView>());
    // Gives the window time to finish opening, since touches sent too early could be ignored.
    Wait(0.6f);
  }
  void OpenBuiltin(const std::string& name)
  {
    Open(Files::Read(Resources::FindFile("ImageDatas/" + name + ".npic")));
  }
  void Open(const pictures::TestPicture& wanted) { Open(pictures::MakeTestPicture(wanted).file); }

  void Wait(float seconds) { StepFor(app, seconds); }
  Vec2 PlaceOf(const Room& room) { return Controller().RoomToScreenPos(room); }
  // The position is calculated at the moment of the touch, so it is right after zooming or
  // dragging too.
  void Touch(const Room& room) { app.Tap(PlaceOf(room)); }
  static Vec2 MiddleOf(const SceneObject& object) { return PlaceOnScreen(object).Center(); }

  Application app;
};

// Returns the folder for pictures to check by eye, or null if none is wanted.
inline const char* GetSheetFolder()
{
  return std::getenv("VESSA_SHEETS");
}

}  // namespace vessa
