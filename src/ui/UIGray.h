#pragma once

#include "engine/Graphic.h"
#include "framework/Engine.h"

namespace vessa {

// Takes the colours out of the graphic beside it.
class UIGray : public Component {
public:
  void SetUseGray(bool useGray);
  bool useGray() const { return m_useGray; }

  void OnEnabled() override { Show(m_useGray); }
  void OnDisabled() override { Show(false); }

private:
  void Show(bool gray);

  bool m_useGray = true;

  REFLECT_FIELDS(UIGray, m_useGray)
};

}  // namespace vessa
