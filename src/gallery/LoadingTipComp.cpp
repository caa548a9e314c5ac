#include "gallery/LoadingTipComp.h"

#include "gallery/PictureListPage.h"

namespace vessa {

static constexpr float patience = 8;

void LoadingTipComp::OnInit()
{
  ScrollViewItem::OnInit();
  Subscribe(m_tryAgain->onClick, &LoadingTipComp::OnClick);
}

void LoadingTipComp::OnRefreshData(int, const std::any&)
{
  if (!m_wait.IsActive())
    Wait();
}

void LoadingTipComp::Wait()
{
  m_spinner->SetActive(true);
  m_lost->GetObject().SetActive(false);
  m_wait = Tween();
  m_wait.AppendInterval(patience)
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
  GetObject().GetAbove<PictureListPage>()->TryAgain();
}

}  // namespace vessa
