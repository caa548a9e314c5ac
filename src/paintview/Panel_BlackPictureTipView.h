#pragma once

#include <functional>

#include "ui/windows/DialogWindow.h"

namespace vessa {

// Tells the player that a part of the picture is damaged, but that it can still be painted. Shown once for
// each picture until the game is closed.
class Panel_BlackPictureTipView : public DialogWindow {
public:
  // Returns false if no dialog opens, such as the second time for the same picture.
  static bool TryShowView(const std::string& picName, std::function<void()> onClose = {});

  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject&) override { OnAndroidBackDown(); }
  void OnAndroidBackDown() override;

private:
  std::function<void()> m_closeHandle;

  REFLECT_FIELDS_FROM(Panel_BlackPictureTipView, DialogWindow)
};

}  // namespace vessa
