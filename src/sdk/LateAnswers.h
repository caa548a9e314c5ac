#pragma once

#include "framework/Engine.h"

namespace vessa {

// The phone's answers have no number. Once a question was given up, the next answer may still belong to it,
// and doesn't count. If none follows that one, it was the right one after all, and the phone owes nothing
// more.
class LateAnswers {
public:
  void OnAsk() { m_hasSkipped = false; }
  void OnGiveUp() { m_count += m_hasSkipped ? 0 : 1; }
  bool AreOwed() const { return m_count > 0; }
  bool Skip()  // whether this answer may be a late one
  {
    if (m_count == 0)
      return false;
    --m_count;
    return m_hasSkipped = true;
  }

private:
  int m_count = 0;
  bool m_hasSkipped = false;
};

}  // namespace vessa
