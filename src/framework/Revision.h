#pragma once

namespace vessa {

// Tells whether something has changed since somebody last looked at it. No two states have the same number,
// not even those of different objects: so the highest number of several is one for all of them.
class Revision {
public:
  int Get() const { return m_number; }
  void Advance() { m_number = ++last; }

private:
  static inline int last = 0;

  int m_number = ++last;
};

}  // namespace vessa
