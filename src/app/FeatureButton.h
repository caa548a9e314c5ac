#pragma once

#include <vector>

#include "app/Entrances.h"
#include "engine/scene/Group.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"
#include "ui/buttons/EntranceBadge.h"

namespace vessa {

// The button of an entrance, card or banner. A click opens the feature. An optional badge shows that there is
// something new.
class FeatureButton : public Component {
public:
  // Creates, updates and destroys children of "parent" so that they show "places" in this order.
  static void ShowAll(SceneObject& parent, const std::vector<const FeaturePlace*>& places);

  void OnCreated() override;

protected:
  virtual void ShowBadge(int badge);

private:
  void SetPlace(const FeaturePlace& place);
  void OnClick();

  Maybe<EntranceBadge> m_badge;
  std::string m_templateName;
  std::function<void()> m_open;

  REFLECT_FIELDS(FeatureButton, m_badge)
};

// How much text the entrances of a row show. Full: name and caption, Short: only the caption, Small: the
// caption in small letters. All entrances of a row have the same look.
enum class EntranceLook : std::int32_t { Full, Short, Small };

// The button of an entrance in EntranceRow. Its colour is muted while it has no badge. The caption is never
// squeezed, since the row asks for the wanted width.
class EntranceButton : public FeatureButton {
public:
  static constexpr float leastWidth = 120;
  void OnCreated() override;
  float GetWantedWidth(EntranceLook look) const;
  void SetLook(EntranceLook look);
  void FadeCaption(float alpha) { m_captions->SetAlpha(alpha); }

protected:
  void ShowBadge(int badge) override;

private:
  bool HasName() const { return !m_eventName->GetText().empty(); }

  Ref<Graphic> m_icon;
  Ref<Group> m_captions;
  Ref<Text> m_eventName, m_caption;

  REFLECT_FIELDS_FROM(EntranceButton, FeatureButton, m_icon, m_captions, m_eventName, m_caption)
};

}  // namespace vessa
