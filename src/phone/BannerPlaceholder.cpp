#include "phone/BannerPlaceholder.h"

#include "config/Texts.h"
#include "engine/app/Application.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/widgets/Text.h"

namespace vessa {

// A banner takes 50 of the 640 units that a phone's screen is high.
int BannerPlaceholder::GetHeight()
{
  return int(Application::GetScreenSize().y * 50 / 640);
}

bool BannerPlaceholder::Show()
{
  if (m_object)
    return false;
  m_object = Templates::Make("ui/BannerPlaceholder", Scenes::Root());
  if (!m_object)
    return false;
  SceneObject& strip = *m_object->Find("strip");
  strip.SetHeight(m_object->GetRect().height * float(GetHeight()) / Application::GetScreenSize().y);
  strip.Find("notice")->Get<Text>()->SetText(DataHelper::GetLocalizationText("An ad stands here on phones"));
  return true;
}

void BannerPlaceholder::Hide()
{
  if (m_object)
    m_object->Destroy();
  m_object = nullptr;
}

}  // namespace vessa
