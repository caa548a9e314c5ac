#pragma once

#include "picture/FinishPicturePanel.h"
#include "picture/PaintPlaybackFrameRenderer.h"
#include "sdk/CallbackSlot.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

// Creates the video of a picture: records its replay, then lets the phone make a video from the frames. Shows
// the progress and a button to stop.
class VideoCreateComp : public Component {
public:
  enum class VideoCreatStatus : std::int32_t {
    none,
    preprogress,
    renderFrames,
    creatVideo,
    createFail,
    finish,
    timeOut_CreatVideo
  };

  // The panel shows the replay during the recording. If the video exists already, calls onSuccess at once.
  // onSuccess isn't called if the video can't be made or the player stops it.
  void TryToCreatVideo(const std::string& picName, FinishPicturePanel& panel,
                       std::function<void()> onSuccess);
  VideoCreatStatus GetVideoCreatStatus() const { return m_creatStatus; }
  void Stop();  // stops making the video, at any stage

  // called with true when this object is shown, with false when it is hidden
  CallbackSlot<bool> activeChangeHandle;

  void OnCreated() override;
  void OnFrame() override;
  void OnDestroyed() override;

private:
  void SetStatus(VideoCreatStatus status);
  void Record(bool isReady);
  void CreateVideo();
  void OnVideoEnd(bool success);
  void SetTarget(float progress) { m_tragetProgress = std::max(m_tragetProgress, progress); }

  Ref<SceneObject> m_making, m_ready, m_failed;
  Ref<SceneObject> m_progressPanel, m_progressMask;
  Ref<Button> m_closeBtn;
  Ref<LocalizationAgent> m_closeText;

  std::string m_picName;
  Ref<FinishPicturePanel> m_panel;
  std::function<void()> m_onCreatSucHandle;
  VideoCreatStatus m_creatStatus = VideoCreatStatus::none;
  std::unique_ptr<Tracked> m_job;  // owner of the callbacks; they aren't called after it is destroyed
  std::unique_ptr<PaintPlaybackFrameRenderer> m_recorder;
  float m_currentProgress = 0, m_tragetProgress = 0;  // shown and real progress, in percent
  double m_lastChangeTime = 0;

  REFLECT_FIELDS(VideoCreateComp, m_making, m_ready, m_failed, m_progressPanel, m_progressMask, m_closeBtn,
                 m_closeText)
};

}  // namespace vessa
