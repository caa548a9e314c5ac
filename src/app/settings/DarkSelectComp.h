#pragma once

#include "app/settings/DarkControls.h"
#include "app/settings/FoldOutComp.h"

namespace vessa {

// Folds out the controls for dark mode. The choice between light and dark is hidden while the game follows
// the phone.
class DarkSelectComp : public FoldOutComp {
public:
  void SetDarkFollowSysUI(bool follow, bool ani);
  float GetContentElementHeight(bool showRoot3) const;

protected:
  void OnInit() override;
  void OnBeforeShow() override;
  float GetContentHeight() override { return GetContentElementHeight(m_root3->IsActive()); }

private:
  Ref<DarkControls> m_controls;
  Ref<SceneObject> m_root3;  // choice between light and dark
  float m_orgin_height_content = 0;

  REFLECT_FIELDS_FROM(DarkSelectComp, FoldOutComp, m_controls, m_root3)
};

}  // namespace vessa
