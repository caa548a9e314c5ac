#pragma once

#include "engine/scene/Graphic.h"
#include "framework/Engine.h"

namespace vessa {

// Removes the colours of its object's graphic, even if an effect such as UICornerRadius draws it.
class UIGray : public Component {
public:
  void SetUseGray(bool useGray);
  bool useGray() const { return m_useGray; }

  void OnEnabled() override { Show(m_useGray); }
  void OnDisabled() override { Show(false); }

protected:
  // The shader keyword that removes the colours.
  virtual std::string_view GetKeyword() const { return "GREY"; }

private:
  void Show(bool gray);

  bool m_useGray = true;

  REFLECT_FIELDS(UIGray, m_useGray)
};

// Like UIGray, but paler.
class UIGrayPro : public UIGray {
protected:
  std::string_view GetKeyword() const override { return "PALE"; }

  REFLECT_FIELDS_FROM(UIGrayPro, UIGray)
};

}  // namespace vessa
