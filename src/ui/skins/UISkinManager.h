#pragma once

#include <vector>

#include "engine/base/Reflect.h"
#include "framework/SceneSingleton.h"

namespace vessa {

class BaseSkinAgent;

enum class UISkinType : std::int32_t { Normal, DarkMode };
REFLECT_ENUM(UISkinType, Normal, DarkMode)

// Switches the game between the light and the dark skin.
//
// Templates use the named colours of assets/styles.xml, as in <Text color="@text"/>. Everything with a named
// colour changes with the skin: open and hidden windows, objects in pools, and objects that are created
// later. Code sets a named colour with graphic.SetStyleColor("quietText"); a plain SetColor() replaces it.
// Most screens need nothing else.
//
// If the two skins differ in more than a named colour, a component from UISkinAgent.h on the same object
// defines the dark look.
class UISkinManager : public SceneSingleton<UISkinManager> {
public:
  UISkinType GetCurrentSkinType() const { return m_skinType; }
  void TryChangeSkin(UISkinType skinType);
  void TryChangeSkin(bool dark) { TryChangeSkin(dark ? UISkinType::DarkMode : UISkinType::Normal); }
  void CheckSkinSetting();  // applies the skin that the settings of the player and the device ask for

  void AddAgent(BaseSkinAgent* agent);
  void RemoveAgent(BaseSkinAgent* agent);

  void OnFrame() override;

private:
  void OnInit() override;
  void OnPause(bool pause);

  std::vector<Ref<BaseSkinAgent>> m_skinAgentList;
  UISkinType m_skinType{};
  float m_checkSettingTimer = 0;
  Sequence m_blend;

  REFLECT_FIELDS(UISkinManager)
};

}  // namespace vessa
