#include "ui/screen/TweenSequenceMap.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace vessa {

Sequence TweenSequenceMap::AddSequence(Sequence sequence)
{
  std::erase_if(m_sequences, [](const Sequence& old) { return !old.IsActive(); });
  if (sequence == Sequence())
    sequence = Sequence(this);
  if (std::ranges::find(m_sequences, sequence) == m_sequences.end())
    m_sequences.push_back(sequence);
  else
    Log::Error("AddSequence Error: the sequence has already existed");
  return sequence;
}

void TweenSequenceMap::RemoveSequence(Sequence sequence)
{
  std::erase(m_sequences, sequence);
  sequence.Kill();
}

void TweenSequenceMap::Complete()
{
  for (Sequence& sequence : std::exchange(m_sequences, {}))
    sequence.Complete();
}

void TweenSequenceMap::Clear()
{
  for (Sequence& sequence : std::exchange(m_sequences, {}))
    sequence.Kill();
}

}  // namespace vessa
