#pragma once

#include "engine/widgets/Text.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// Tells the player that there is a newer version of the game, with its release notes.
class Panel_VersionUpdate : public DialogWindow {
public:
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override { Hide(); }
  void OnAndroidBackDown() override { Hide(); }

private:
  void OnClickUpdateVersion();

  Ref<SceneObject> m_confirmBtn, m_closeBtn, m_content;
  Ref<Text> m_newVersionContent;

  REFLECT_FIELDS_FROM(Panel_VersionUpdate, DialogWindow, m_confirmBtn, m_closeBtn, m_content,
                      m_newVersionContent)
};

}  // namespace vessa
