#pragma once

#include "activities/egg/EggRecords.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "ui/skins/UISkeletalAnimPlayer.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

// One of the levels that all players reach together. Template: ui/NestLevel.
class EggGlobaLevelListItemComp : public Component {
public:
  void SetConfig(const EggGlobalLevelConfig& config, std::optional<int> targetBefore);
  // "global" and "user" are the totals of submitted eggs to display. The next level to reach (isNext) is
  // drawn larger.
  void Show(int global, int user, bool isGot, bool isNext);
  Event<std::string> onTouch;  // raised when the level is touched; argument: ID of the level

  static std::string GetMillionStr(int count);  // returns "1.5" for a count of 1,500,000
  // Returns the count for text placeholders in two forms: millions with the local decimal separator, and
  // units of 10,000 ("150"), which some languages use instead.
  static std::vector<std::string> GetMillionStrs(int count);

  void OnCreated() override;

private:
  void OnClick() { onTouch.Raise(m_config.id); }

  Ref<Image> m_rope, m_egg;
  Ref<SceneObject> m_badge, m_glow, m_card, m_next, m_warm, m_presents, m_got, m_redTip;
  Ref<Text> m_level;
  Ref<LocalizationAgent> m_all, m_own;
  EggGlobalLevelConfig m_config;
  std::optional<int> m_targetBefore;

  REFLECT_FIELDS(EggGlobaLevelListItemComp, m_rope, m_egg, m_badge, m_glow, m_card, m_next, m_warm,
                 m_presents, m_got, m_redTip, m_level, m_all, m_own)
};

// One of the player's own levels. Template: ui/NestOwn.
class EggUserLevelInfoComp : public Component {
public:
  enum class SetStatus : std::int32_t { inLock, finish, got };

  void SetConfig(const EggUserLevelConfig& config, std::optional<int> targetBefore);
  void Show(int count, bool isGot, bool isNext);
  Event<std::string> onTouch;  // raised when the level is touched; argument: ID of the level

  void OnCreated() override;

private:
  void OnClick() { onTouch.Raise(m_config.id); }
  void PlaySkeletal(SetStatus status);

  Ref<Image> m_rope;
  Ref<Button> m_btn;
  Ref<SceneObject> m_plate;
  Ref<UISkeletalAnimPlayer> m_figure;
  Ref<Text> m_count;
  EggUserLevelConfig m_config;
  std::optional<int> m_targetBefore;
  std::optional<SetStatus> m_status;

  REFLECT_FIELDS(EggUserLevelInfoComp, m_rope, m_btn, m_plate, m_figure, m_count)
};

}  // namespace vessa
