#include "activities/common/Panel_GetTokens.h"

#include "engine/scene/Templates.h"
#include "framework/OwnedCallback.h"
#include "framework/events/Common.h"
#include "ui/screen/UITweenHelper.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void Panel_GetTokens::ShowView(Ref<const Tracked> owner, OpenData data)
{
  data.onClose = OwnedBy(std::move(owner), std::move(data.onClose));
  UIManager::Instance()->ShowWindow<Panel_GetTokens>(
      std::make_shared<UIWindowContextData>("", std::move(data)));
}

void Panel_GetTokens::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
  property.bgMaskMode = UIWindowBgMaskMode::Black;
  property.bgMaskAlpha = 0.6f;
}

void Panel_GetTokens::OnBeforeShow(UIWindowContextData* showData)
{
  const OpenData* const data = OpenedWith<OpenData>(showData);
  m_data = data ? *data : OpenData();
  m_oldCount = CountOwned();
  m_icon->SetSprite(m_data.icon);
  m_title->SetText(m_data.title);
  for (const TokenTask& task : m_data.tasks) {
    TokenTaskRow* const row = Templates::Make("ui/TokenTaskRow", *m_list)->Get<TokenTaskRow>();
    row->SetTask(task, m_data.icon, m_data.end);
    Subscribe(row->onDone, &Panel_GetTokens::OnDone);
    m_rows.push_back(row);
  }
  // Refreshes the rows each second, because a video may become available and a new day may begin.
  SubscribeWhileShown(GameResponse::Common::onSecondTick, &Panel_GetTokens::Refresh);
  Refresh();
}

int Panel_GetTokens::CountOwned() const
{
  return m_data.getCount ? m_data.getCount() : m_data.counter ? m_data.counter->CountOwned() : 0;
}

void Panel_GetTokens::Refresh()
{
  m_note->SetText("You have {0}", {std::to_string(CountOwned())});
  for (const Ref<TokenTaskRow>& row : m_rows)
    row->Refresh();
}

void Panel_GetTokens::OnDone()
{
  Refresh();
  if (CountOwned() > m_oldCount)
    Hide();
}

void Panel_GetTokens::OnClickButton(SceneObject& button)
{
  if (&button == m_closeBtn.Get())
    Hide();
}

void Panel_GetTokens::OnAfterHide(UIWindowContextData*)
{
  for (const Ref<TokenTaskRow>& row : std::exchange(m_rows, {}))
    row->GetObject().DestroyNow();
  const int gained = CountOwned() - m_oldCount;
  const OpenData data = std::exchange(m_data, {});
  if (data.onClose)
    data.onClose(gained);
  // The animation starts after onClose(), which may save the event. Each save ends a running animation.
  if (data.counter) {
    data.counter->SetCount(m_oldCount);
    data.counter->FlyIn(gained);
  }
}

void Panel_GetTokens::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopViewMoveUp(m_content.Get(), GetBgMask(), std::move(onComplete));
}

void Panel_GetTokens::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopViewMoveDown(m_content.Get(), GetBgMask(), std::move(onComplete));
}

}  // namespace vessa
