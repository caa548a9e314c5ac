#include "picture/Panel_ShareAndSaveView.h"

#include "app/UILogicController.h"
#include "data/DataHelper.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "framework/events/Data.h"
#include "framework/events/Finish.h"
#include "picture/DetailViewLayoutUtil.h"
#include "ui/screen/PlaceOver.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void Panel_ShareAndSaveView::ShowView(const ShareAndSaveViewData& viewData)
{
  if (viewData.picName.empty())
    return;
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("viewData", viewData);
  UIManager::Instance()->ShowWindow<Panel_ShareAndSaveView>(context);
}

void Panel_ShareAndSaveView::OnInitEnd()
{
  m_videoCreateComp->activeChangeHandle.Set(this, [this](bool isActive) {
    m_bottomLayout->GetObject().SetActive(!isActive);
    m_btn_close->GetObject().SetActive(!isActive);
    if (isActive)  // the player must not pay now for removing a watermark that the video will still show
      m_waterMarkPanel->Hide(true);
    else
      m_waterMarkPanel->ShowFor(m_viewData.picName);
  });
  GameResponse::Data::onPicWatermarkRemoved.Subscribe(this, &Panel_ShareAndSaveView::OnPicWatermarkRemoved);
}

void Panel_ShareAndSaveView::OnBeforeShow(UIWindowContextData* showData)
{
  const auto* const viewData = OpenedWith<ShareAndSaveViewData>(showData, "viewData");
  m_viewData = viewData ? *viewData : ShareAndSaveViewData();
  m_popUpPause.emplace();
  m_tip->SetText(m_viewData.actionType == ActionType::share ? "Share with" : "Save with");
  m_btn_video->GetObject().SetActive(!m_viewData.isjigsaw);
  m_finishPicPanel->SetPicture(m_viewData.picture);
  m_waterMarkPanel->Hide(false);
  if (!m_viewData.isjigsaw)
    m_waterMarkPanel->ShowFor(m_viewData.picName);
  Adapt();
  UIBridge::onShareAndSaveViewOpenOrClose.Raise(true);
}

// Places the picture and the buttons as on the finish screens.
void Panel_ShareAndSaveView::Adapt()
{
  using namespace DetailViewLayoutUtil;
  const bool isJigsaw = m_viewData.isjigsaw, isWallpaper = m_viewData.iswallPaper;
  const int count = m_viewData.picCount;
  const Vec2 whole = isJigsaw ? GetTotalJigsawSize(count, true) : GetTotalNormalSize(isWallpaper);
  const Layout layout = isJigsaw ? GetJigsawPicLayOut(count) : GetNormalPicLayOut(isWallpaper);
  m_outPicNameRoot->SetSize(whole - padding);
  m_outPicNameRoot->SetPosition({0, layout.picture});
  m_rect_bottomPanel->SetHeight((GetObject().GetRect().height - whole.y) / 2 + layout.picture);
  for (ColumnLayout* const column : m_rect_bottomPanel->GetAllBelow<ColumnLayout>()) {
    column->SetPadding({.top = layout.buttonTop});
    column->SetSpacing(layout.buttonSpace);
  }
}

void Panel_ShareAndSaveView::OnPicWatermarkRemoved(const PicWatermarkRemovedArgs& args)
{
  if (IsShown() && args.picNameID == m_viewData.picName)
    m_waterMarkPanel->Hide(true);
}

void Panel_ShareAndSaveView::OnClickButton(SceneObject& button)
{
  if (&button == &m_btn_close->GetObject()) {
    OnAndroidBackDown();
  } else if (&button == &m_waterMarkPanel->GetButton().GetObject()) {
    if (!m_waterMarkPanel->IsMoving())
      UIBridge::onDetailViewBtnClick.Raise(
          {.btnType = DetailBtnType::WaterMark, .picName = m_viewData.picName});
  } else if (&button == &m_btn_picture->GetObject()) {
    Send(false);
  } else if (&button == &m_btn_video->GetObject()) {
    Send(true);
    const auto send = [picName = m_viewData.picName, isShared = m_viewData.actionType == ActionType::share] {
      UILogicController& logic = *UILogicController::Instance();
      if (isShared)
        logic.DOShareVideo(picName);
      else
        logic.DoSaveVideo(picName);
    };
    m_videoCreateComp->TryToCreatVideo(m_viewData.picName, *m_finishPicPanel, send);
  }
}

void Panel_ShareAndSaveView::OnAndroidBackDown()
{
  if (!IsLock() && !m_videoCreateComp->GetObject().IsActive())
    Hide();
}

// Reports the choice to UILogicController, which passes pictures to the phone.
void Panel_ShareAndSaveView::Send(bool isVideo)
{
  const bool isShared = m_viewData.actionType == ActionType::share;
  DetailViewBtnClickArgs args{.picName = m_viewData.picName, .roomCount = m_viewData.roomCount};
  if (m_viewData.isjigsaw) {
    const PicDataPtr picture = DataHelper::GetGenericPicData(m_viewData.picName);
    args.groupId = picture ? picture->GetJigsawId() : "";
    if (args.groupId.empty())
      return Log::Warning(
          Format("{0} jigsaw pic:{1},not exist config", isShared ? "share" : "save", args.picName));
    args.btnType = isShared ? DetailBtnType::shareJigsaw : DetailBtnType::saveJigsaw;
  } else {
    args.btnType = isShared ? (isVideo ? DetailBtnType::ShareVideo : DetailBtnType::SharePhoto)
                            : (isVideo ? DetailBtnType::SaveVideo : DetailBtnType::SavePhoto);
  }
  UIBridge::onDetailViewBtnClick.Raise(args);
}

// Lets the picture glide from its place on the previous screen into this window. ExitAnimation() moves it
// back.
void Panel_ShareAndSaveView::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  constexpr float shown = 0.3f, glide = 0.4f;
  SceneObject& picture = m_finishPicPanel->GetObject();
  if (m_viewData.place)
    PlaceOver(picture, *m_viewData.place);
  m_content->SetAlpha(0);
  m_frame->SetAlpha(0);
  NewTransition()
      .Insert(0, FadeTo(*m_content, 1, shown))
      .Insert(shown, engine::ScaleTo(picture, 1, glide))
      .Insert(shown, MoveLocalTo(picture, {}, glide))
      .Insert(shown, FadeTo(*m_frame, 1, glide))
      .SetEase(Ease::OutCirc)
      .OnComplete(std::move(onComplete));
}

void Panel_ShareAndSaveView::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  constexpr float glide = 0.24f, hidden = 0.2f;
  SceneObject& picture = m_finishPicPanel->GetObject();
  Sequence& exit = NewTransition();
  if (m_viewData.place) {
    PlaceOver(picture, *m_viewData.place);
    const Vec3 scale = picture.GetScale(), position = picture.GetLocalPosition();
    picture.SetScale(1);
    picture.SetLocalPosition({});
    exit.Insert(0, engine::ScaleTo(picture, scale, glide)).Insert(0, MoveLocalTo(picture, position, glide));
  }
  exit.Insert(0, FadeTo(*m_frame, 0, glide))
      .Insert(glide, FadeTo(*m_content, 0, hidden))
      .SetEase(Ease::OutCirc)
      .OnComplete(std::move(onComplete));
}

void Panel_ShareAndSaveView::OnAfterHide(UIWindowContextData*)
{
  m_videoCreateComp->Stop();
  m_finishPicPanel->ClearTexture();
  m_viewData = {};
  m_popUpPause.reset();
  UIBridge::onShareAndSaveViewOpenOrClose.Raise(false);
}

}  // namespace vessa
