#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "framework/events/Opening.h"

namespace vessa {

// Tells when its object, one of a window's list, has lain wholly in view for some time on end. It looks only
// after something has moved, so it costs a resting list nothing worth mentioning.
class FullViewTimer : public Component {
public:
  struct Rule {
    float seconds = 2;
    bool isMiddleLineEnough = false;  // only the horizontal one needs to lie in view
    bool goesOn = false;              // tells it again after each further span
  };
  // Begins at 0, also when it was running.
  void Start(Ref<IPictureWindowAgent> window, std::vector<Rule> rules);
  // Whether it, or its horizontal middle line, lies in view now.
  static bool IsWhollyInView(const IPictureWindowAgent& window, const SceneObject& object);
  static bool IsMiddleInView(const IPictureWindowAgent& window, const SceneObject& object);
  void Stop() { m_counts.clear(); }

  Event<std::size_t> onSeen;  // by which rule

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
