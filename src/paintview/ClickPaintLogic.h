#pragma once

#include "framework/SceneSingleton.h"
#include "framework/events/Finish.h"
#include "framework/events/Paint.h"

namespace vessa {

// "Click paint" is a power-up in pictures of an event: after 150 painted rooms the player can paint the next
// 50 by touching them, whatever colour is selected. These 50 don't count towards the next 150. The progress
// is in the picture's ClickPaintRecord, which the event saves.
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
