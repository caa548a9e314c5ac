#pragma once

#include "collections/jigsaw/JigsawWindow.h"
#include "framework/events/Finish.h"
#include "framework/events/Opening.h"

namespace vessa {

// Shows a finished jigsaw large.
class Panel_JigsawDetail : public JigsawWindow {
public:
  static void ShowView(const std::string& picName, const PictureItemClickArgs& clickArgs);

  void OnInitProperty(UIWindowProperty& property) override;
  void OnClickBgMask() override { OnAndroidBackDown(); }
  void OnAndroidBackDown() override;
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

protected:
  void Adapt(Vec2 size) override;
  void Leave(JigsawFinishViewExitArgs::ExitReason) override { Hide(); }

private:
  Ref<SceneObject> m_content, m_rect_topPanel;

  REFLECT_FIELDS_FROM(Panel_JigsawDetail, JigsawWindow, m_content, m_rect_topPanel)
};

}  // namespace vessa
