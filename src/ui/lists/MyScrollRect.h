#pragma once

#include <optional>
#include <vector>

#include "engine/widgets/ScrollArea.h"
#include "framework/Engine.h"

namespace vessa {

// Scroll area for one direction, which passes drags in the other direction to its parents. It can also
// require a minimum distance before it scrolls, and forward drags to other scroll areas.
class MyScrollRect : public ScrollArea {
public:
  Event<PointerEvent> onDragBegin, onDraging;
  Event<PointerEvent> onDragEnd;  // also raised after a drag that was passed on to the parents
  void SetAllowPlayerTouch(bool allow) { m_allowPlayerTouch = allow; }
  bool GetAllowPlayerTouch() const { return m_allowPlayerTouch; }
  // Whether the latest drag was passed to the parents, because it went in the other direction.
  bool GetIgnore() const { return m_ignore; }
  float GetTotalDragTime() const { return float(m_dragEndTime - m_dragStartTime); }

  bool OpenMinDisLimit = false;
  float MinDisLimit = 50;  // minimum length of a drag in screen pixels, if OpenMinDisLimit is set
  bool OpenXIgnore = true;
  bool OpenAutoSendScrollEvent = false;
  std::vector<Ref<MyScrollRect>> sendList;

  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnDisabled() override;

private:
  bool IsForOther(const PointerEvent& event) const;
  void CheckSection(const PointerEvent& event);
  bool IsFarEnough(const PointerEvent& event) const;
  void SendOn(PointerEvent& event, void (MyScrollRect::*hook)(PointerEvent&));

  bool m_allowPlayerTouch = true;
  // Id of the touch that drags this area. Other touches are ignored, even if child elements pass them on.
  std::optional<int> m_finger;
  bool m_ignore = false;
  bool m_maskOnBeginDrag = false;  // whether the drag is still shorter than MinDisLimit
  double m_dragStartTime = 0, m_dragEndTime = 0;

  REFLECT_FIELDS_FROM(MyScrollRect, ScrollArea, OpenMinDisLimit, MinDisLimit, OpenXIgnore,
                      OpenAutoSendScrollEvent, sendList)
};

}  // namespace vessa
