#pragma once

namespace vessa {

// Holds an enum value and calls OnStateChange() twice for each change: with isLeave = true for the old value,
// then with false for the new one. The first ChangeState() also reports a value that is already set.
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
