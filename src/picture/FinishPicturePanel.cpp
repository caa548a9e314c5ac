#include "picture/FinishPicturePanel.h"

#include "framework/OwnedCallback.h"
#include "picture/PaintPlaybackController.h"

namespace vessa {

void FinishPicturePanel::SetPicture(std::shared_ptr<Texture> picture)
{
  m_img_highPic->SetTexture(std::move(picture));
  ShowHighPicture();
}

void FinishPicturePanel::Replay(const std::string& picName, bool isFinished, std::function<void()> onFinish)
{
  m_onReplayEnd = std::move(onFinish);
  const std::function<void()> end = [this] { EndReplay(); };
  PrepareReplay(picName, [=, this, end = OwnedBy(this, end)](bool success) {
    if (!success)
      return end();
    PaintPlaybackHelper::Play(picName, isFinished, end);
    if (m_isSkipped)
      PaintPlaybackHelper::PlayToEnd();
  });
}

// Jumps to the end of the replay and calls the callback of Replay() at once. If the replay is still loading,
// it will start at its end.
void FinishPicturePanel::SkipReplay()
{
  m_isSkipped = true;
  m_fade.Complete();
  PaintPlaybackHelper::PlayToEnd();
  EndReplay();
}

void FinishPicturePanel::EndReplay()
{
  if (const auto onEnd = std::exchange(m_onReplayEnd, nullptr))
    onEnd();
}

void FinishPicturePanel::PrepareReplay(const std::string& picName, std::function<void(bool success)> onReady)
{
  m_isSkipped = false;
  PaintPlaybackHelper::BreakAndResetPlayback();
  ShowHighPicture();
  const std::function<void(bool)> show = [=, this](bool success) {
    if (!success)
      return onReady(false);
    ShowPlayBackTexture(PaintPlaybackHelper::GetPlaybackTexture(), [=] { onReady(true); });
  };
  PaintPlaybackHelper::Preprocess(picName, OwnedBy(this, show));
}

void FinishPicturePanel::ShowPlayBackTexture(std::shared_ptr<Texture> texture, std::function<void()> onFinish)
{
  m_img_replayPic->SetTexture(std::move(texture));
  m_img_replayPic->GetObject().SetActive(true);
  m_fade.Kill();
  m_fade = Tween().Append(FadeTo(*m_img_highPic, 0, 0.5f)).OnComplete([this, onFinish = std::move(onFinish)] {
    m_img_highPic->GetObject().SetActive(false);
    m_img_highPic->SetAlpha(1);
    onFinish();
  });
  if (m_isSkipped)
    m_fade.Complete();
}

void FinishPicturePanel::ShowHighPicture()
{
  m_fade.Kill();
  m_img_highPic->SetAlpha(1);
  m_img_highPic->GetObject().SetActive(true);
  m_img_replayPic->GetObject().SetActive(false);
}

void FinishPicturePanel::ClearTexture()
{
  m_img_highPic->SetTexture(nullptr);
  m_img_replayPic->SetTexture(nullptr);
}

}  // namespace vessa
