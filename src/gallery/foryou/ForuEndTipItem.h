#pragma once

#include <functional>

#include "app/PictureTouch.h"
#include "engine/widgets/Button.h"
#include "ui/lists/ScrollViewItem.h"

namespace vessa {

// Stands behind the pictures "for you", or in a list without pictures, and leads to others. Its data is what
// a touch does.
class ForuEndTipItem : public ScrollViewItem {
public:
  using Data = std::function<void()>;

  void OnInit() override
  {
    ScrollViewItem::OnInit();
    Subscribe(m_btn->onClick, &ForuEndTipItem::OnClick);
  }

private:
  void OnClick()
  {
    if (AcceptsPictureTouch())
      std::any_cast<const Data&>(GetMyData())();
  }

  Ref<Button> m_btn;

  REFLECT_FIELDS_FROM(ForuEndTipItem, ScrollViewItem, m_btn)
};

}  // namespace vessa
