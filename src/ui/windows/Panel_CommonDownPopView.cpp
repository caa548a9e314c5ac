#include "ui/windows/Panel_CommonDownPopView.h"

#include "framework/OwedAnswer.h"
#include "ui/screen/UIConst.h"
#include "ui/screen/UITweenHelper.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void Panel_CommonDownPopView::ShowView(Ref<const Tracked> owner, CommonDownPopViewData data)
{
  data.action = OwedBy(std::move(owner), std::move(data.action));
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("data", std::move(data));
  if (UIManager* const manager = UIManager::Instance())
    manager->ShowWindow<Panel_CommonDownPopView>(context);
}

void Panel_CommonDownPopView::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup2;
  property.bgMaskMode = UIWindowBgMaskMode::Black;
  property.bgMaskAlpha = 0.6f;
}

void Panel_CommonDownPopView::OnInitEnd()
{
  Padding padding = m_verticalGroup->GetPadding();
  padding.bottom += UIConst::GetIphoneXDistanceIfNeed(false);
  m_verticalGroup->SetPadding(padding);
}

static void ShowText(LocalizationAgent& text, const std::string& key)
{
  text.GetObject().SetActive(!key.empty());
  text.SetText(key);
}

void Panel_CommonDownPopView::OnBeforeShow(UIWindowContextData* showData)
{
  const auto* const data = OpenedWith<CommonDownPopViewData>(showData, "data");
  m_viewData = data ? *data : CommonDownPopViewData();
  ShowText(*m_title, m_viewData.title);
  ShowText(*m_des, m_viewData.des);
  m_okBtnTxt->SetText(m_viewData.okBtnStr);
  m_noBtnTxt->SetText(m_viewData.noBtnStr);
}

void Panel_CommonDownPopView::OnClickButton(SceneObject& button)
{
  Answer(&button == m_okBtn.Get());
}

void Panel_CommonDownPopView::Answer(bool isOk)
{
  if (IsLock())
    return;
  const auto action = m_viewData.action;
  if (action)
    action(isOk);
  Hide();
}

void Panel_CommonDownPopView::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopViewMoveUp(m_content.Get(), GetBgMask(), std::move(onComplete), 0.2f);
}

void Panel_CommonDownPopView::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopViewMoveDown(m_content.Get(), GetBgMask(), std::move(onComplete), 0.2f);
}

}  // namespace vessa
