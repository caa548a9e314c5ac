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

// Thumbnail in a list: the player's painting if there is one, otherwise the unpainted picture. Failed
// downloads are retried as long as the item is visible.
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
  // Called with true when a new texture is shown, and with false when loading has failed. Not called if the
  // loaded texture is already shown.
  CallbackSlot<bool> onFinishPicLoadHandler;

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
  std::string m_shownPicName;  // name of the picture whose texture is shown
  AskAgain m_askAgain;

  REFLECT_FIELDS_FROM(BasePictureItem, BaseUIComponent, m_btn, m_rawImage, m_loadingObj)
};

// Thumbnail with tags in its corners, and with the mask for long presses.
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

  Maybe<SceneObject> m_topPanel;  // object over the picture, shown once the picture is loaded
  Maybe<PicPaintStatusComp> m_picPaintStatusComp;
  Maybe<LongPressMaskComp> m_longPressMaskComp;

  REFLECT_FIELDS_FROM(NormalPictureItem, BasePictureItem, m_topPanel, m_picPaintStatusComp,
                      m_longPressMaskComp)
};

// Thumbnail in a row of a list. A click opens the picture, and a long press shows buttons to like or block
// it.
class NormalListPictureItem : public NormalPictureItem {
public:
  virtual void SetItem(const std::string& picName, ExtraDataPtr extraData);  // an empty name hides the item
  // For pieces of a jigsaw: sets which corners are round, by the piece's index in its group.
  virtual void SetCorners(int index, int groupCount, bool isAllFinish)
  {
    (void)index, (void)groupCount, (void)isAllFinish;
  }
  virtual void RecycleItem();
  // Returns the object with the picture, whose z scale is set to the scale of the row.
  SceneObject* GetPictureRectTransform();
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

// Thumbnail in a row with a single picture.
class GalleryNormalPictureItem : public NormalListPictureItem {
public:
  void SetItem(const std::string& picName, ExtraDataPtr extraData) override;
  void RecycleItem() override;

protected:
  void OnInit() override;
  void CheckPaintInfo() override;
  PicAspectType GetLoadPictureParam_PicAspectType() const override;

private:
  // Shows the corner mark or, if the picture has none, the badge of its collection.
  void ShowMarks(const PicDataPtr& picData);

  Maybe<LongPressGuideComp> m_longPressGuideComp;
  Maybe<PicBadgeComp> m_picBadgeComp;
  Maybe<PicCornerMarkComp> m_picCornerMarkComp;

  REFLECT_FIELDS_FROM(GalleryNormalPictureItem, NormalListPictureItem, m_longPressGuideComp, m_picBadgeComp,
                      m_picCornerMarkComp)
};

// Piece of a jigsaw. Once all pieces are finished, they look like one picture and the row receives the
// touches.
class GalleryJigsawPictureItem : public NormalListPictureItem {
public:
  void SetItem(const std::string& picName, ExtraDataPtr extraData) override;
  void SetCorners(int index, int groupCount, bool isAllFinish) override;

protected:
  void CheckPaintInfo() override;
  void SetBtnLongPressEnable() override;

private:
  Ref<UICornerRadius> m_cornerRadiusTool;
  Ref<SceneObject> m_frame;  // frame around the piece, visible until all pieces are finished
  bool m_isAllPicFinish = false;

  REFLECT_FIELDS_FROM(GalleryJigsawPictureItem, NormalListPictureItem, m_cornerRadiusTool, m_frame)
};

}  // namespace vessa
