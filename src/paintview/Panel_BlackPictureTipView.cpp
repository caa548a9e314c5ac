#include "paintview/Panel_BlackPictureTipView.h"

#include <set>

#include "engine/base/PerRun.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static PerRun<std::set<std::string>> hadTipPics;

bool Panel_BlackPictureTipView::TryShowView(const std::string& picName, std::function<void()> onClose)
{
  if (picName.empty() || hadTipPics->contains(picName))
    return false;
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("closeHandle", std::move(onClose));
  if (!UIManager::Instance()->ShowWindow<Panel_BlackPictureTipView>(context))
    return false;
  hadTipPics->insert(picName);
  return true;
}

// Opens above the tutorial. Below it, the dialog couldn't be closed and would cover the palette.
void Panel_BlackPictureTipView::OnInitProperty(UIWindowProperty& property)
{
  DialogWindow::OnInitProperty(property);
  property.windowType = UIWindowType::Popup2;
}

void Panel_BlackPictureTipView::OnBeforeShow(UIWindowContextData* showData)
{
  const auto* const handle = OpenedWith<std::function<void()>>(showData, "closeHandle");
  m_closeHandle = handle ? *handle : nullptr;
}

void Panel_BlackPictureTipView::OnAfterHide(UIWindowContextData*)
{
  if (const auto handle = std::exchange(m_closeHandle, nullptr))
    handle();
}

void Panel_BlackPictureTipView::OnAndroidBackDown()
{
  if (!IsLock())
    Hide();
}

}  // namespace vessa
