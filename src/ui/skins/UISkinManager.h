#pragma once

#include <vector>

#include "engine/base/Reflect.h"
#include "framework/SceneSingleton.h"

namespace vessa {

class BaseSkinAgent;

enum class UISkinType : std::int32_t { Normal, DarkMode };
REFLECT_ENUM(UISkinType, Normal, DarkMode)

// The light and the dark skin.
//
// Whoever writes a template names colours of assets/styles.xml, as in <Text color="@text"/>. All that has
// such a colour changes at once with the skin, wherever it is: in open and hidden windows, in pools and in
// what is made later. Code does the same with graphic.SetStyleColor("quietText"); a plain SetColor ends it.
// So most screens need nothing else.
//
// Where the two skins differ in more than a named colour, an agent of UISkinAgent.h beside the element holds
// its dark look.
class UISkinManager : public SceneSingleton<UISkinManager> {
public:
  UISkinType GetCurrentSkinType() const { return m_skinType; }
  void TryChangeSkin(UISkinType skinType);
  void TryChangeSkin(bool dark) { TryChangeSkin(dark ? UISkinType::DarkMode : UISkinType::Normal); }
  void CheckSkinSetting();  // takes what player and device want now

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
