#pragma once

#include "activities/easter/EasterRecords.h"
#include "engine/scene/Component.h"

namespace vessa {

using engine::Component;

enum class EasterPlayerOperateType : std::int32_t {
  ChangeColor,
  PutSticker,
  ChangeEmoji,
  ChangePattern,
  ClickNavigate_Color,
  ClickNavigate_Sticker,
  ClickNavigate_Emoji,
  ClickNavigate_Pattern,
  OpenGame
};

// Guides a new player through the egg game, from the first colour to the first pattern. There are seven hints
// in which a hand points at a button. Each is shown at most once, and not at all if the player has already
// used the button.
class EasterGameGuideCtrl : public Component {
public:
  static std::string GetKeyWithIndex(int step);  // key under which a step is stored as seen; step: 0 to 6

  void OnCreated() override;

private:
  void OnPlayerOperate(EasterPlayerOperateType type);
  void OnOpenAnimationEnd() { OnPlayerOperate(EasterPlayerOperateType::OpenGame); }
  void OnSelect(SelectType type, int index);
  void OnClickNavigate(SelectType type, bool ignoreCheck);
  void OnPutSticker() { OnPlayerOperate(EasterPlayerOperateType::PutSticker); }

  REFLECT_FIELDS(EasterGameGuideCtrl)
};

}  // namespace vessa
