#include "rewards/GetPictureRewardWindow.h"

#include "framework/events/Opening.h"
#include "rewards/Gifts.h"
#include "ui/screen/GameSoundHelp.h"
#include "ui/windows/UIManager.h"

namespace vessa {

GetPictureRewardWindow* GetPictureRewardWindow::ShowView(OpenData data)
{
  return UIManager::Instance()->ShowWindow<GetPictureRewardWindow>(
      std::make_shared<UIWindowContextData>("", std::move(data)));
}

void GetPictureRewardWindow::OnInitProperty(UIWindowProperty& property)
{
  DialogWindow::OnInitProperty(property);
  property.windowType = UIWindowType::Popup2;
}

void GetPictureRewardWindow::OnBeforeShow(UIWindowContextData* showData)
{
  const OpenData* const data = OpenedWith<OpenData>(showData);
  m_data = data ? *data : OpenData();
  if (!m_data.occasion.empty())
    ShowGift(*m_dress, m_data.occasion);
  GameSoundHelp::PlaySound2D(m_data.sound);
  if (!m_data.prizes.IsEmpty())
    m_picture->LoadSimplePictureWithNetCheck(m_data.prizes.GetNames().front(), MultiPicFromType::Sign,
                                             PicViewType::Sign);
}

void GetPictureRewardWindow::OnClickButton(SceneObject& button)
{
  Leave(&button == m_btnConfirm.Get());
}

void GetPictureRewardWindow::Pass()
{
  if (m_data.canPass && !IsLock())
    Leave(false);
}

void GetPictureRewardWindow::Leave(bool isConfirmed)
{
  const auto onClose = std::exchange(m_data.onClose, nullptr);
  Hide();
  if (onClose)
    onClose(isConfirmed);
}

void GetPictureRewardWindow::OnAfterHide(UIWindowContextData*)
{
  m_data = {};
  m_picture->ReleaseTexture(false);
  for (const auto& child : m_dress->GetChildren())
    child->Destroy();
}

}  // namespace vessa
