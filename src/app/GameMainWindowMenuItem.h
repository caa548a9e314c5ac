#pragma once

#include <memory>
#include <string>

#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"
#include "ui/skins/UISkeletalAnimPlayer.h"

namespace vessa {

enum class GameMainPanelType : std::int32_t;

// A button of the main window's tab bar.
class GameMainWindowMenuItem : public Component {
public:
  static const char* GetNameKey(GameMainPanelType menuType);
  void SetItem(int index, GameMainPanelType menuType, float clickAreaSize);
  void RefreshText();

  void SetAsSelectingState() { SetState(true, false); }
  void SetAsUnSelectedState() { SetState(false, false); }
  void PlaySelectTween() { SetState(true, true); }
  void PlayUnSelectTween() { SetState(false, true); }
  void SetRedPoint(bool isShown) { m_redPoint->SetActive(isShown); }

  void OnCreated() override { Subscribe(m_clickBtn->onClick, &GameMainWindowMenuItem::OnClick); }

private:
  void SetState(bool isSelected, bool plays);
  void OnClick();

  Ref<Text> m_itemNameText;
  Ref<Button> m_clickBtn;
  Ref<SceneObject> m_redPoint;
  Ref<SceneObject> m_obj_target;  // guides find this object by its name and point at it
  Ref<UISkeletalAnimPlayer> m_menuItemAnimator;
  std::shared_ptr<Font> m_normalFont, m_selectFont;
  GameMainPanelType m_menuType{};
  int m_index = 0;

  REFLECT_FIELDS(GameMainWindowMenuItem, m_itemNameText, m_clickBtn, m_redPoint, m_obj_target,
                 m_menuItemAnimator, m_normalFont, m_selectFont)
};

}  // namespace vessa
