#pragma once

#include "framework/SceneSingleton.h"
#include "framework/events/Finish.h"
#include "framework/events/Paint.h"

namespace vessa {

// "Click paint" is a power-up in pictures of an event: after each 150 painted rooms, any touch paints the
// next 50, whatever colour is selected. The progress is in the picture's ClickPaintRecord, which the event
// saves.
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
