#include "gallery/lists/PictureItems.h"

#include "analytics/PictureEvents.h"
#include "app/PictureTouch.h"
#include "framework/events/Opening.h"
#include "gallery/lists/NewTextures.h"
#include "net/NetAssetDataProxy.h"
#include "paint/JigsawPiece.h"
#include "paint/TextureLoadAgent.h"
#include "ui/pictures/IPicLoading.h"
#include "ui/windows/Panel_CommonTipView.h"

namespace vessa {

void BasePictureItem::OnInit()
{
  Subscribe(m_btn->onClick, &BasePictureItem::OnBtnClick);
}

void BasePictureItem::OnRelease()
{
  ReleasePicture();
  BaseUIComponent::OnRelease();
}

void BasePictureItem::OnRefreshData(const std::string& pictureName, DataHelper::PicTypeInUI picTypeInUI)
{
  if (std::exchange(m_picName, pictureName) != pictureName)
    m_askAgain.BeginAnew();
  m_picTypeInUI = picTypeInUI;
  m_picData = DataHelper::GetPicDataWithType(pictureName, picTypeInUI);
}

void BasePictureItem::ShowOrHideLoadingObj(bool show, bool ani)
{
  IPicLoading::SetShown(m_loadingObj.Get(), show, ani);
}

void BasePictureItem::ReleasePicture()
{
  m_askAgain.Stop();
  m_shownPicName.clear();
  CacheExtension::SetTexture(m_rawImage.Get(), nullptr);
}

// Whether the right picture is already being loaded. If there is a painting, a request for the unpainted
// picture doesn't count.
bool BasePictureItem::IsLoadingIt() const
{
  const auto* const agent = m_rawImage->GetObject().Get<TextureLoadAgent>();
  return agent && agent->IsLoading() && agent->GetRequest().picNameID == m_picName &&
         (agent->GetRequest().type == PicTextureType::Paint_Low ||
          !DataHelper::IsPictureHasPainted(m_picName));
}

void BasePictureItem::LoadPicture(LoadPriority priority)
{
  if (m_picName.empty() || IsLoadingIt())
    return;
  m_askAgain.Stop();
  if (m_shownPicName != m_picName || !HasTexture())
    OnStartLoadPicture();
  CacheExtension::LoadPictureSmart(
      m_rawImage.Get(),
      {.picNameID = m_picName,
       .aspect = GetLoadPictureParam_PicAspectType(),
       .priority = priority,
       .recoverFromNetIfNotExist = GetLoadPictureParam_RecoverFromNetIfNotExist()},
      [self = Ref<BasePictureItem>(this), picName = m_picName](const std::shared_ptr<Texture>& texture,
                                                               const PictureLoadContextInfo& info) {
        if (self)
          self->OnLoaded(picName, texture, info.isStandIn);
      });
}

void BasePictureItem::OnStartLoadPicture()
{
  ReleasePicture();
  ShowLoadingObj();
  onStartPicLoadHandler.Call();
}

void BasePictureItem::OnLoaded(const std::string& picName, const std::shared_ptr<Texture>& texture,
                               bool isStandIn)
{
  if (texture && !isStandIn)
    m_askAgain.BeginAnew();
  else
    m_askAgain.Plan(*this, [this] { LoadPicture(); });
  if (texture)
    return ShowNewTexture(this, texture, [this, picName, texture] { return ShowPicture(picName, texture); });
  OnFinishLoadPicture(nullptr);
}

bool BasePictureItem::ShowPicture(const std::string& picName, const std::shared_ptr<Texture>& texture)
{
  // If a newer image is already being loaded, showing this one would end that request.
  if (picName != m_picName || texture == m_rawImage->GetTexture() || IsLoadingIt())
    return false;
  m_shownPicName = picName;
  OnFinishLoadPicture(texture);
  return true;
}

void BasePictureItem::OnFinishLoadPicture(std::shared_ptr<Texture> texture)
{
  if (texture) {
    CacheExtension::SetTexture(m_rawImage.Get(), texture, true);
    FadeOutLoadingObj();
  }
  onFinishPicLoadHandler.Call(texture != nullptr);
}

void NormalPictureItem::OnInit()
{
  BasePictureItem::OnInit();
  if (m_longPressMaskComp)
    m_longPressMaskComp->Init();
}

void NormalPictureItem::OnRefreshData(const std::string& pictureName, DataHelper::PicTypeInUI picTypeInUI)
{
  BasePictureItem::OnRefreshData(pictureName, picTypeInUI);
  if (GetPicData())
    Refresh();
  else
    ShowWihtNoPicData();
}

void NormalPictureItem::OnRefresh()
{
  LoadPicture();
  CheckPaintInfo();
  CheckHideLongPressMask();
}

void NormalPictureItem::ShowWihtNoPicData()
{
  ReleasePicture();
  ShowLoadingObj();
  if (m_topPanel)
    m_topPanel->SetActive(false);
  CheckHideLongPressMask();
}

void NormalPictureItem::CheckPaintInfo()
{
  if (m_picPaintStatusComp)
    m_picPaintStatusComp->SetAllTag(GetPicData(), PicViewType::Gallery);
}

void NormalPictureItem::CheckHideLongPressMask()
{
  if (m_longPressMaskComp && m_longPressMaskComp->isShown())
    m_longPressMaskComp->Hide();
}

void NormalPictureItem::OnStartLoadPicture()
{
  BasePictureItem::OnStartLoadPicture();
  if (m_topPanel)
    m_topPanel->SetActive(false);
}

void NormalPictureItem::OnFinishLoadPicture(std::shared_ptr<Texture> texture)
{
  BasePictureItem::OnFinishLoadPicture(std::move(texture));
  if (m_topPanel && HasTexture())
    m_topPanel->SetActive(true);
}

bool NormalPictureItem::GetLoadPictureParam_RecoverFromNetIfNotExist() const
{
  return NetAssetDataProxy::HasLostThumbnail(GetPicName(),
                                             ToAspect(GetPicData() && GetPicData()->IsWallPaperPic()));
}

void NormalListPictureItem::OnInit()
{
  NormalPictureItem::OnInit();
  Subscribe(m_btn->onTriggerLongPressHandler, &NormalListPictureItem::OnPicLongPressHandle);
  m_showChecker = &GetObject().GetOrAdd<ImageShowChecker>();
  m_showChecker->Init();
  m_living = &m_rawImage->GetObject().GetOrAdd<LivingThumbnail>();
}

void NormalListPictureItem::SetItem(const std::string& picName, ExtraDataPtr extraData)
{
  const bool isEmpty = !extraData || picName.empty();
  m_itemExtraData = isEmpty ? nullptr : std::move(extraData);
  GetObject().SetActive(!isEmpty);
  m_showChecker->SetPicName(isEmpty ? "" : picName, m_itemExtraData);
  RefreshData(isEmpty ? "" : picName,
              isEmpty ? DataHelper::PicTypeInUI::baseType : m_itemExtraData->picTypeInUI);
  m_living->SetPicture(isEmpty ? nullptr : GetPicData(), isEmpty ? nullptr : m_itemExtraData->windowAgent);
}

void NormalListPictureItem::OnRefreshData(const std::string& pictureName, DataHelper::PicTypeInUI picTypeInUI)
{
  NormalPictureItem::OnRefreshData(pictureName, picTypeInUI);
  SetBtnLongPressEnable();
}

void NormalListPictureItem::OnStartLoadPicture()
{
  NormalPictureItem::OnStartLoadPicture();
  m_showChecker->OnPicLoadFinish(false);
}

void NormalListPictureItem::OnFinishLoadPicture(std::shared_ptr<Texture> texture)
{
  NormalPictureItem::OnFinishLoadPicture(std::move(texture));
  m_showChecker->OnPicLoadFinish(HasTexture());
}

void NormalListPictureItem::SetBtnLongPressEnable()
{
  m_btn->SetLongPressEnable(CanLongPressPicBtn(GetViewType()));
}

void NormalListPictureItem::RecycleItem()
{
  CheckHideLongPressMask();
  ReleasePicture();
  m_showChecker->OnPicLoadFinish(false);
}

SceneObject* NormalListPictureItem::GetPictureRectTransform()
{
  SceneObject& picture = m_btn->GetObject();
  const Vec3 scale = picture.GetScale();
  picture.SetScale({scale.x, scale.y, m_itemExtraData ? m_itemExtraData->itemScale : 1});
  return &picture;
}

PicViewType NormalListPictureItem::GetViewType() const
{
  return m_itemExtraData && m_itemExtraData->windowAgent ? m_itemExtraData->windowAgent->GetPicViewType()
                                                         : PicViewType::Gallery;
}

bool NormalListPictureItem::CanLongPressPicBtn(PicViewType viewType)
{
  switch (viewType) {
    case PicViewType::Gallery:
    case PicViewType::Daily:
    case PicViewType::MyPaint:
    case PicViewType::Featured2:
    case PicViewType::Recommend:
    case PicViewType::PersonalRecommend:
      return true;
    default:
      return false;
  }
}

void NormalListPictureItem::OnBtnClick()
{
  if (!AcceptsPictureTouch())
    return;
  PictureItemClickArgs click{.picName = GetPicName()};
  if (m_itemExtraData)
    click.extraData = m_itemExtraData->GetPicClickExtraData(GetPicName());
  if (m_itemExtraData && m_itemExtraData->btnHandler)
    m_itemExtraData->btnHandler(click);
  if (click.picName.empty())
    return;
  if (!HasTexture())
    return Panel_CommonTipView::CheckToShowView("Picture will be ready soon", true, 2.5f);
  const Vec3 place = GetObject().GetWorldPosition();
  UIBridge::onPictureItemClick.Raise(click);
  StatisticsHelper::CheckToSendForuPicClick(click.extraData.get(), place);
}

void NormalListPictureItem::OnPicLongPressHandle()
{
  if (AcceptsPictureTouch())
    TryToShowUnlikeMask();
}

void NormalListPictureItem::TryToShowUnlikeMask()
{
  if (GetPicData() && m_longPressMaskComp)
    m_longPressMaskComp->Show(GetViewType(), GetPicName());
}

void GalleryNormalPictureItem::OnInit()
{
  NormalListPictureItem::OnInit();
  if (m_longPressGuideComp)
    m_longPressGuideComp->Init();
}

void GalleryNormalPictureItem::SetItem(const std::string& picName, ExtraDataPtr extraData)
{
  if (m_longPressGuideComp)
    m_longPressGuideComp->SetPicName(picName, extraData ? extraData->windowAgent : nullptr);
  NormalListPictureItem::SetItem(picName, std::move(extraData));
  ShowMarks(GetPicData());
}

void GalleryNormalPictureItem::ShowMarks(const PicDataPtr& picData)
{
  const auto* const picture = dynamic_cast<const NormalPicture*>(picData.get());
  if (m_picCornerMarkComp)
    m_picCornerMarkComp->Show(picture);
  if (m_picBadgeComp)
    m_picBadgeComp->SetPicData(picture && picture->CanShowCornerMask() ? nullptr : picData);
}

void GalleryNormalPictureItem::RecycleItem()
{
  NormalListPictureItem::RecycleItem();
  ShowMarks(nullptr);
  if (m_longPressGuideComp)
    m_longPressGuideComp->SetPicName("");
}

void GalleryNormalPictureItem::CheckPaintInfo()
{
  if (m_picPaintStatusComp)
    m_picPaintStatusComp->SetAllTag(GetPicData(), GetViewType());
}

PicAspectType GalleryNormalPictureItem::GetLoadPictureParam_PicAspectType() const
{
  return ToAspect(m_itemExtraData && m_itemExtraData->itemType == CustomItemType::wallPaper);
}

void GalleryJigsawPictureItem::SetItem(const std::string& picName, ExtraDataPtr extraData)
{
  m_isAllPicFinish = !picName.empty() && DataHelper::IsJigsawGroupAllFinish(picName);
  m_rawImage->SetUv(m_isAllPicFinish ? shownPartOfPiece : Rect{0, 0, 1, 1});
  NormalListPictureItem::SetItem(picName, std::move(extraData));
}

void GalleryJigsawPictureItem::SetBtnLongPressEnable()
{
  NormalListPictureItem::SetBtnLongPressEnable();
  m_btn->SetInteractable(!m_isAllPicFinish);
}

void GalleryJigsawPictureItem::CheckPaintInfo()
{
  if (!m_picPaintStatusComp)
    return;
  m_picPaintStatusComp->HideAllTag();
  if (!m_isAllPicFinish)
    m_picPaintStatusComp->SetLeftDownFlag(GetPicData());
}

void GalleryJigsawPictureItem::SetCorners(int index, int groupCount, bool isAllFinish)
{
  if (groupCount == 0)
    return;
  m_cornerRadiusTool->SetCornerPos({.enable = true,
                                    .bottomLeft = isAllFinish && groupCount == index + 2,
                                    .topLeft = isAllFinish && index == 0,
                                    .topRight = isAllFinish && index == 1,
                                    .bottomRight = isAllFinish && groupCount == index + 1});
  m_frame->SetActive(!isAllFinish);
}

}  // namespace vessa
