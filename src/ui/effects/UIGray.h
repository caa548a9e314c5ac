#pragma once

#include "engine/scene/Graphic.h"
#include "framework/Engine.h"

namespace vessa {

// Takes the colours out of the graphic beside it, also where an effect such as UICornerRadius draws that.
class UIGray : public Component {
public:
  void SetUseGray(bool useGray);
  bool useGray() const { return m_useGray; }

  void OnEnabled() override { Show(m_useGray); }
  void OnDisabled() override { Show(false); }

protected:
  virtual std::string_view GetKeyword() const { return "GREY"; }  // of the shaders

private:
  void Show(bool gray);

  bool m_useGray = true;

  REFLECT_FIELDS(UIGray, m_useGray)
};

// Paler, for what is further away than something grey.
class UIGrayPro : public UIGray {
protected:
  std::string_view GetKeyword() const override { return "PALE"; }

  REFLECT_FIELDS_FROM(UIGrayPro, UIGray)
};

}  // namespace vessa
