#pragma once

#include "engine/app/Application.h"
#include "paint/PaintController.h"

namespace vessa {

// Opens a picture for painting and shows it. Returns false if it can't be opened.
inline bool OpenPicture(Application& app, const std::string& file, const std::string& name = "test")
{
  PaintController& controller = *PaintController::Instance();
  controller.SetConfig(std::make_shared<ImageData>(*ImageDataParser::ToImageData(file)), name);
  controller.StartPaint();
  if (!app.StepUntil([&] { return controller.GetCurrentState() == PaintController::State::Ready; }))
    return false;
  controller.Show();
  return true;
}

}  // namespace vessa
