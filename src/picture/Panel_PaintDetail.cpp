#include "picture/Panel_PaintDetail.h"

#include "config/Texts.h"
#include "data/DataHelper.h"
#include "engine/base/Clock.h"
#include "framework/events/Finish.h"
#include "framework/events/Opening.h"
#include "picture/DetailViewLayoutUtil.h"
#include "picture/PaintPlaybackController.h"
#include "picture/PaintRecoverTools.h"
#include "picture/Panel_WallPaperFullView.h"
#include "ui/screen/UITweenHelper.h"
#include "ui/windows/MessageBox.h"
#include "ui/windows/Panel_CommonDownPopView.h"

namespace vessa {

void Panel_PaintDetail::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
  property.bgMaskMode = UIWindowBgMaskMode::Black;
  property.bgMaskAlpha = 0.6f;
}

void Panel_PaintDetail::OnInitEnd()
{
  m_likeRoot->btnHandler.Set(this, [this](bool isPraised) {
    if (!IsLock())
      m_actions.Like(*m_likeRoot, isPraised);
  });
  GameResponse::Data::onPicWatermarkRemoved.Subscribe(this, &Panel_PaintDetail::OnPicWatermarkRemoved);
}

void Panel_PaintDetail::OnBeforeShow(UIWindowContextData* showData)
{
  const auto* const picName = OpenedWith<std::string>(showData, "picName");
  if (!picName)
    return;
  const auto* const viewType = showData->Get<PicViewType>("viewType");
  m_picName = *picName;
  m_picViewType = viewType ? *viewType : PicViewType::Gallery;
  m_isFinish = DataHelper::IsPictureHasFinished(m_picName);
  m_isNeedRecoverPic = DataHelper::IsPicShouldRecover(m_picName);
  m_isWallpaperPic = DataHelper::IsWallpaperPic(m_picName);
  m_waterMarkPanel->Hide(false);
  ShowOthers(false);
  m_waitingTime = 0;
  m_roomCount = 0;
  m_picturePanel->LoadPicture(m_picName, m_isWallpaperPic);
  m_date->SetDateByPicName(m_picName);
  ShowButtons();
  Adapt();
  using namespace StatisticsHelper;
  m_actions = {.picName = m_picName,
               .status = m_isFinish ? Status__V_Detail_Page::finished : Status__V_Detail_Page::unfinish,
               .source = m_picViewType == PicViewType::MyPaint ? Source_V_V_Detail_Page::MyPaint
                                                               : Source_V_V_Detail_Page::gallery};
  m_actions.SendEvent(Action_V_Detail_Page::show);
}

void Panel_PaintDetail::ShowButtons()
{
  m_btn_enter->GetObject().SetActive(!m_isFinish);
  for (const Ref<Button>& button : {m_btn_share, m_btn_save})
    button->GetObject().SetActive(m_isFinish);
  m_btn_fullView->GetObject().SetActive(m_isFinish && m_isWallpaperPic);
  m_btn_delete->GetObject().SetActive(m_picViewType == PicViewType::MyPaint);
  m_likeRoot->SetPraise(DataHelper::IsPicMyFavourite(m_picName), false);
}

void Panel_PaintDetail::Adapt()
{
  const Vec2 picture = DetailViewLayoutUtil::GetTotalNormalSize(m_isWallpaperPic);
  const float top = m_rect_topPanel->GetRect().height, bottom = m_isFinish ? 264 : 428;
  m_rect_picPanel->SetSize(picture);
  m_rect_picPanel->SetPosition({0, -picture.y / 2 - top});
  m_rect_bottomPanel->SetHeight(bottom);
  m_content->SetHeight(top + picture.y + bottom);
}

void Panel_PaintDetail::OnAfterShow(UIWindowContextData*)
{
  if (m_isFinish)
    m_waterMarkPanel->ShowFor(m_picName);
  if (m_isNeedRecoverPic)
    Recover();
  else
    Replay();
}

// Draws the picture's missing thumbnails again from its record.
void Panel_PaintDetail::Recover()
{
  m_repairMask.emplace(*this, [this] { ClickClose(); });
  PaintRecoverTools::RecoverPic(this, m_picName, [this, picName = m_picName](bool) {
    if (!IsShown() || m_picName != picName)
      return;
    m_repairMask.reset();
    m_isNeedRecoverPic = DataHelper::IsPicShouldRecover(m_picName);
    if (!m_isNeedRecoverPic) {
      m_picturePanel->LoadPicture(m_picName, m_isWallpaperPic);
      return Replay();
    }
    MessageBox::ShowWith1ButtonOnlyContent(
        this, DataHelper::GetLocalizationText("Failed to download the pictures"), [this] { Hide(); },
        [this] { Hide(); });
  });
}

void Panel_PaintDetail::Replay()
{
  ShowOthers(false);
  m_picturePanel->Replay(m_picName, m_isFinish, [this] { ShowOthers(true); });
}

void Panel_PaintDetail::ShowOthers(bool areShown)
{
  m_showsOthers = areShown;
  m_otherPanel->SetActive(areShown);
}

// The replay is usually ready at once. If it takes longer, for example because of a download, shows a waiting
// animation and all buttons meanwhile.
void Panel_PaintDetail::OnUpdate()
{
  const bool isPreparing = PaintPlaybackHelper::IsPreparing();
  m_waitingTime = isPreparing ? m_waitingTime + Clock::FrameTime() : 0;
  const bool isLong = m_waitingTime > 0.7f;
  m_waiting->SetActive(isLong);
  m_otherPanel->SetActive(m_showsOthers || isLong);
}

void Panel_PaintDetail::OnClickButton(SceneObject& button)
{
  if (&button == &m_picturePanel->GetButton().GetObject()) {
    m_picturePanel->SkipReplay();
  } else if (&button == &m_btn_close->GetObject()) {
    ClickClose();
  } else if (&button == &m_btn_playback->GetObject()) {
    Replay();
    m_actions.Report(DetailBtnType::Replay);
  } else if (&button == &m_btn_fullView->GetObject()) {
    Panel_WallPaperFullView::ShowView(m_picName);
  } else if (&button == &m_btn_share->GetObject()) {
    m_actions.Report(DetailBtnType::Share);
    ShowShareAndSaveView(Panel_ShareAndSaveView::ActionType::share);
  } else if (&button == &m_btn_save->GetObject()) {
    m_actions.Report(DetailBtnType::Save);
    ShowShareAndSaveView(Panel_ShareAndSaveView::ActionType::save);
  } else if (&button == &m_waterMarkPanel->GetButton().GetObject()) {
    if (!m_waterMarkPanel->IsMoving())
      m_actions.Report(DetailBtnType::WaterMark);
  } else if (&button == &m_btn_enter->GetObject()) {
    m_actions.Report(DetailBtnType::Continue);
    Hide(false);
  } else if (&button == &m_btn_replay->GetObject()) {
    Confirm("Repaint confirm", DetailBtnType::Restart);
  } else if (&button == &m_btn_delete->GetObject()) {
    Confirm("Delete confirm", DetailBtnType::Delete);
  }
}

void Panel_PaintDetail::ShowShareAndSaveView(Panel_ShareAndSaveView::ActionType actionType)
{
  m_roomCount = std::max(m_roomCount, PaintPlaybackHelper::CountRooms());
  PaintPlaybackHelper::BreakAndResetPlayback();
  m_picturePanel->ShowHighPicture();
  ShowOthers(true);
  Panel_ShareAndSaveView::ShowView({.picName = m_picName,
                                    .iswallPaper = m_isWallpaperPic,
                                    .roomCount = m_roomCount,
                                    .actionType = actionType,
                                    .picture = m_picturePanel->GetPicture(),
                                    .place = &m_picturePanel->GetObject()});
}

void Panel_PaintDetail::OnPicWatermarkRemoved(const PicWatermarkRemovedArgs& args)
{
  if (IsShown() && args.picNameID == m_picName)
    m_waterMarkPanel->Hide(true);
}

void Panel_PaintDetail::ClickClose()
{
  if (IsLock())
    return;
  Hide();
  m_actions.Report(DetailBtnType::Close);
}

void Panel_PaintDetail::Confirm(const std::string& title, DetailBtnType type)
{
  const auto answer = [this, type](bool isYes) {
    if (!isYes || !IsShown())
      return;
    m_actions.Report(type);
    Hide(false);
  };
  Panel_CommonDownPopView::ShowView(this, {.title = title,
                                           .des = "You’ll lose your progress",
                                           .okBtnStr = "Yes",
                                           .noBtnStr = "No",
                                           .action = answer});
}

void Panel_PaintDetail::OnBeforeHide(UIWindowContextData*)
{
  m_repairMask.reset();
  ShowOthers(m_otherPanel->IsActive());  // keeps the buttons as they are during the closing animation
  PaintPlaybackHelper::BreakAndResetPlayback();
  m_picturePanel->ShowHighPicture();
}

void Panel_PaintDetail::OnAfterHide(UIWindowContextData*)
{
  m_picturePanel->ClearTexture();
  m_picName.clear();
}

void Panel_PaintDetail::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopViewMoveUp(m_content.Get(), GetBgMask(), std::move(onComplete));
}

void Panel_PaintDetail::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopViewMoveDown(m_content.Get(), GetBgMask(), std::move(onComplete));
}

}  // namespace vessa
