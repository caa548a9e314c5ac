#pragma once

#include "ads/InnerVideoDataProxy.h"
#include "app/pay/OfferDialog.h"
#include "engine/video/VideoReader.h"
#include "engine/widgets/Image.h"

namespace vessa {

// Plays one of our own videos. The player has paid when he has watched it to the end. The close button
// appears at the end, and earlier only if the video stands still or can't be played.
class Panel_PlayVideoView : public OfferDialog {
public:
  static void ShowView(const InnerVideo& film, const Offer& offer, OwedAnswer<Paid> answer);

  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnBeforeHide(UIWindowContextData*) override { m_rawImage->Stop(); }
  void OnUpdate() override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override {}

protected:
  void Cancel() override {}

private:
  enum class VideoStatusEnum : std::int32_t { none, prepareIng, playIng, playEnd, failed };

  void Play(const InnerVideo& film);
  void OnPrepared();
  void OnEnd() { SetStatus(VideoStatusEnum::playEnd); }
  void OnError();
  void SetStatus(VideoStatusEnum status);
  void CheckProgress();

  Ref<SceneObject> m_loadingObj, m_uicontent, m_closeBtn, m_countDownPanel, m_failed;
  Ref<Text> m_countDowntxt;
  Ref<Image> m_reward;
  Ref<VideoReader> m_rawImage;

  InnerVideo m_film;
  VideoStatusEnum m_videoStatus{};
  const Texture* m_lastPicture = nullptr;
  double m_lastProgress = 0;  // Clock::GameTime() when the picture last changed

  REFLECT_FIELDS_FROM(Panel_PlayVideoView, OfferDialog, m_loadingObj, m_uicontent, m_closeBtn,
                      m_countDownPanel, m_failed, m_countDowntxt, m_reward, m_rawImage)
};

}  // namespace vessa
