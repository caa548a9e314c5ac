#include "ads/Panel_PlayVideoView.h"

#include <algorithm>

#include "analytics/AdEvents.h"
#include "app/GameHelper.h"
#include "config/Texts.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/widgets/Text.h"
#include "ui/screen/GameUtilUI.h"

namespace vessa {

using namespace StatisticsHelper;

void Panel_PlayVideoView::ShowView(const InnerVideo& film, const Offer& offer, OwedAnswer<Paid> answer)
{
  if (auto* const window = Open<Panel_PlayVideoView>(offer, std::move(answer)))
    window->Play(film);
}

void Panel_PlayVideoView::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Top3;
}

void Panel_PlayVideoView::OnInit()
{
  Subscribe(m_rawImage->onPrepared, &Panel_PlayVideoView::OnPrepared);
  Subscribe(m_rawImage->onEnd, &Panel_PlayVideoView::OnEnd);
  Subscribe(m_rawImage->onError, &Panel_PlayVideoView::OnError);
}

void Panel_PlayVideoView::Play(const InnerVideo& film)
{
  m_film = film;
  m_reward->SetSprite(GetOffer().thing.empty() ? "reward/picture" : GetOffer().thing);
  SetStatus(VideoStatusEnum::prepareIng);
  m_lastProgress = Clock::GameTime();
  m_rawImage->Prepare(film.path);
}

void Panel_PlayVideoView::SetStatus(VideoStatusEnum status)
{
  using enum VideoStatusEnum;
  m_videoStatus = status;
  m_loadingObj->SetActive(status <= prepareIng);
  m_uicontent->SetActive(status == playIng || status == playEnd);
  m_countDownPanel->SetActive(status == playIng);
  m_closeBtn->SetActive(status >= playEnd);
  m_failed->SetActive(status == failed);
}

// Makes the video as large as the screen allows, and fills the rest of the screen with the colour of its
// corner.
void Panel_PlayVideoView::OnPrepared()
{
  const Texture& picture = *m_rawImage->GetTexture();
  const std::uint8_t* const corner = picture.SharePixels()->At(0, 0);
  m_uicontent->Get<Image>()->SetColor(
      {float(corner[0]) / 255, float(corner[1]) / 255, float(corner[2]) / 255, 1});
  const Vec2 canvas = GameUtil::GetUICanvasSize(),
             size{picture.GetWidth() * m_rawImage->GetPixelAspect(), float(picture.GetHeight())};
  m_rawImage->GetObject().SetSize(size * std::min(canvas.x / size.x, canvas.y / size.y));
  SetStatus(VideoStatusEnum::playIng);
  m_rawImage->Play();
}

void Panel_PlayVideoView::OnError()
{
  InnerVideoDataProxy::Get()->Drop(m_film.name);
  SetStatus(VideoStatusEnum::failed);
}

void Panel_PlayVideoView::OnUpdate()
{
  if (m_videoStatus == VideoStatusEnum::playIng) {
    const int left = int(std::max(0.0, m_rawImage->GetLength() - m_rawImage->GetPosition()));
    m_countDowntxt->SetText(Format(DataHelper::GetLocalizationText("reward In {0}s"), left));
  }
  if (m_videoStatus < VideoStatusEnum::playEnd)
    CheckProgress();
}

// Shows the close button if the video has stood still for 5 seconds.
void Panel_PlayVideoView::CheckProgress()
{
  constexpr double patience = 5;
  const Texture* const picture = m_rawImage->GetTexture().get();
  if (std::exchange(m_lastPicture, picture) != picture)
    m_lastProgress = Clock::GameTime();
  m_closeBtn->SetActive(Clock::GameTime() - m_lastProgress >= patience);
}

void Panel_PlayVideoView::OnClickButton(SceneObject& button)
{
  const auto report = [this](Action_ShowAd action) {
    Send_ShowAd(GetOffer().picName, action, Object_ShowAd::inner_video, GetOffer().scene, m_film.name);
  };
  if (&button == m_closeBtn.Get()) {
    report(Action_ShowAd::close);
    Answer(m_videoStatus == VideoStatusEnum::playEnd ? Paid::Video : Paid::Nothing);
  } else if (GameHelper::LeadsSomewhere(m_film.jumpUrl)) {
    report(Action_ShowAd::click);
    GameHelper::OpenAdAppLink(m_film.jumpUrl);
  }
}

}  // namespace vessa
