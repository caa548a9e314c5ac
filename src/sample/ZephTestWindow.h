#pragma once

#include "engine/animation/SkeletonGraphic.h"
#include "ui/texts/LocalizationAgent.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// A colour that the player can choose, from the package's table zephyrKites.json.
struct ZephTestKite {
  std::string name;  // text key
  std::string color;
};
REFLECT(ZephTestKite, name, color)

// The window of the example package assets/packages/ZephTest: a flying kite whose colour the player can
// choose.
class ZephTestWindow : public DialogWindow {
public:
  void OnInit() override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override { Close(); }
  void OnAndroidBackDown() override { Close(); }

private:
  void Choose(int kite);

  Ref<SkeletonGraphic> m_kite;
  Ref<LocalizationAgent> m_kiteName;
  Ref<SceneObject> m_kites;
  std::vector<ZephTestKite> m_table;

  REFLECT_FIELDS_FROM(ZephTestWindow, DialogWindow, m_kite, m_kiteName, m_kites)
};

}  // namespace vessa
