#include "phone/PhonePage.h"

#include <cmath>

#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/drawing/Resources.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/video/OpenVideoModule.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/TextureImage.h"

namespace vessa {

PhonePage::PhonePage() = default;
PhonePage::~PhonePage() = default;

void PhonePage::Show(const std::string& templateName, float seconds)
{
  if (Application::GetOptions().drawing == Drawing::None)
    return;
  m_object = Templates::Make("ui/" + templateName, Scenes::Root());
  if (SceneObject* const place = m_object ? m_object->Find("film") : nullptr)
    Log::Guard("The video on the phone's page can't be played", [&] { OpenFilm(*place); });
  m_start = Clock::RealTime();
  m_end = m_start + seconds;
  Step();
}

void PhonePage::OpenFilm(SceneObject& place)
{
  m_film = OpenVideo(Resources::FindFile("Builtin/InnerVideo/emberlyn.mp4"));
  m_picture = std::make_shared<Texture>(m_film->width, m_film->height, PixelFormat::Rgba8,
                                        TextureOptions{.isPremultiplied = true});
  ShowPicture();
  place.Get<TextureImage>()->SetTexture(m_picture);
  // On a wide screen the page is visible beside the film, so it gets the colour of the film's corner.
  const std::uint8_t* const corner = m_picture->SharePixels()->At(0, 0);
  m_object->Get<Image>()->SetColor(Color32(corner[0], corner[1], corner[2]));
}

void PhonePage::ShowPicture()
{
  m_film->GetPicture(m_picture->SharePixels()->bytes.data());
  m_picture->MarkChanged();
}

void PhonePage::Step()
{
  const double now = Clock::RealTime();
  if (SceneObject* const left = m_object ? m_object->Find("seconds") : nullptr)
    left->Get<engine::Text>()->SetText(std::to_string(int(std::ceil(std::max(0.0, m_end - now)))));
  if (m_film &&
      !Log::Guard("The video on the phone's page is stopped by an error", [&] { PlayFilm(now - m_start); }))
    m_film = nullptr;
}

void PhonePage::PlayFilm(double seconds)
{
  bool isNew = false;
  while (m_film->GetEnd() <= seconds && m_film->Next())
    isNew = true;
  if (isNew)
    ShowPicture();
}

void PhonePage::Hide()
{
  if (m_object)
    m_object->Destroy();
  m_object = nullptr;
  m_film = nullptr;
  m_picture = nullptr;
}

}  // namespace vessa
