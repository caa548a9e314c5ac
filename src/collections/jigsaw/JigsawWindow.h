#pragma once

#include "collections/jigsaw/JigsawPicFinishItem.h"
#include "engine/widgets/GridLayout.h"
#include "framework/events/Finish.h"
#include "framework/events/Opening.h"
#include "picture/Panel_ShareAndSaveView.h"
#include "picture/RepairMask.h"
#include "ui/buttons/ClickLikeRoot.h"

namespace vessa {

// Base class of the two jigsaw windows. Shows the pieces side by side, and buttons for the whole picture when
// all pieces are finished. Lost images of pieces are drawn again. Context data: "picName" (one of the pieces)
// and "clickArgs" (the touch in the list of pictures).
class JigsawWindow : public BaseWindow, public IWindowAnimation {
public:
  void OnInitEnd() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;

protected:
  // Arranges the window for the present number of pieces. "size" is the size of all pieces together, with the
  // space around them, or 0 if there are no pieces.
  virtual void Adapt(Vec2 size) = 0;
  virtual void ShowButtons();
  virtual void Leave(JigsawFinishViewExitArgs::ExitReason reason) = 0;
  virtual void OnPieceClick(const std::string& picName) { (void)picName; }

  int CountPieces() const { return m_group ? m_group->Count() : 0; }
  JigsawPicFinishItem* FindPiece(const std::string& picName) const;  // null if the piece isn't shown
  std::shared_ptr<Texture> MakeWholePicture() const;  // null if the image of a piece is missing

  Ref<SceneObject> m_rect_picPanel, m_rect_bottomPanel;
  Ref<GridLayout> m_picsLayout;
  std::string m_picName;
  PictureItemClickArgs m_clickArgs;
  std::shared_ptr<JigsawPictureGroup> m_group;  // null if the picture doesn't belong to a jigsaw
  bool m_isAllFinish = false;

private:
  void RefreshView();
  void OnAfterDeletePicture(const DeletePictureArgs& args);
  void ShowPieces();
  void Mend();
  void ShareOrSave(Panel_ShareAndSaveView::ActionType actionType);
  void Like(bool isPraised);
  void Delete();

  Ref<Button> m_closeBtn, m_shareBtn, m_downloadBtn, m_deleteBtn;
  Ref<ClickLikeRoot> m_likeRoot;
  // Objects for the pieces. They are kept for the next jigsaw and hidden while they aren't needed.
  std::vector<Ref<JigsawPicFinishItem>> m_pieces;
  std::unique_ptr<Tracked> m_mending;  // only exists while lost images are being drawn again
  std::optional<RepairMask> m_repairMask;

  REFLECT_FIELDS_FROM(JigsawWindow, BaseWindow, m_rect_picPanel, m_rect_bottomPanel, m_picsLayout, m_closeBtn,
                      m_shareBtn, m_downloadBtn, m_deleteBtn, m_likeRoot)
};

}  // namespace vessa
