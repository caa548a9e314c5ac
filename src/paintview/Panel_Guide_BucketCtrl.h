#pragma once

#include "framework/SceneSingleton.h"

namespace vessa {

// Shows the guide of the bucket tool once, when the player pauses for 10 seconds with a colour selected. He
// must have used a hint or seen the hint's guide, and must never have used a bucket.
class Panel_Guide_BucketCtrl : public SceneSingleton<Panel_Guide_BucketCtrl> {
public:
  void OnUIBeforeShow();  // called when the painting screen opens
  void OnUIBeforeHide();  // called when the painting screen closes

private:
  void OnInit() override;
  void OnFinishAllPaint();
  void OnUseBucket();
  void CheckAll();
  void ShowGuide();

  bool m_isPainting = false;
  bool m_isDue = false;  // whether the guide may still be shown for the open picture
  Routine m_check;

  REFLECT_FIELDS(Panel_Guide_BucketCtrl)
};

}  // namespace vessa
