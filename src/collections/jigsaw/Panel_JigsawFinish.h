#pragma once

#include "collections/jigsaw/JigsawWindow.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Group.h"
#include "engine/widgets/ColumnLayout.h"
#include "framework/events/Finish.h"
#include "framework/events/Opening.h"

namespace vessa {

// Opens after a piece was finished. The piece flies to its place beside the others, and the player can open
// the next one. After the last piece, shows the whole picture.
class Panel_JigsawFinish : public JigsawWindow {
public:
  static void ShowView(const std::string& picName, const PictureItemClickArgs& clickArgs);

  void OnInitProperty(UIWindowProperty& property) override { property.windowType = UIWindowType::Popup; }
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override;
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData*, std::function<void()> onComplete) override { onComplete(); }

  // Returns the first unfinished piece from the current one on, continuing at the start of the list. Null if
  // all are finished.
  PicDataPtr GetNextNotFinishPic() const;

protected:
  void Adapt(Vec2 size) override;
  void ShowButtons() override;
  void Leave(JigsawFinishViewExitArgs::ExitReason reason) override;
  void OnPieceClick(const std::string& picName) override;

private:
  void Open(const PicDataPtr& piece);

  Ref<Group> m_canvasGroup_Panel;
  Ref<ClipPlayer> m_pictureRt;  // a light that moves over the whole picture
  Ref<ColumnLayout> m_bottomLayout;
  Ref<SceneObject> m_tipPanel, m_smallBtnPanel, m_videoIcon;
  Ref<Text> m_tipTxt;
  Ref<Button> m_nextBtn;

  REFLECT_FIELDS_FROM(Panel_JigsawFinish, JigsawWindow, m_canvasGroup_Panel, m_pictureRt, m_bottomLayout,
                      m_tipPanel, m_smallBtnPanel, m_videoIcon, m_tipTxt, m_nextBtn)
};

}  // namespace vessa
