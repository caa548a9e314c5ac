#pragma once

#include <array>

#include "activities/easter/EasterRecords.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"

namespace vessa {

// One tab of the egg game. The selected tab is wider and looks connected with the page below.
class EasterEggFlag : public Component {
public:
  void SetOpen(bool isOpen);
  Button& GetButton() const { return *m_btn; }

private:
  Ref<SceneObject> m_back, m_open;
  Ref<Button> m_btn;
  Ref<Text> m_label;

  REFLECT_FIELDS(EasterEggFlag, m_back, m_open, m_btn, m_label)
};

// The four tabs of the egg game: colours, stickers, faces and patterns. Shows the page of the selected tab.
class EasterEggFlags : public Component {
public:
  void SetWidth(float width);
  // Selects a tab and shows its page. ignoreCheck is true when the game itself selects the first tab;
  // analytics and the guide then don't count it as a touch.
  void Open(SelectType type, bool ignoreCheck = false);
  SelectType GetCurrentType() const { return m_currentType; }

  void OnCreated() override;

private:
  template <SelectType type>
  void OnTouch()
  {
    Open(type);
  }
  std::array<EasterEggFlag*, 4> GetFlags() const;  // returns the tabs in the order of SelectType

  Ref<EasterEggFlag> m_color, m_sticker, m_emoji, m_pattern;
  Ref<SceneObject> m_ess_color, m_ess_sticker, m_ess_emoji, m_ess_pattern;
  SelectType m_currentType{};
  float m_totalSize = 0;

  REFLECT_FIELDS(EasterEggFlags, m_color, m_sticker, m_emoji, m_pattern, m_ess_color, m_ess_sticker,
                 m_ess_emoji, m_ess_pattern)
};

}  // namespace vessa
