#include "activities/common/Panel_ActivityInfo.h"

#include "activities/common/CountDownComp.h"
#include "engine/scene/Group.h"
#include "engine/scene/Templates.h"
#include "framework/OwnedCallback.h"
#include "ui/screen/GameUtilUI.h"
#include "ui/screen/UITweenHelper.h"
#include "ui/texts/LocalizationAgent.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void Panel_ActivityInfo::ShowView(Ref<const Tracked> owner, OpenData data)
{
  data.onClose = OwnedBy(std::move(owner), std::move(data.onClose));
  UIManager::Instance()->ShowWindow<Panel_ActivityInfo>(
      std::make_shared<UIWindowContextData>("", std::move(data)));
}

void Panel_ActivityInfo::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
  property.bgMaskMode = UIWindowBgMaskMode::Black;
  property.bgMaskAlpha = 0.6f;
}

void Panel_ActivityInfo::OnBeforeShow(UIWindowContextData* showData)
{
  const OpenData* const data = OpenedWith<OpenData>(showData);
  m_data = data ? *data : OpenData();
  m_leftBy = LeftBy::Itself;
  if (!m_data.content.empty())
    Templates::Make("ui/" + m_data.content, *m_contentRoot);
  m_btnClose->Find("label")->Get<LocalizationAgent>()->SetText(m_data.button.empty() ? "OK" : m_data.button);
  for (CountDownComp* const countDown : m_contentRoot->GetAllBelow<CountDownComp>()) {
    if (m_data.endTime == DateTime())
      countDown->SetEndTime(m_data.startTime, &GameUtil::GetActivityPrewarmTimeShowStr);
    else
      countDown->SetEndTime(m_data.endTime, &GameUtil::GetActivityTimeShowStr);
    Subscribe(countDown->onEnd, &Panel_ActivityInfo::LeaveByItself);
  }
  if (const SceneObject* const parts = m_contentRoot->Find("animContent"))
    ShowParts(*parts);
}

// Fades in the children of "parent" one after the other.
void Panel_ActivityInfo::ShowParts(const SceneObject& parent)
{
  m_showing = Tween();
  float at = 0;
  for (int i = 0; i < int(parent.GetChildren().size()); ++i) {
    SceneObject& part = *parent.GetChildren()[i];
    Group& group = part.GetOrAdd<Group>();
    group.SetAlpha(0);
    part.SetScale(0.95f);
    m_showing.Insert(at, FadeTo(group, 1, 1.1f))
        .Insert(at, engine::ScaleTo(part, 1.03f, 0.4f))
        .Insert(at + 0.4f, engine::ScaleTo(part, 1, 0.4f));
    at += i % 2 == 0 ? 0.1f : 0.13f;
  }
}

void Panel_ActivityInfo::OnClickButton(SceneObject& button)
{
  if (&button == m_btnClick.Get())
    m_showing.Complete();
  else
    Leave(&button == m_btnClose.Get() ? LeftBy::Button : LeftBy::Cross);
}

void Panel_ActivityInfo::Leave(LeftBy how)
{
  m_leftBy = how;
  Hide();
}

void Panel_ActivityInfo::OnAfterHide(UIWindowContextData*)
{
  m_showing.Kill();
  m_contentRoot->DestroyChildren();
  const OpenData data = std::exchange(m_data, {});
  if (data.onClose)
    data.onClose(m_leftBy);
}

void Panel_ActivityInfo::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopupOpen2(m_trContent.Get(), GetBgMask(), std::move(onComplete));
}

void Panel_ActivityInfo::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopupClose2(m_trContent.Get(), GetBgMask(), std::move(onComplete));
}

}  // namespace vessa
