#pragma once

#include "framework/events/Opening.h"
#include "sdk/CallbackSlot.h"
#include "ui/buttons/ClickLikeRoot.h"

namespace vessa {

enum class PicViewType : std::int32_t;

// An alternative button bar for screens that show a picture large: large buttons for frequent actions, and a
// menu behind three dots for rare ones. Handles likes itself; the screen handles all other buttons.
class DetailBtnNewComp : public Component {
public:
  void SetData(const std::string& picName, bool isFinish, PicViewType picViewType);

  CallbackSlot<> OnSaveAction, OnShareAction, OnLikeAction, OnEnterAction, OnRestartAction, OnDeleteAction;

  void OnCreated() override;

private:
  void OnSave() { OnSaveAction.Call(); }
  void OnShare() { OnShareAction.Call(); }
  void OnEnter() { OnEnterAction.Call(); }
  void OnMore();

  Ref<ScaleButton> m_save, m_share, m_enter, m_more;
  Ref<ClickLikeRoot> m_like;
  std::string m_picName;
  bool m_canDelete = false;

  REFLECT_FIELDS(DetailBtnNewComp, m_save, m_share, m_enter, m_more, m_like)
};

}  // namespace vessa
