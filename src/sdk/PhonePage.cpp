#include "sdk/PhonePage.h"

#include <cmath>

#include "engine/Application.h"
#include "engine/Clock.h"
#include "engine/Scenes.h"
#include "engine/Templates.h"
#include "engine/Text.h"

namespace vessa {

void PhonePage::Show(const std::string& templateName, float seconds)
{
  if (Application::GetOptions().drawing == Drawing::None)
    return;
  m_object = Templates::Make("ui/" + templateName, Scenes::Root());
  m_end = Clock::RealTime() + seconds;
  CountDown();
}

void PhonePage::CountDown()
{
  if (SceneObject* const left = m_object ? m_object->Find("seconds") : nullptr)
    left->Get<Text>()->SetText(std::to_string(int(std::ceil(std::max(0.0, m_end - Clock::RealTime())))));
}

void PhonePage::Hide()
{
  if (m_object)
    m_object->Destroy();
  m_object = nullptr;
}

}  // namespace vessa
