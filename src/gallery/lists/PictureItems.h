#pragma once

#include "engine/widgets/TextureImage.h"
#include "framework/events/Opening.h"
#include "gallery/lists/ImageShowChecker.h"
#include "gallery/lists/LivingThumbnail.h"
#include "gallery/lists/LongPressMaskComp.h"
#include "gallery/lists/PicPaintStatusComp.h"
#include "gallery/lists/PictureMarks.h"
#include "gallery/lists/PictureRows.h"
#include "paint/CacheExtension.h"
#include "sdk/CallbackSlot.h"
#include "ui/buttons/ScaleButton.h"
#include "ui/effects/UICornerRadius.h"
#include "ui/pictures/AskAgain.h"
#include "ui/screen/BaseUIComponent.h"

namespace vessa {

// One picture in a list: the player's painting if there is one, else the unpainted picture. A picture that
// doesn't come is asked for again, as long as the item is in view.
class BasePictureItem : public BaseUIComponent {
public:
  void RefreshData(const std::string& pictureName, DataHelper::PicTypeInUI picTypeInUI)
  {
    OnRefreshData(pictureName, picTypeInUI);
  }
  void Refresh() { OnRefresh(); }
  void LoadPicture(LoadPriority priority = LoadPriority::Normal);
  void ReleasePicture();

  const std::string& GetPicName() const { return m_picName; }
  const PicDataPtr& GetPicData() const { return m_picData; }
  bool HasTexture() const { return m_rawImage->GetTexture() != nullptr; }

  CallbackSlot<> onStartPicLoadHandler;
  CallbackSlot<bool> onFinishPicLoadHandler;  // whether it has come

protected:
  void OnInit() override;
  void OnRelease() override;
  virtual void OnBtnClick() {}
  virtual void OnRefresh() {}
  virtual void OnRefreshData(const std::string& pictureName, DataHelper::PicTypeInUI picTypeInUI);
  virtual void ShowOrHideLoadingObj(bool show, bool ani);
  void ShowLoadingObj() { ShowOrHideLoadingObj(true, false); }
  void FadeOutLoadingObj() { ShowOrHideLoadingObj(false, true); }
  virtual void OnStartLoadPicture();
  virtual void OnFinishLoadPicture(std::shared_ptr<Texture> texture);
  virtual bool GetLoadPictureParam_RecoverFromNetIfNotExist() const { return false; }
  virtual PicAspectType GetLoadPictureParam_PicAspectType() const { return PicAspectType::Normal; }

  Ref<ScaleButton> m_btn;
  Ref<TextureImage> m_rawImage;
  Maybe<SceneObject> m_loadingObj;

private:
  bool IsLoadingIt() const;
  void OnLoaded(const std::string& picName, const std::shared_ptr<Texture>& texture, bool isStandIn);
  bool ShowPicture(const std::string& picName, const std::shared_ptr<Texture>& texture);

  std::string m_picName;
  DataHelper::PicTypeInUI m_picTypeInUI{};
  PicDataPtr m_picData;
  std::string m_shownPicName;  // whose texture is on the image
  AskAgain m_askAgain;

  REFLECT_FIELDS_FROM(BasePictureItem, BaseUIComponent, m_btn, m_rawImage, m_loadingObj)
};

// With tags, and with the mask of a long press.
class NormalPictureItem : public BasePictureItem {
public:
  PicPaintStatusComp* GetPicPaintStatusComp() const { return m_picPaintStatusComp.Get(); }

protected:
  void OnInit() override;
  void OnRefresh() override;
  void OnRefreshData(const std::string& pictureName, DataHelper::PicTypeInUI picTypeInUI) override;
  void OnStartLoadPicture() override;
  void OnFinishLoadPicture(std::shared_ptr<Texture> texture) override;
  bool GetLoadPictureParam_RecoverFromNetIfNotExist() const override;
  virtual void CheckPaintInfo();
  virtual void CheckHideLongPressMask();
  virtual void ShowWihtNoPicData();

  Maybe<SceneObject> m_topPanel;  // over a picture that is there
  Maybe<PicPaintStatusComp> m_picPaintStatusComp;
  Maybe<LongPressMaskComp> m_longPressMaskComp;

  REFLECT_FIELDS_FROM(NormalPictureItem, BasePictureItem, m_topPanel, m_picPaintStatusComp,
                      m_longPressMaskComp)
};

// Part of a list's row.
class NormalListPictureItem : public NormalPictureItem {
public:
  virtual void SetItem(const std::string& picName, ExtraDataPtr extraData);  // an empty name hides it
  // Of the finished group that it is a piece of.
  virtual void SetCorners(int index, int groupCount, bool isAllFinish)
  {
    (void)index, (void)groupCount, (void)isAllFinish;
  }
  virtual void RecycleItem();
  SceneObject* GetPictureRectTransform();  // where the picture stands; its z scale is that of the row
  PicViewType GetViewType() const;
  static bool CanLongPressPicBtn(PicViewType viewType);

protected:
  void OnInit() override;
  void OnBtnClick() override;
  void OnRefreshData(const std::string& pictureName, DataHelper::PicTypeInUI picTypeInUI) override;
  void OnStartLoadPicture() override;
  void OnFinishLoadPicture(std::shared_ptr<Texture> texture) override;
  virtual void SetBtnLongPressEnable();
  virtual void OnPicLongPressHandle();
  virtual void TryToShowUnlikeMask();

  ExtraDataPtr m_itemExtraData;
  Ref<ImageShowChecker> m_showChecker;
  Ref<LivingThumbnail> m_living;

  REFLECT_FIELDS_FROM(NormalListPictureItem, NormalPictureItem)
};

// The picture of a row with one picture.
class GalleryNormalPictureItem : public NormalListPictureItem {
public:
  void SetItem(const std::string& picName, ExtraDataPtr extraData) override;
  void RecycleItem() override;

protected:
  void OnInit() override;
  void CheckPaintInfo() override;
  PicAspectType GetLoadPictureParam_PicAspectType() const override;

private:
  // A picture has one of the two at most.
  void ShowMarks(const PicDataPtr& picData);

  Maybe<LongPressGuideComp> m_longPressGuideComp;
  Maybe<PicBadgeComp> m_picBadgeComp;
  Maybe<PicCornerMarkComp> m_picCornerMarkComp;

  REFLECT_FIELDS_FROM(GalleryNormalPictureItem, NormalListPictureItem, m_longPressGuideComp, m_picBadgeComp,
                      m_picCornerMarkComp)
};

// A piece of a jigsaw. Once all pieces are finished the row takes the touches, and they look like one
// picture.
class GalleryJigsawPictureItem : public NormalListPictureItem {
public:
  void SetItem(const std::string& picName, ExtraDataPtr extraData) override;
  void SetCorners(int index, int groupCount, bool isAllFinish) override;

protected:
  void CheckPaintInfo() override;
  void SetBtnLongPressEnable() override;
  void OnFinishLoadPicture(std::shared_ptr<Texture> texture) override;

private:
  Ref<UICornerRadius> m_cornerRadiusTool;
  Ref<SceneObject> m_frame;  // until all pieces are finished
  bool m_isAllPicFinish = false;

  REFLECT_FIELDS_FROM(GalleryJigsawPictureItem, NormalListPictureItem, m_cornerRadiusTool, m_frame)
};

}  // namespace vessa
