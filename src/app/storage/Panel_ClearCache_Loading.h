#pragma once

#include "engine/widgets/Text.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

struct CleanInfoArg;

// Deletes the downloaded files of finished pictures and shows how much space that has freed.
class Panel_ClearCache_Loading : public DialogWindow {
public:
  static void ShowView();
  // Returns the size in kilobytes up to "1024KB", and in megabytes above that.
  static std::string DescribeSize(std::int64_t bytes);

  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnClickBgMask() override { HideWhenFinished(); }
  void OnAndroidBackDown() override { HideWhenFinished(); }
  void OnBeforeHide(UIWindowContextData*) override { m_autoHide.Stop(); }

private:
  void OnClean(const CleanInfoArg& info);
  void ShowResult(std::int64_t bytes);
  void HideWhenFinished();
  static Routine HideSoon(Ref<Panel_ClearCache_Loading> self);

  Ref<SceneObject> m_loadingObj, m_finishPanel;
  Ref<Text> m_finishTxt;
  Vec2 m_TxtOffset;  // total margin around the text: left + right, top + bottom
  Routine m_autoHide;

  REFLECT_FIELDS_FROM(Panel_ClearCache_Loading, DialogWindow, m_loadingObj, m_finishPanel, m_finishTxt,
                      m_TxtOffset)
};

}  // namespace vessa
