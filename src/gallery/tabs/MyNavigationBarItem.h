#pragma once

#include <functional>

#include "data/PicData.h"
#include "engine/scene/LayoutItem.h"
#include "engine/widgets/Button.h"
#include "gallery/tabs/TabFade.h"

namespace vessa {

// Tab of one picture class. The selected one has a pill-shaped background that is a little wider than its
// text.
class MyNavigationBarItem : public Component {
public:
  static constexpr float m_wing = 80;   // how much wider the pill is than its text
  static constexpr float m_minH = 160;  // smallest width of the pill

  using ClickAction = std::function<void(const PictureClass&)>;

  void SetFontSizes(float normal, float selected);
  void SetItem(const PictureClass& picClass);
  void SetClick(ClickAction onClick) { m_onClick = std::move(onClick); }
  void SetState(bool select, bool animate);
  float GetLayoutWidth(bool select) const;
  const PictureClass& GetPictureClass() const { return m_pictureClass; }
  bool IsSelected() const { return m_selectImg->IsEnabled(); }

  void OnCreated() override { Subscribe(m_btn->onClick, &MyNavigationBarItem::OnClick); }

private:
  void OnClick();

  Ref<Text> m_selectText, m_normalText;
  Ref<Button> m_btn;
  Ref<LayoutItem> m_element;
  Ref<Image> m_selectImg;
  PictureClass m_pictureClass;
  ClickAction m_onClick;
  TabFade m_fade;

  REFLECT_FIELDS(MyNavigationBarItem, m_selectText, m_normalText, m_btn, m_element, m_selectImg)
};

}  // namespace vessa
