#include "app/FeatureButton.h"

#include <algorithm>
#include <cmath>

#include "app/PictureTouch.h"
#include "engine/base/Log.h"
#include "engine/scene/Templates.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

static FeatureButton* Make(const std::string& templateName, SceneObject& parent)
{
  SceneObject* const object = Templates::Make("ui/" + templateName, parent);
  FeatureButton* const button = object ? object->Get<FeatureButton>() : nullptr;
  if (object && !button) {
    Log::Error("The template ui/" + templateName + " has no component FeatureButton");
    object->DestroyNow();
  }
  return button;
}

void FeatureButton::ShowAll(SceneObject& parent, const std::vector<const FeaturePlace*>& places)
{
  std::vector<FeatureButton*> present;
  for (const auto& child : parent.GetChildren()) {
    if (auto* const button = child->Get<FeatureButton>())
      present.push_back(button);
  }
  for (int i = 0; i < int(places.size()); ++i) {
    const auto found = std::ranges::find(present, places[i]->templateName, &FeatureButton::m_templateName);
    FeatureButton* const button = found == present.end() ? Make(places[i]->templateName, parent) : *found;
    if (found != present.end())
      present.erase(found);
    if (!button)
      continue;
    button->GetObject().SetSiblingIndex(i);
    button->SetPlace(*places[i]);
  }
  for (FeatureButton* const gone : present)
    gone->GetObject().DestroyNow();
}

void FeatureButton::OnCreated()
{
  if (Button* const button = GetObject().Get<Button>())
    Subscribe(button->onClick, &FeatureButton::OnClick);
}

void FeatureButton::SetPlace(const FeaturePlace& place)
{
  m_templateName = place.templateName;
  m_open = place.open;
  ShowBadge(place.GetBadge());
}

void FeatureButton::ShowBadge(int badge)
{
  if (m_badge)
    m_badge->Show(badge);
}

void FeatureButton::OnClick()
{
  const auto open = m_open;  // a copy, since the call may destroy this button
  if (open && AcceptsPictureTouch())
    open();
}

static constexpr float nameSpace = 8;  // space between name and caption, the same as in the template

// Translates the name now, because its width is measured before it is visible.
void EntranceButton::OnCreated()
{
  FeatureButton::OnCreated();
  m_eventName->GetObject().Get<LocalizationAgent>()->DoLocalization();
}

static constexpr float smallCaption = 0.78f;

// Returns the width in canvas units. It is rounded up, so that a countdown doesn't move its neighbours every
// second.
float EntranceButton::GetWantedWidth(EntranceLook look) const
{
  constexpr float beside = 32, step = 20, leastSmall = 90, besideSmall = 16, smallStep = 10;
  float width = m_caption->GetPreferredSize().x;
  if (look == EntranceLook::Small)
    return std::max(leastSmall, std::ceil((width * smallCaption + besideSmall) / smallStep) * smallStep);
  if (look == EntranceLook::Full && HasName())
    width += m_eventName->GetPreferredSize().x + nameSpace;
  return std::max(leastWidth, std::ceil((width + beside) / step) * step);
}

void EntranceButton::SetLook(EntranceLook look)
{
  m_eventName->GetObject().SetActive(look == EntranceLook::Full && HasName());
  m_captions->GetObject().SetScale(look == EntranceLook::Small ? smallCaption : 1);
}

void EntranceButton::ShowBadge(int badge)
{
  FeatureButton::ShowBadge(badge);
  const char* const ink = badge ? "text" : "quietText";
  m_icon->SetStyleColor(ink);
  m_eventName->SetStyleColor(ink);
  m_caption->SetStyleColor(ink);
}

}  // namespace vessa
