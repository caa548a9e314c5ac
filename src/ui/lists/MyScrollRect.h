#pragma once

#include <optional>
#include <vector>

#include "engine/widgets/ScrollArea.h"
#include "framework/Engine.h"

namespace vessa {

// A scroll area that leaves gestures across its axis to what lies around it, can ask for a longer way before
// it scrolls, and can pass its drags on to others.
class MyScrollRect : public ScrollArea {
public:
  Event<PointerEvent> onDragBegin, onDraging;
  Event<PointerEvent> onDragEnd;  // also of drags that it has ignored
  void SetAllowPlayerTouch(bool allow) { m_allowPlayerTouch = allow; }
  bool GetAllowPlayerTouch() const { return m_allowPlayerTouch; }
  bool GetIgnore() const { return m_ignore; }  // the present drag isn't for it
  float GetTotalDragTime() const { return float(m_dragEndTime - m_dragStartTime); }

  bool OpenMinDisLimit = false;
  float MinDisLimit = 50;  // pixels of the screen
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
  std::optional<int> m_finger;  // that drags: its elements may hand on those of others
  bool m_ignore = false;
  bool m_maskOnBeginDrag = false;  // the way is still too short
  double m_dragStartTime = 0, m_dragEndTime = 0;

  REFLECT_FIELDS_FROM(MyScrollRect, ScrollArea, OpenMinDisLimit, MinDisLimit, OpenXIgnore,
                      OpenAutoSendScrollEvent, sendList)
};

}  // namespace vessa
