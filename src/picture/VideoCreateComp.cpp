#include "picture/VideoCreateComp.h"

#include <algorithm>

#include "data/DataHelper.h"
#include "engine/base/Clock.h"
#include "framework/OwnedCallback.h"
#include "framework/ScreenOpeners.h"
#include "picture/EndingFrameHelper.h"
#include "picture/PaintPlaybackController.h"
#include "ui/windows/Panel_CommonTipView.h"

namespace vessa {

using Status = VideoCreateComp::VideoCreatStatus;

// Values of the progress bar, in percent. It reaches 100 only when the video exists.
static constexpr float wholeProgress = 100, almostWhole = 99, progressOfFrames = 90;

void VideoCreateComp::OnCreated()
{
  m_closeBtn->onClick.Subscribe(this, &VideoCreateComp::Stop);
}

// Ends the recording while the objects that it uses still exist.
void VideoCreateComp::OnDestroyed()
{
  m_recorder = nullptr;
}

void VideoCreateComp::SetStatus(VideoCreatStatus status)
{
  m_creatStatus = status;
  m_making->SetActive(status != Status::createFail && status != Status::finish);
  m_ready->SetActive(status == Status::finish);
  m_failed->SetActive(status == Status::createFail);
  m_closeText->SetText(status == Status::createFail ? "Back" : "Stop");
  m_closeBtn->GetObject().SetActive(status != Status::creatVideo && status != Status::finish);
}

void VideoCreateComp::TryToCreatVideo(const std::string& picName, FinishPicturePanel& panel,
                                      std::function<void()> onSuccess)
{
  if (picName.empty())
    return;
  if (ScreenOpeners::IsVideoExist(picName))
    return onSuccess();
  m_picName = picName;
  m_panel = &panel;
  m_onCreatSucHandle = std::move(onSuccess);
  m_currentProgress = m_tragetProgress = 0;
  m_job = std::make_unique<Tracked>();
  GetObject().SetActive(true);
  SetStatus(Status::preprogress);
  activeChangeHandle.Call(true);
  panel.PrepareReplay(picName,
                      OwnedBy(m_job.get(), std::function([this](bool isReady) { Record(isReady); })));
}

void VideoCreateComp::Record(bool isReady)
{
  if (!isReady)
    return SetStatus(Status::createFail);
  SetStatus(Status::renderFrames);
  const Vec2Int size = EndingFrameHelper::GetVideoFrameSize(DataHelper::IsWallpaperPic(m_picName));
  m_recorder = std::make_unique<PaintPlaybackFrameRenderer>(
      *PaintPlaybackController::Instance(),
      PaintPlaybackRecordContextData{
          .size = size,
          .useWaterMark = !DataHelper::IsPicRemoveWatermark(m_picName),
          .onFrame = [this](float progress) { SetTarget(progressOfFrames * progress); },
          .onAllFinish =
              [this](bool success) {
                if (success)
                  CreateVideo();
                else
                  OnVideoEnd(false);
              }});
}

void VideoCreateComp::CreateVideo()
{
  SetStatus(Status::creatVideo);
  m_lastChangeTime = Clock::GameTime();
  ScreenOpeners::CreateVideo(
      m_job.get(), m_picName,
      [this](float progress) {
        SetTarget(progressOfFrames + (almostWhole - progressOfFrames) * std::clamp(progress, 0.0f, 1.0f));
      },
      [this](bool success) { OnVideoEnd(success); });
}

void VideoCreateComp::OnVideoEnd(bool success)
{
  if (success)
    return SetTarget(wholeProgress);
  Panel_CommonTipView::ShowView("Video save fail");
  Stop();
}

void VideoCreateComp::OnFrame()
{
  constexpr float speed = 75, notResponseTime = 8;
  if (m_currentProgress < m_tragetProgress) {
    m_currentProgress = std::min(m_currentProgress + speed * Clock::FrameTime(), m_tragetProgress);
    m_lastChangeTime = Clock::GameTime();
  } else if (m_creatStatus == Status::creatVideo && Clock::GameTime() > m_lastChangeTime + notResponseTime) {
    SetStatus(Status::timeOut_CreatVideo);
  }
  m_progressMask->SetWidth(m_progressPanel->GetRect().width * m_currentProgress / wholeProgress);
  if (m_currentProgress < wholeProgress || m_creatStatus == Status::finish)
    return;
  SetStatus(Status::finish);
  const std::function<void()> succeed = [this] {
    const auto onSuccess = m_onCreatSucHandle;
    Stop();
    onSuccess();
  };
  After(0.05f, OwnedBy(m_job.get(), succeed));  // not called if Stop() is called first
}

// Stops making the video and shows the finished picture again. The next video starts from the beginning.
void VideoCreateComp::Stop()
{
  if (!m_job)
    return;
  m_recorder = nullptr;
  m_job = nullptr;
  m_onCreatSucHandle = nullptr;
  PaintPlaybackHelper::BreakAndResetPlayback();
  if (m_panel)
    m_panel->ShowHighPicture();
  GetObject().SetActive(false);
  activeChangeHandle.Call(false);
}

}  // namespace vessa
