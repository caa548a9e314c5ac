#pragma once

namespace vessa {

// A value of an enumeration whose changes are heard: first that the old one is left, then that the new one
// holds. The first change also counts when it leads to the value that is there already.
template <class TEnum>
class CBaseState {
public:
  virtual ~CBaseState() = default;

  TEnum CurrentState() const { return m_cur; }
  void ChangeState(TEnum value)
  {
    const bool isFirst = !m_haveInit;
    m_haveInit = true;
    if (value != m_cur) {
      OnStateChange(m_cur, true);
      m_cur = value;
    } else if (!isFirst) {
      return;
    }
    OnStateChange(m_cur, false);
  }

protected:
  virtual void OnStateChange(TEnum state, bool isLeave) = 0;

private:
  bool m_haveInit = false;
  TEnum m_cur{};
};

}  // namespace vessa
