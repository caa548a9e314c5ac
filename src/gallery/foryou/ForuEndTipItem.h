#pragma once

#include <functional>

#include "app/PictureTouch.h"
#include "engine/widgets/Button.h"
#include "ui/lists/ScrollViewItem.h"

namespace vessa {

// Entry with a button, at the end of some picture lists and in empty ones. A click calls the function in the
// entry's data, which shows other pictures.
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
