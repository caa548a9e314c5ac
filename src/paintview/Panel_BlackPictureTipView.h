#pragma once

#include <functional>

#include "ui/windows/DialogWindow.h"

namespace vessa {

// Tells once for each picture and run that a part of it was damaged, and that it can be painted all the same.
class Panel_BlackPictureTipView : public DialogWindow {
public:
  // False: the player knows it already.
  static bool TryShowView(const std::string& picName, std::function<void()> onClose = {});

  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject&) override { OnAndroidBackDown(); }
  void OnAndroidBackDown() override;

private:
  std::function<void()> m_closeHandle;

  REFLECT_FIELDS_FROM(Panel_BlackPictureTipView, DialogWindow)
};

}  // namespace vessa
