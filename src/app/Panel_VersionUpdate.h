#pragma once

#include "engine/Text.h"
#include "ui/BaseWindow.h"

namespace vessa {

// There is a newer version of the game, with what is new in it.
class Panel_VersionUpdate : public BaseWindow, public IWindowAnimation {
public:
  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override { Hide(); }
  void OnAndroidBackDown() override { Hide(); }
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

private:
  void OnClickUpdateVersion();

  Ref<SceneObject> m_confirmBtn, m_closeBtn, m_content;
  Ref<Text> m_newVersionContent;

  REFLECT_FIELDS_FROM(Panel_VersionUpdate, BaseWindow, m_confirmBtn, m_closeBtn, m_content,
                      m_newVersionContent)
};

}  // namespace vessa
