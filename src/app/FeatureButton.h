#pragma once

#include <vector>

#include "app/Entrances.h"
#include "engine/Button.h"
#include "engine/Text.h"
#include "ui/EntranceBadge.h"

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

// Quiet while nothing waits behind it.
class EntranceButton : public FeatureButton {
protected:
  void ShowBadge(int badge) override;

private:
  Ref<Graphic> m_icon;
  Ref<Text> m_caption;

  REFLECT_FIELDS_FROM(EntranceButton, FeatureButton, m_icon, m_caption)
};

}  // namespace vessa
