#pragma once

#include "framework/SceneSingleton.h"
#include "framework/events/Painting.h"

namespace vessa {

struct ClickColorBlockArgs;
struct FinishAllPaintArgs;
struct UseBucketArgs;

// Decides when the player has got to know the bucket: once, ten quiet seconds after a colour was chosen, if
// they have seen the hint's guide and never used the bucket.
class Panel_Guide_BucketCtrl : public SceneSingleton<Panel_Guide_BucketCtrl> {
public:
  void OnUIBeforeShow();  // the painting window comes
  void OnUIBeforeHide();  // and goes

private:
  void OnInit() override;
  void OnFinishAllPaint(const FinishAllPaintArgs& args);
  void OnClickColorBlock(const ClickColorBlockArgs& args);
  void OnUseBucket(const UseBucketArgs& args);
  void CheckAll();
  void ShowGuide();

  bool m_isPainting = false;
  bool m_isDue = false;  // the rest, as it was when the window came
  Routine m_check;

  REFLECT_FIELDS(Panel_Guide_BucketCtrl)
};

}  // namespace vessa
