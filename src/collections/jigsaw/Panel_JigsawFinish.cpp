#include "collections/jigsaw/Panel_JigsawFinish.h"

#include "config/Texts.h"
#include "engine/base/Format.h"
#include "framework/events/Finish.h"
#include "framework/events/Opening.h"
#include "picture/DetailViewLayoutUtil.h"
#include "picture/Panel_PaintFinishTransition.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void Panel_JigsawFinish::ShowView(const std::string& picName, const PictureItemClickArgs& clickArgs)
{
  if (picName.empty())
    return;
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("picName", picName);
  context->Add("clickArgs", clickArgs);
  UIManager::Instance()->ShowWindow<Panel_JigsawFinish>(context);
}

void Panel_JigsawFinish::Adapt(Vec2 size)
{
  const DetailViewLayoutUtil::Layout layout = DetailViewLayoutUtil::GetJigsawPicLayOut(CountPieces());
  m_rect_picPanel->SetSize(size);
  m_rect_picPanel->SetPosition({0, layout.picture});
  m_rect_bottomPanel->SetHeight((GetObject().GetRect().height - size.y) / 2 + layout.picture);
  m_bottomLayout->SetPadding({.top = layout.buttonTop});
  m_bottomLayout->SetSpacing(layout.buttonSpace);
}

void Panel_JigsawFinish::ShowButtons()
{
  JigsawWindow::ShowButtons();
  const PicDataPtr next = GetNextNotFinishPic();
  m_smallBtnPanel->SetActive(m_isAllFinish);
  m_tipPanel->SetActive(CountPieces() > 0 && !m_isAllFinish);
  m_nextBtn->GetObject().SetActive(next != nullptr);
  m_videoIcon->SetActive(next && !DataHelper::GetPicUnlokData(next));
  if (m_group)
    m_tipTxt->SetText(Format(DataHelper::GetLocalizationText("Jigsaw Tips"),
                             Format("{0}/{1}", m_group->GetFinishCount(), CountPieces())));
}

PicDataPtr Panel_JigsawFinish::GetNextNotFinishPic() const
{
  if (!m_group)
    return nullptr;
  const std::vector<PicDataPtr>& pieces = m_group->GetPicList();
  const auto present = std::ranges::find_if(
      pieces, [&](const PicDataPtr& piece) { return piece->GetPicNameID() == m_picName; });
  for (std::size_t i = 0; i < pieces.size(); ++i) {
    const PicDataPtr& piece = pieces[(std::size_t(present - pieces.begin()) + i) % pieces.size()];
    if (!DataHelper::IsPictureHasFinished(piece->GetPicNameID()))
      return piece;
  }
  return nullptr;
}

// Opens the piece as if the player had touched it in the original list, so that the painting screen leads
// back there.
void Panel_JigsawFinish::Open(const PicDataPtr& piece)
{
  const auto extraData = std::make_shared<NormalPicClickExtraData>(
      m_clickArgs.extraData ? *m_clickArgs.extraData : NormalPicClickExtraData());
  using UnlockType = PictureUnlockData::UnlockType;
  extraData->unlockData.unlockType =
      DataHelper::GetPicUnlokData(piece) ? UnlockType::notLock : UnlockType::onlyVideo;
  UIBridge::onPictureItemClick.Raise({.picName = piece->GetPicNameID(), .extraData = extraData});
}

void Panel_JigsawFinish::OnPieceClick(const std::string& picName)
{
  const PicDataPtr piece = DataHelper::GetGenericPicData(picName);
  if (piece && !DataHelper::IsPictureHasFinished(picName))
    Open(piece);
}

void Panel_JigsawFinish::OnClickButton(SceneObject& button)
{
  if (&button != &m_nextBtn->GetObject())
    return JigsawWindow::OnClickButton(button);
  if (const PicDataPtr next = GetNextNotFinishPic())
    Open(next);
}

void Panel_JigsawFinish::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  constexpr float fade = 0.3f;
  m_canvasGroup_Panel->SetAlpha(0);
  NewTransition().Append(FadeTo(*m_canvasGroup_Panel, 1, fade));
  const auto findPiece = [self = Ref<Panel_JigsawFinish>(this)]() -> SceneObject* {
    const JigsawPicFinishItem* const piece = self ? self->FindPiece(self->m_picName) : nullptr;
    return piece ? &piece->GetPicture() : nullptr;
  };
  if (!ScreenOpeners::FlyFinishedPicture(findPiece, false, this, onComplete))
    onComplete();
}

void Panel_JigsawFinish::OnAfterShow(UIWindowContextData* showData)
{
  JigsawWindow::OnAfterShow(showData);
  if (m_isAllFinish)
    m_pictureRt->Play();
}

void Panel_JigsawFinish::OnAndroidBackDown()
{
  if (!IsLock())
    Leave(JigsawFinishViewExitArgs::ExitReason::close);
}

// Closes the window. Unless the jigsaw was deleted, its picture flies back into the list: the whole jigsaw if
// it is finished, otherwise the current piece.
void Panel_JigsawFinish::Leave(JigsawFinishViewExitArgs::ExitReason reason)
{
  const auto leave = [&] {
    const JigsawFinishViewExitArgs args{.picName = m_picName, .exitReason = reason};
    Hide();
    UIBridge::onAfterJigsawFinishViewExit.Raise(args);
  };
  const JigsawPicFinishItem* const piece = FindPiece(m_picName);
  const std::shared_ptr<Texture> picture =
      m_isAllFinish && reason == JigsawFinishViewExitArgs::ExitReason::close ? MakeWholePicture() : nullptr;
  if (picture)
    Panel_PaintFinishTransition::Hold(m_picsLayout->GetObject(), picture, leave);
  else if (piece && reason == JigsawFinishViewExitArgs::ExitReason::close)
    Panel_PaintFinishTransition::Hold(piece->GetPicture(), piece->GetTexture(), leave);
  else
    leave();
}

}  // namespace vessa
