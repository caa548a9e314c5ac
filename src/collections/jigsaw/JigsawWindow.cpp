#include "collections/jigsaw/JigsawWindow.h"

#include "engine/drawing/RenderTarget.h"
#include "engine/scene/Templates.h"
#include "framework/events/Finish.h"
#include "framework/events/Opening.h"
#include "paint/JigsawPiece.h"
#include "picture/DetailViewLayoutUtil.h"
#include "picture/PaintRecoverTools.h"
#include "picture/PicComposer.h"
#include "ui/windows/Panel_CommonDownPopView.h"
#include "ui/windows/Panel_CommonTipView.h"

namespace vessa {

void JigsawWindow::OnInitEnd()
{
  m_likeRoot->btnHandler.Set(this, [this](bool isPraised) { Like(isPraised); });
  UIBridge::onAfterDeletePicture.Subscribe(this, &JigsawWindow::OnAfterDeletePicture);
}

void JigsawWindow::OnBeforeShow(UIWindowContextData* showData)
{
  const auto* const picName = OpenedWith<std::string>(showData, "picName");
  const auto* const clickArgs = OpenedWith<PictureItemClickArgs>(showData, "clickArgs");
  m_picName = picName ? *picName : "";
  m_clickArgs = clickArgs ? *clickArgs : PictureItemClickArgs();
  RefreshView();
}

void JigsawWindow::OnAfterShow(UIWindowContextData*)
{
  Mend();
}

// Called after a picture was deleted, such as an unfinished piece in the window above this one.
void JigsawWindow::OnAfterDeletePicture(const DeletePictureArgs& args)
{
  if (IsShown() && FindPiece(args.picName))
    RefreshView();
}

void JigsawWindow::RefreshView()
{
  using namespace DetailViewLayoutUtil;
  m_group = DataHelper::GetJigsawPictureByPicName(m_picName);
  m_isAllFinish = CountPieces() > 0 && m_group->IsFinishAll();
  ShowPieces();
  ShowButtons();
  m_rect_picPanel->SetActive(CountPieces() > 0);
  m_picsLayout->SetCellSize(GetJigsawPicSize(CountPieces(), m_isAllFinish));
  m_picsLayout->SetSpacing(GetJigsawPicSpace(m_isAllFinish));
  Adapt(CountPieces() > 0 ? GetTotalJigsawSize(CountPieces(), m_isAllFinish) : Vec2());
}

void JigsawWindow::ShowPieces()
{
  while (int(m_pieces.size()) < CountPieces()) {
    SceneObject* const object = Templates::Make("ui/JigsawPicFinishItem", m_picsLayout->GetObject());
    auto* const piece = object->Get<JigsawPicFinishItem>();
    piece->Init();
    piece->clickHandler.Set(this, [this](const std::string& picName) {
      if (!IsLock())
        OnPieceClick(picName);
    });
    m_pieces.push_back(piece);
  }
  for (int i = 0; i < int(m_pieces.size()); ++i)
    m_pieces[i]->SetItem(i < CountPieces() ? m_group->GetPicList()[i]->GetPicNameID() : "", m_isAllFinish);
}

JigsawPicFinishItem* JigsawWindow::FindPiece(const std::string& picName) const
{
  for (const Ref<JigsawPicFinishItem>& piece : m_pieces) {
    if (piece->GetObject().IsActive() && piece->GetPicName() == picName)
      return piece.Get();
  }
  return nullptr;
}

// Draws lost images again. If an image can't be repaired now, the next opening of the window tries again.
void JigsawWindow::Mend()
{
  std::vector<std::string> lost;
  for (int i = 0; i < CountPieces(); ++i) {
    if (const std::string picName = m_group->GetPicList()[i]->GetPicNameID();
        DataHelper::IsPicShouldRecover(picName))
      lost.push_back(picName);
  }
  if (lost.empty())
    return;
  m_mending = std::make_unique<Tracked>();
  m_repairMask.emplace(*this, [this] { OnAndroidBackDown(); });
  const auto show = [this](const std::string& picName, bool) {
    const bool isThere = !DataHelper::IsPicShouldRecover(picName);
    if (JigsawPicFinishItem* const piece = isThere ? FindPiece(picName) : nullptr)
      piece->LoadPicture();
  };
  PaintRecoverTools::RecoverPics(m_mending.get(), lost, show, [this, lost] {
    m_mending = nullptr;
    m_repairMask.reset();
    if (std::ranges::any_of(lost, &DataHelper::IsPicShouldRecover))
      Panel_CommonTipView::ShowView("Failed to download the pictures");
  });
}

std::shared_ptr<Texture> JigsawWindow::MakeWholePicture() const
{
  const Vec2Int size = PicComposer::GetSize(CountPieces(), false);
  const auto whole = RenderTarget::Make(size.x, size.y);
  const int columns = 2, rows = CountPieces() / columns;
  for (int i = 0; i < CountPieces(); ++i) {
    const std::shared_ptr<Texture> picture = m_pieces[i]->GetTexture();
    if (!picture)
      return nullptr;
    Material material("copy");
    material.SetTexture("_MainTex", picture);
    const Quad piece{.place = {float(i % columns) / columns, 1 - float(i / columns + 1) / rows,
                               1.0f / columns, 1.0f / rows},
                     .uv = shownPartOfPiece};
    DrawQuads(*whole, {&piece, 1}, material);
  }
  return whole->GetTexture();
}

void JigsawWindow::ShowButtons()
{
  const bool isWhole = m_isAllFinish && PicComposer::CanCompose(CountPieces());
  for (const Ref<Button>& button : {m_shareBtn, m_downloadBtn})
    button->GetObject().SetActive(isWhole);
  m_likeRoot->GetObject().SetActive(m_isAllFinish);
  if (m_isAllFinish)
    m_likeRoot->SetPraise(DataHelper::IsGroupMyFavourite(*m_group), false);
  m_deleteBtn->GetObject().SetActive(m_isAllFinish && m_clickArgs.GetPictureWindow() &&
                                     m_clickArgs.GetPictureWindow()->GetPicViewType() ==
                                         PicViewType::MyPaint);
}

void JigsawWindow::OnClickButton(SceneObject& button)
{
  if (&button == &m_closeBtn->GetObject())
    Leave(JigsawFinishViewExitArgs::ExitReason::close);
  else if (&button == &m_shareBtn->GetObject())
    ShareOrSave(Panel_ShareAndSaveView::ActionType::share);
  else if (&button == &m_downloadBtn->GetObject())
    ShareOrSave(Panel_ShareAndSaveView::ActionType::save);
  else if (&button == &m_deleteBtn->GetObject())
    Delete();
}

void JigsawWindow::ShareOrSave(Panel_ShareAndSaveView::ActionType actionType)
{
  const std::shared_ptr<Texture> picture = m_mending ? nullptr : MakeWholePicture();
  if (picture)
    Panel_ShareAndSaveView::ShowView({.picName = m_picName,
                                      .isjigsaw = true,
                                      .picCount = CountPieces(),
                                      .actionType = actionType,
                                      .picture = picture,
                                      .place = &m_picsLayout->GetObject()});
}

void JigsawWindow::Like(bool isPraised)
{
  if (IsLock() || !m_group)
    return;
  if (isPraised)
    DataHelper::RemoveGroupFavourite(*m_group);
  else
    DataHelper::AddGroupFavourite(*m_group);
  m_likeRoot->SetPraise(!isPraised, true);
}

void JigsawWindow::Delete()
{
  const auto answer = [this](bool isYes) {
    if (!isYes || !IsShown())
      return;
    UIBridge::onDetailViewBtnClick.Raise(
        {.btnType = DetailBtnType::DeleteJigsaw, .picName = m_picName, .groupId = m_group->GetGroupId()});
    Leave(JigsawFinishViewExitArgs::ExitReason::del);
  };
  Panel_CommonDownPopView::ShowView(this, {.title = "Delete confirm",
                                           .des = "You’ll lose your progress",
                                           .okBtnStr = "Yes",
                                           .noBtnStr = "No",
                                           .action = answer});
}

void JigsawWindow::OnAfterHide(UIWindowContextData*)
{
  m_mending = nullptr;
  m_repairMask.reset();
  for (const Ref<JigsawPicFinishItem>& piece : m_pieces)
    piece->SetItem("", false);
}

}  // namespace vessa
