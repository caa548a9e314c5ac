#pragma once

#include "picture/FinishPicturePanel.h"
#include "picture/PaintPlaybackFrameRenderer.h"
#include "sdk/CallbackSlot.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

// Makes the film of a picture: its replay is recorded, then the phone makes a film of the frames. It shows
// how far that is, and the way out.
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

  // The panel shows the replay meanwhile. Where there is a film already, none is made.
  void TryToCreatVideo(const std::string& picName, FinishPicturePanel& panel,
                       std::function<void()> onSuccess);
  VideoCreatStatus GetVideoCreatStatus() const { return m_creatStatus; }
  void Stop();  // however far it is

  CallbackSlot<bool> activeChangeHandle;  // it is shown, or no longer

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
  std::unique_ptr<Tracked> m_job;  // hears of the present film
  std::unique_ptr<PaintPlaybackFrameRenderer> m_recorder;
  float m_currentProgress = 0, m_tragetProgress = 0;  // 0 to 100
  double m_lastChangeTime = 0;

  REFLECT_FIELDS(VideoCreateComp, m_making, m_ready, m_failed, m_progressPanel, m_progressMask, m_closeBtn,
                 m_closeText)
};

}  // namespace vessa
