#pragma once

#include <vector>

#include "app/Entrances.h"
#include "engine/scene/Group.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"
#include "ui/buttons/EntranceBadge.h"

namespace vessa {

// On top of an entrance, a card or a banner, beside its button: a touch opens the feature, and the badge
// tells what waits there.
class FeatureButton : public Component {
public:
  // Makes and destroys what lies below this object, so that these places stand there, in their order.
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

// How much an entrance says, for all of a row alike: with its name before the caption, with the caption only,
// or with a small one.
enum class EntranceLook : std::int32_t { Full, Short, Small };

// Quiet while nothing waits behind it. Its caption is never squeezed: the row asks how wide it has to be.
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
