#include "gallery/lists/PicLoadingComp.h"

#include "engine/base/Clock.h"

namespace vessa {

static constexpr double noticedAfter = 0.3;

static void Finish(const std::function<void()>& onfinish)
{
  if (onfinish)
    onfinish();
}

void PicLoadingComp::ShowLoading(bool ani, std::function<void()> onfinish)
{
  m_shownSince = Clock::GameTime();
  m_tween.Kill();
  m_canvasGroup->SetAlpha(1);
  const bool wasHidden = !GetObject().IsActive();
  GetObject().SetActive(true);
  if (!wasHidden || !ani)
    return Finish(onfinish);
  m_canvasGroup->SetAlpha(0);
  m_tween = Tween().Append(FadeTo(*m_canvasGroup, 1, 0.3f)).OnComplete([onfinish] { Finish(onfinish); });
}

void PicLoadingComp::HideLoading(bool ani, std::function<void()> onfinish)
{
  const double shownFor = m_shownSince ? Clock::GameTime() - *m_shownSince : 0;
  m_shownSince.reset();
  m_tween.Kill();
  m_canvasGroup->SetAlpha(1);
  const auto leave = [this, onfinish = std::move(onfinish)] {
    GetObject().SetActive(false);
    Finish(onfinish);
  };
  if (GetObject().IsActive() && ani && shownFor >= noticedAfter)
    m_tween = Tween().Append(FadeTo(*m_canvasGroup, 0, 0.5f).With(Ease::InOutSine)).OnComplete(leave);
  else
    leave();
}

}  // namespace vessa
