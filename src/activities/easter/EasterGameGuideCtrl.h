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

// Leads a new player through the egg game, from his first colour to his first pattern: seven hands, each
// shown once at most, and none for what he has found out by himself.
class EasterGameGuideCtrl : public Component {
public:
  static std::string GetKeyWithIndex(int step);  // 0 to 6

  void OnCreated() override;

private:
  void OnPlayerOperate(EasterPlayerOperateType type);
  void OnOpenAnimationEnd() { OnPlayerOperate(EasterPlayerOperateType::OpenGame); }
  void OnSelect(SelectType type, int index);
  void OnClickNavigate(SelectType type, bool ignoreCheck);
  void OnPutSticker(int) { OnPlayerOperate(EasterPlayerOperateType::PutSticker); }

  REFLECT_FIELDS(EasterGameGuideCtrl)
};

}  // namespace vessa
