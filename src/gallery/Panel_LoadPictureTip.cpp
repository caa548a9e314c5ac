#include "gallery/Panel_LoadPictureTip.h"

#include "app/GameMainWindow.h"
#include "data/DataHelper.h"
#include "framework/events/Network.h"
#include "framework/events/Opening.h"
#include "framework/events/Screens.h"
#include "net/NetConfigDataLoadHelper.h"
#include "ui/buttons/ScaleButton.h"
#include "ui/windows/UIManager.h"

namespace vessa {

Panel_LoadPictureTip* Panel_LoadPictureTip::ShowView(const LoadPictureViewData& data)
{
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("viewData", data);
  return UIManager::Instance()->ShowWindow<Panel_LoadPictureTip>(context);
}

void Panel_LoadPictureTip::OnInitProperty(UIWindowProperty& property)
{
  DialogWindow::OnInitProperty(property);
  property.windowType = UIWindowType::Popup2;
}

void Panel_LoadPictureTip::OnInit()
{
  Subscribe(GameResponse::Network::onNetworkStatusChanged, &Panel_LoadPictureTip::OnNetworkStatusChanged);
}

void Panel_LoadPictureTip::OnBeforeShow(UIWindowContextData* showData)
{
  const auto* const data = OpenedWith<LoadPictureViewData>(showData, "viewData");
  m_viewData = data ? *data : LoadPictureViewData();
  Ask();
}

void Panel_LoadPictureTip::OnAfterHide(UIWindowContextData*)
{
  ++m_question;
  m_viewData = {};
  m_picture->ReleaseTexture(false);
}

// Requests the picture's data from the server if the catalogue doesn't contain the picture yet.
void Panel_LoadPictureTip::Ask()
{
  const int question = ++m_question;
  m_picture->ReleaseTexture(true);
  SetState(State::Asking);
  if (m_viewData.picName.empty() || DataHelper::GetGenericPicData(m_viewData.picName))
    return TakeAnswer(true);
  NetConfigDataLoadHelper::LoadMultiPicture(this, {m_viewData.picName}, MultiPicFromType::GotoPic,
                                            [this, question](NetLoadResponseType result, const auto*) {
                                              if (question == m_question)
                                                TakeAnswer(result == NetLoadResponseType::Success);
                                            });
}

void Panel_LoadPictureTip::TakeAnswer(bool hasAnswer)
{
  const bool isKnown = DataHelper::GetGenericPicData(m_viewData.picName) != nullptr;
  SetState(isKnown ? State::Known : hasAnswer ? State::Gone : State::Offline);
  if (isKnown)
    m_picture->LoadSimplePictureWithoutNetCheck(m_viewData.picName, PicViewType::QuichStart);
}

void Panel_LoadPictureTip::OnNetworkStatusChanged(const NetworkStatusChangedArgs& args)
{
  if (args.status != NetworkStatus::None && IsShown() && m_state == State::Offline)
    Ask();
}

void Panel_LoadPictureTip::SetState(State state)
{
  struct Words {
    const char *title, *text, *ok;
  };
  static constexpr Words words[] = {
      {"A picture for you", "", "Paint it"},
      {"A picture for you", "", "Paint it"},
      {"This picture has flown away", "It can't be had any more. The gallery has many others.",
       "To the gallery"},
      {"There is no connection", "The picture comes once you are online again.", "Try again"}};
  m_state = state;
  const auto& [title, text, ok] = words[int(state)];
  m_title->SetText(title);
  m_text->SetText(text);
  m_text->GetObject().SetActive(*text != 0);
  const bool isPainted = state == State::Known && DataHelper::IsPictureHasFinished(m_viewData.picName);
  m_okText->SetText(isPainted ? "Have a look" : ok);
  const bool isWaiting = state == State::Asking;
  m_normalBtnUI->SetActive(!isWaiting);
  m_grayBtnUI->SetActive(isWaiting);
  m_btn_ok->Get<ScaleButton>()->SetInteractable(!isWaiting);
  m_picture->GetObject().SetActive(state == State::Asking || state == State::Known);
  m_gone->SetActive(state == State::Gone);
  m_offline->SetActive(state == State::Offline);
}

void Panel_LoadPictureTip::OnClickButton(SceneObject& button)
{
  if (&button == m_btn_close.Get())
    Hide();
  else if (&button == m_btn_ok.Get())
    OnClickOk();
}

// Opens the picture, or goes to the gallery if the picture no longer exists, or repeats a failed request.
void Panel_LoadPictureTip::OnClickOk()
{
  switch (m_state) {
    case State::Asking:
      return;
    case State::Known:
      if (m_picture->PaintPicture())
        Hide();
      return;
    case State::Gone:
      Hide();
      GameMainWindow::instance->ChangeSelectPanel(GameMainPanelType::Gallery);
      return;
    case State::Offline:
      return Ask();
  }
}

void Panel_LoadPictureTip::OnAndroidBackDown()
{
  if (!IsLock())
    Hide();
}

}  // namespace vessa
