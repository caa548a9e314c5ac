#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "framework/events/Opening.h"

namespace vessa {

// Raises onSeen when its object, an item in a window's list, has been completely visible for some time
// without a break. Positions are only checked when the object has moved and at the end of a period, so a
// resting list costs almost nothing.
class FullViewTimer : public Component {
public:
  struct Rule {
    float seconds = 2;
    bool isMiddleLineEnough = false;  // whether only the object's horizontal middle line must be visible
    bool goesOn = false;              // whether onSeen is raised again after each further period
  };
  // Starts counting at 0, even if the timer is running already.
  void Start(Ref<IPictureWindowAgent> window, std::vector<Rule> rules);
  // IsWhollyInView() returns whether the whole object is visible in the window's list now, IsMiddleInView()
  // whether at least its horizontal middle line is.
  static bool IsWhollyInView(const IPictureWindowAgent& window, const SceneObject& object);
  static bool IsMiddleInView(const IPictureWindowAgent& window, const SceneObject& object);
  void Stop() { m_counts.clear(); }

  Event<std::size_t> onSeen;  // the parameter is the index of the rule

  void OnLateFrame() override;
  void OnDisabled() override;

private:
  struct Count {
    Rule rule;
    float seconds = 0;
    bool isDone = false;
  };
  void Look();
  bool IsInView(const Rule& rule) const { return rule.isMiddleLineEnough ? m_isMiddleInView : m_isInView; }

  Ref<IPictureWindowAgent> m_window;
  std::vector<Count> m_counts;
  unsigned m_seenMoves = 0;
  unsigned m_starts = 0;
  bool m_isInView = false;
  bool m_isMiddleInView = false;

  REFLECT_FIELDS(FullViewTimer)
};

}  // namespace vessa
