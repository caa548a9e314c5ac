#pragma once

namespace vessa {

// A number that changes whenever its object changes. Comparing it with a remembered number shows whether
// anything is new. Numbers are unique across all objects, so the highest of several revisions changes
// whenever any of the objects does.
class Revision {
public:
  int Get() const { return m_number; }
  void Advance() { m_number = ++last; }

private:
  static inline int last = 0;

  int m_number = ++last;
};

}  // namespace vessa
