#pragma once

#include "framework/SceneSingleton.h"
#include "framework/events/Finish.h"
#include "framework/events/Paint.h"

namespace vessa {

// A power-up for the pictures of an event: 150 painted rooms bring 50 that any touch paints, whichever colour
// is chosen. How far a picture is stands in its record, which the event saves.
class ClickPaintLogic : public SceneSingleton<ClickPaintLogic> {
public:
  static constexpr int needCollectCount = 150, paintCount = 50;

  void CancelClickPaint();

protected:
  void OnInit() override;

private:
  void OnPaintRoom(const PaintRoomArgs& args);
  void OnAfterDeletePicture(const DeletePictureArgs& args);
  void CheckToOpenClickPaint();
  static void Switch(bool on);
};

}  // namespace vessa
