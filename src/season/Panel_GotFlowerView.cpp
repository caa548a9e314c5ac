#include "season/Panel_GotFlowerView.h"

#include "framework/GameEvents.h"
#include "season/Panel_WarehouseFlowerDetail.h"
#include "season/SeasonMgr.h"
#include "ui/windows/UIManager.h"

namespace vessa {

namespace {

// Arguments of ShowView(). The flower flies to the button.
struct Bloom {
  int flowerId = 0;
  Ref<SceneObject> button;
  std::function<void()> onFinish;
};

}  // namespace

void Panel_GotFlowerView::ShowView(const GameConfig::TbSeasonFlowerConfig* row, SceneObject* button,
                                   std::function<void()> onFinish)
{
  if (row)
    UIManager::Instance()->ShowWindow<Panel_GotFlowerView>(
        std::make_shared<UIWindowContextData>("config", Bloom{row->Id, button, std::move(onFinish)}));
  else if (onFinish)
    onFinish();
}

void Panel_GotFlowerView::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
  property.bgMaskMode = UIWindowBgMaskMode::Normal;
}

void Panel_GotFlowerView::OnBeforeShow(UIWindowContextData* showData)
{
  if (const Bloom* const bloom = OpenedWith<Bloom>(showData)) {
    m_button = bloom->button;
    m_onFinish = bloom->onFinish;
    if (const auto* const row = SeasonMgr::GetSeasonFlowerConfig(bloom->flowerId))
      Panel_WarehouseFlowerDetail::MakeBloom(*row, *m_flower);
  }
  m_content->SetAlpha(0);
  m_moveRect->SetScale(0.3f);
  m_eft1->SetActive(false);
  m_eft2->SetActive(false);
}

void Panel_GotFlowerView::OnAfterShow(UIWindowContextData*)
{
  SeasonMgr::PlaySound("harvest_flower_show");
  if (m_button)
    m_targetRect->SetWorldPosition(m_button->GetWorldPosition());
  const Vec2 lifted = m_iconRoot->GetPosition() + Vec2{0, 10};
  m_seq = Sequence(this);
  m_seq.SetEase(Ease::InOutSine)
      .Append(FadeTo(*m_content, 1, 0.25f))
      .Join(engine::ScaleTo(*m_moveRect, 1.1f, 0.25f))
      .InsertCall(0.25f, [this] { m_eft1->SetActive(true); })
      .Insert(0.25f, engine::ScaleTo(*m_moveRect, 1, 0.17f))
      .Insert(0.42f, engine::MoveTo(*m_iconRoot, lifted, 0.58f))
      .Insert(1, engine::ScaleTo(*m_moveRect, 0.3f, 0.75f).With(Ease::InSine))
      .Insert(1, NumberTo(0, 1, 0.75f,
                          [this](float way) { m_moveRect->SetWorldPosition(m_curve->GetPoint(way)); })
                     .With(Ease::InSine))
      .AppendCall([this] { m_moveRect->SetActive(false); });
  if (m_button) {  // animates the button when the flower arrives
    const Vec3 scale = m_button->GetScale();
    m_seq.AppendCall([this] { m_eft2->SetActive(true); })
        .Append(engine::ScaleTo(*m_button, scale * 1.05f, 0.16f))
        .Append(engine::ScaleTo(*m_button, scale, 0.16f))
        .AppendInterval(0.3f);
  }
  m_seq.OnComplete([this] { Close(); });
}

void Panel_GotFlowerView::Finish()
{
  m_seq.Complete();
  if (const auto onFinish = std::exchange(m_onFinish, nullptr)) {
    eventOf<ActivityEventType::Warehouse_Ani_Finish>.Raise();
    onFinish();
  }
}

}  // namespace vessa
