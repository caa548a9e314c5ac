#pragma once

#include <vector>

#include "engine/scene/Sequence.h"
#include "framework/Engine.h"

namespace vessa {

// The running sequences of one window or widget, which keeps this as a member and ends them all when it
// hides. They also end with it.
class TweenSequenceMap : public Tracked {
public:
  ~TweenSequenceMap() override { Clear(); }

  // Without one it makes a new one.
  Sequence AddSequence(Sequence sequence = {});
  void RemoveSequence(Sequence sequence);  // and ends it where it is
  void Clear();                            // all of them

private:
  std::vector<Sequence> m_sequences;
};

}  // namespace vessa
