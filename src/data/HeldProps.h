#pragma once

namespace vessa {

// While an object of this class exists, counters on the screen don't show new props (hints, tokens and
// buckets) yet, because an animation will carry them there. Make it a member of the window that shows the
// reward, so that it ends with the window. The painting screen ignores it.
class HeldProps {
public:
  HeldProps();
  ~HeldProps();
  HeldProps(const HeldProps&) = delete;

  static bool AreThere();
};

}  // namespace vessa
