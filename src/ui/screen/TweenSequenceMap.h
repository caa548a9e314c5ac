#pragma once

#include <vector>

#include "engine/scene/Sequence.h"
#include "framework/Engine.h"

namespace vessa {

// Running sequences of one window or widget. The owner has this object as a member and calls Clear() when it
// hides. All sequences also end when this object is destroyed.
class TweenSequenceMap : public Tracked {
public:
  ~TweenSequenceMap() override { Clear(); }

  // Adds a sequence, or creates a new one if none is given.
  Sequence AddSequence(Sequence sequence = {});
  void RemoveSequence(Sequence sequence);  // removes the sequence and stops it where it is
  void Complete();                         // removes all sequences and skips to their ends
  void Clear();                            // removes and stops all sequences

private:
  std::vector<Sequence> m_sequences;
};

}  // namespace vessa
