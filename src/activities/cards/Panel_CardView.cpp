#include "activities/cards/Panel_CardView.h"

#include "engine/animation/Particles.h"
#include "framework/GameEvents.h"
#include "framework/OwnedCallback.h"
#include "ui/screen/GameSoundHelp.h"
#include "ui/screen/PlaceOver.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static constexpr float restScale = 2.5f;  // scale of the card in the middle of the screen

void Panel_CardView::ShowView(Ref<const Tracked> owner, OpenData data)
{
  data.onOpenGift = OwnedBy(owner, std::move(data.onOpenGift));
  data.onClose = OwnedBy(std::move(owner), std::move(data.onClose));
  UIManager::Instance()->ShowWindow<Panel_CardView>(
      std::make_shared<UIWindowContextData>("", std::move(data)));
}

void Panel_CardView::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
}

void Panel_CardView::OnInit()
{
  Subscribe(m_touch->Get<Button>()->onClick, &Panel_CardView::EndShow);
  eventOf<GameEventType::Paint_UI_StartGame_>.Subscribe(this, &Panel_CardView::OnStartPainting);
}

void Panel_CardView::OnBeforeShow(UIWindowContextData* showData)
{
  const OpenData* const data = OpenedWith<OpenData>(showData);
  m_data = data ? *data : OpenData();
  m_isConfirmed = false;
  m_btn->SetActive(!m_data.button.empty());
  m_btnText->SetText(m_data.button);
  m_claminBtn->SetActive(false);
  m_buttons->SetActive(false);
  m_gift->GetObject().SetActive(!m_data.gift.empty());
  m_title->GetObject().SetActive(!m_data.gift.empty());
  if (!m_data.card)
    return;
  SceneObject& copy = m_data.card->GetObject().CopyTo(*m_content);
  copy.SetActive(true);
  copy.SetPlace({.size = m_data.card->GetObject().GetRect().Size()});
  m_card = copy.Get<PlayingCard>();
  m_card->ShowSameAs(*m_data.card);
  m_card->SetMarksShown(m_data.button.empty());
  m_card->SetFaceUp(!m_data.gift.empty());
  Subscribe(m_card->onTouch, &Panel_CardView::OnTouchCard);
  SetPlaceShown(false);
  if (m_data.gift.empty())
    ComeFromPlace();
  else
    ComeInGift();
}

void Panel_CardView::SetPlaceShown(bool isShown)
{
  if (m_data.card)
    m_data.card->GetObject().SetActive(isShown);
}

Sequence& Panel_CardView::BeginShow()
{
  EndShow();
  m_touch->SetActive(true);
  return m_show = Tween().OnComplete([this] { m_touch->SetActive(false); });
}

void Panel_CardView::EndShow()
{
  m_show.Complete();
  if (m_card)
    m_card->SetFaceUp(m_card->IsFaceUp());
}

void Panel_CardView::ComeFromPlace()
{
  SceneObject& card = m_card->GetObject();
  PlaceOver(card, m_data.card->GetObject());
  m_canvasGroup_bg->SetAlpha(0);
  BeginShow()
      .Insert(0, FadeTo(*m_canvasGroup_bg, 1, 0.2f))
      .Insert(0, MoveLocalTo(card, {}, 0.46f))
      .Insert(0, engine::ScaleTo(card, restScale * 1.05f, 0.46f))
      .Insert(0.46f, engine::ScaleTo(card, restScale, 0.33f))
      .InsertCall(1,
                  [this] {
                    GameSoundHelp::PlaySound2D(m_data.sound);
                    m_card->Turn(0.6f);
                  })
      .InsertCall(1.3f, [this] { m_buttons->SetActive(true); })
      .AppendInterval(0.3f);
}

void Panel_CardView::ComeInGift()
{
  m_card->GetObject().SetActive(false);
  m_canvasGroup_bg->SetAlpha(1);
  m_titleTxt->SetAlpha(0);
  m_title->SetData(SkeletonData::Load(m_data.gift + "Title"));
  m_title->SetAlpha(1);
  m_title->GetObject().SetActive(false);
  m_gift->SetData(SkeletonData::Load(m_data.gift));
  m_box_Skeletal->Init();
  m_box_Skeletal->Play("star");
  BeginShow()
      .InsertCall(0.45f,
                  [this] {
                    m_title->GetObject().SetActive(true);
                    m_title_Skeletal->Init();
                    m_title_Skeletal->Play("start-c");
                  })
      .Insert(0.9f, FadeTo(*m_titleTxt, 1, 0.4f))
      .InsertCall(0.9f, [this] { m_box_Skeletal->Play("idle", true); })
      .InsertCall(1.5f, [this] { m_claminBtn->SetActive(true); });
}

// Plays the opening of the gift, from which the card rises.
void Panel_CardView::OpenGift()
{
  if (const auto onOpenGift = std::exchange(m_data.onOpenGift, nullptr))
    onOpenGift();
  SetPlaceShown(false);
  m_claminBtn->SetActive(false);
  m_box_Skeletal->Play("fire");
  GameSoundHelp::PlaySound2D("UI_Gift_Open");
  SceneObject& card = m_card->GetObject();
  card.SetScale(0.3f);
  BeginShow()
      .InsertCall(0.45f,
                  [this, &card] {
                    card.SetActive(true);
                    for (Particles* const petals : m_particleObj->GetAllBelow<Particles>())
                      petals->Play();
                  })
      .Insert(0.45f, engine::ScaleTo(card, restScale, 0.6f).With(Ease::OutBack))
      .Insert(0.3f, FadeTo(*m_title, 0, 0.3f))
      .Insert(0.3f, FadeTo(*m_titleTxt, 0, 0.3f))
      .InsertCall(1.4f, [this] {
        m_gift->GetObject().SetActive(false);
        m_buttons->SetActive(true);
      });
}

void Panel_CardView::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  onComplete();
}

// Moves the card back to its place on the board, if that still exists.
void Panel_CardView::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  Sequence& show = BeginShow();
  m_buttons->SetActive(false);
  if (m_data.card && m_card) {
    m_card->SetMarksShown(true);
    SceneObject &card = m_card->GetObject(), &place = m_data.card->GetObject();
    const Vec3 scale = card.GetScale(), position = card.GetLocalPosition();
    PlaceOver(card, place);
    const Vec3 home = card.GetLocalPosition(), small = card.GetScale();
    card.SetScale(scale);
    card.SetLocalPosition(position);
    show.Insert(0, engine::ScaleTo(card, restScale * 1.05f, 0.33f))
        .Insert(0.33f, engine::ScaleTo(card, small, 0.46f))
        .Insert(0.46f, MoveLocalTo(card, home, 0.46f));
  }
  show.Insert(0.46f, FadeTo(*m_canvasGroup_bg, 0, 0.2f))
      .OnComplete([this, onComplete = std::move(onComplete)] {
        m_touch->SetActive(false);
        onComplete();
      });
}

void Panel_CardView::OnClickButton(SceneObject& button)
{
  if (&button == m_claminBtn.Get())
    OpenGift();
  else if (&button == m_btn.Get())
    Leave(true);
  else if (&button == m_closeBtn.Get())
    Leave(false);
}

// Finishes the animation, then does the same as the close button if that is visible.
void Panel_CardView::OnAndroidBackDown()
{
  EndShow();
  if (m_buttons->IsActive())
    Leave(false);
}

void Panel_CardView::Leave(bool isConfirmed)
{
  if (IsLock() || (isConfirmed && m_data.button.empty()))
    return;
  m_isConfirmed = isConfirmed;
  Hide(!isConfirmed);
}

void Panel_CardView::OnStartPainting()
{
  Close(false);
}

void Panel_CardView::OnAfterHide(UIWindowContextData*)
{
  m_show.Kill();
  m_touch->SetActive(false);
  SetPlaceShown(true);
  if (m_card)
    m_card->GetObject().Destroy();
  m_card = nullptr;
  if (const auto onClose = std::exchange(m_data.onClose, nullptr))
    onClose(m_isConfirmed);
}

void Panel_CardView::OnDestroyWindow()
{
  SetPlaceShown(true);
}

}  // namespace vessa
