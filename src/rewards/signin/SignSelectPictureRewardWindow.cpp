#include "rewards/signin/SignSelectPictureRewardWindow.h"

#include "analytics/ActivityEvents.h"
#include "analytics/AdEvents.h"
#include "app/TokenOrVideo.h"
#include "framework/events/Opening.h"
#include "rewards/signin/SignIn.h"
#include "rewards/signin/SignWindow.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using namespace StatisticsHelper;

void SignSelectPictureItem::Load(const std::string& picName)
{
  m_picture->LoadSimplePictureWithNetCheck(picName, MultiPicFromType::Sign, PicViewType::Sign);
}

void SignSelectPictureItem::RefreshState(State state)
{
  const bool isSelected = state == State::Selected;
  m_lit->SetActive(isSelected);
  m_beam->SetActive(isSelected);
  m_shade->SetActive(state == State::UnSelected);
  m_finishObj->SetActive(state != State::UnSelected);
}

void SignSelectPictureRewardWindow::ShowView(int dayOrder, const PrizePictures& prizes)
{
  UIManager::Instance()->ShowWindow<SignSelectPictureRewardWindow>(
      std::make_shared<UIWindowContextData>("", OpenData{dayOrder, prizes}));
}

void SignSelectPictureRewardWindow::OnBeforeShow(UIWindowContextData* showData)
{
  const OpenData* const data = OpenedWith<OpenData>(showData);
  m_data = data ? *data : OpenData();
  m_item1->Load(GetPicture(0));
  m_item2->Load(GetPicture(1));
  m_isConfirmed = false;
  m_btnConfirm->SetActive(true);
  m_btnConfirmed->SetActive(false);
  Select(0);
}

std::string SignSelectPictureRewardWindow::GetPicture(int index) const
{
  const std::vector<std::string>& names = m_data.prizes.GetNames();
  return index < int(names.size()) ? names[std::size_t(index)] : "";
}

void SignSelectPictureRewardWindow::OnAfterHide(UIWindowContextData*)
{
  m_item1->Release();
  m_item2->Release();
}

void SignSelectPictureRewardWindow::OnClickButton(SceneObject& button)
{
  if (&button == &m_item1->GetObject())
    Select(0);
  else if (&button == &m_item2->GetObject())
    Select(1);
  else if (&button == m_btnConfirm.Get())
    Confirm();
  else if (&button == m_btnGetAll.Get())
    AskForAll();
  else
    Take();
}

void SignSelectPictureRewardWindow::Select(int index)
{
  if (m_isConfirmed)
    return;
  using enum SignSelectPictureItem::State;
  m_selected = index;
  m_item1->RefreshState(index == 0 ? Selected : UnSelected);
  m_item2->RefreshState(index == 1 ? Selected : UnSelected);
}

void SignSelectPictureRewardWindow::Confirm()
{
  m_isConfirmed = true;
  m_btnConfirm->SetActive(false);
  m_btnConfirmed->SetActive(true);
  Send_Act_Sign(Action_Sign::clk_day14_claim, Scenes_Sign::daily);
}

// Offers both pictures for a video or a token. They are paid in "give", even if this window has been closed
// by then.
void SignSelectPictureRewardWindow::AskForAll()
{
  Send_Act_Sign(Action_Sign::clk_day14_claim_all, Scenes_Sign::daily);
  TokenOrVideo::Ask(this, {.label = "Sign",
                           .scene = Scenes_ShowAd::sign_14,
                           .give =
                               [data = m_data](TokenOrVideo::Paid) {
                                 const auto reward = DataHelper::GetAvailableSignReward(data.dayOrder);
                                 return reward && DataHelper::TryToSign(data.dayOrder, *reward);
                               },
                           .onEnd =
                               [this](TokenOrVideo::Paid paid) {
                                 if (paid != TokenOrVideo::Paid::Nothing)
                                   Take();
                               },
                           .thing = "reward/picture",
                           .question = "Take both pictures?"});
}

void SignSelectPictureRewardWindow::Take()
{
  if (IsLock())
    return;
  Hide();
  SignWindow::SignWithPicture(m_data.dayOrder, GetPicture(m_selected));
}

}  // namespace vessa
