#pragma once

#include "framework/Engine.h"

namespace vessa {

// Recognises answers of the phone that come after a timeout. The answers have no request number, so the first
// answer after a timeout may belong to the old request and is skipped. If no other answer follows, the
// skipped one belonged to the new request, and no late answer is expected any more.
class LateAnswers {
public:
  void OnAsk() { m_hasSkipped = false; }
  void OnGiveUp() { m_count += m_hasSkipped ? 0 : 1; }
  bool AreOwed() const { return m_count > 0; }
  bool Skip()  // returns true if the present answer may be a late one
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
