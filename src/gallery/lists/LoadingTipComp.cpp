#include "gallery/lists/LoadingTipComp.h"

#include "net/NetLoadTypes.h"

namespace vessa {

void LoadingTipComp::OnCreated()
{
  Subscribe(m_tryAgain->onClick, &LoadingTipComp::OnClick);
}

void LoadingTipComp::Wait()
{
  m_spinner->SetActive(true);
  m_lost->GetObject().SetActive(false);
  m_wait.Kill();
  m_wait = Tween();
  m_wait.AppendInterval(patienceOfPlayer)
      .AppendCall([this] {
        m_spinner->SetActive(false);
        m_lost->GetObject().SetActive(true);
        m_lost->SetAlpha(0);
      })
      .Append(FadeTo(*m_lost, 1, 0.3f));
}

void LoadingTipComp::OnClick()
{
  Wait();
  GetObject().GetAbove<ITryAgain>()->TryAgain();
}

}  // namespace vessa
