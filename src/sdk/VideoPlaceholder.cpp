#include "sdk/VideoPlaceholder.h"

#include <cmath>

#include "config/Texts.h"
#include "engine/Application.h"
#include "engine/Clock.h"
#include "engine/Scenes.h"
#include "engine/Templates.h"
#include "engine/Text.h"

namespace vessa {

void VideoPlaceholder::Show(float seconds)
{
  if (Application::GetOptions().drawing == Drawing::None)
    return;
  m_object = Templates::Make("ui/VideoPlaceholder", Scenes::Root());
  m_end = Clock::RealTime() + seconds;
  if (m_object)
    m_object->Find("notice")->Get<Text>()->SetText(
        DataHelper::GetLocalizationText("A video plays here on phones"));
  CountDown();
}

void VideoPlaceholder::CountDown()
{
  if (m_object)
    m_object->Find("seconds")->Get<Text>()->SetText(
        std::to_string(int(std::ceil(std::max(0.0, m_end - Clock::RealTime())))));
}

void VideoPlaceholder::Hide()
{
  if (m_object)
    m_object->Destroy();
  m_object = nullptr;
}

}  // namespace vessa
