#pragma once

#include "engine/widgets/Text.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

struct CleanInfoArg;

// Gives up the downloaded files of finished pictures, and tells how much room that has made.
class Panel_ClearCache_Loading : public DialogWindow {
public:
  static void ShowView();
  // "1024KB", but "1MB" from 1025 on.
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
  Vec2 m_TxtOffset;  // around the text
  Routine m_autoHide;

  REFLECT_FIELDS_FROM(Panel_ClearCache_Loading, DialogWindow, m_loadingObj, m_finishPanel, m_finishTxt,
                      m_TxtOffset)
};

}  // namespace vessa
