#pragma once

namespace vessa {

// While an object of this class exists, counters on the screen don't show new props (hints, tokens and
// buckets) yet, because an animation will carry them there. Make it a member of the window that shows the
// reward, so that it ends with the window. While a picture is open, counters show new props at once, unless
// whilePainting is true.
class HeldProps {
public:
  explicit HeldProps(bool whilePainting = false);
  ~HeldProps();
  HeldProps(const HeldProps&) = delete;

  static bool AreThere();

private:
  const bool m_whilePainting;
};

}  // namespace vessa
