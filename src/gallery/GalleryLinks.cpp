#include "gallery/GalleryLinks.h"

#include <algorithm>

#include "app/GameMainWindow.h"
#include "app/InnerLinkHelper.h"
#include "data/DataHelper.h"
#include "engine/files/Files.h"
#include "framework/AppConst.h"
#include "framework/events/Opening.h"
#include "framework/events/Screens.h"
#include "framework/tools/ParseHelper.h"
#include "gallery/GalleryClassRows.h"
#include "gallery/NewGalleryWindow.h"
#include "gallery/Panel_LoadPictureTip.h"
#include "net/NetDataHelper.h"

namespace vessa {

static bool CanOpenClass(const std::string& classId)
{
  const auto& gallery = NewGalleryWindow::m_instance;
  return gallery && gallery->MayHaveClass(ParseHelper::TryParseInt(classId, -1));
}

static BaseWindow* OpenClass(const std::string& classId, InnerLinkSourceType)
{
  const auto turn = [id = ParseHelper::TryParseInt(classId, -1)] {
    if (NewGalleryWindow::m_instance)
      NewGalleryWindow::m_instance->FollowLink(id);
  };
  GameMainWindow::instance->ChangeSelectPanel(GameMainPanelType::Gallery, turn, true);
  return nullptr;
}

static bool CanOpenPicture(const std::string& picName)
{
  return !SafeName(picName).empty();
}

static BaseWindow* OpenPicture(const std::string& picName, InnerLinkSourceType)
{
  if (!DataHelper::GetGenericPicData(picName))
    return Panel_LoadPictureTip::ShowView({picName});
  const auto click =
      std::make_shared<NormalPicClickExtraData>(PicViewType::QuichStart, DataHelper::PicTypeInUI::baseType);
  if (!DataHelper::GetPicUnlokData(picName, DataHelper::PicTypeInUI::baseType))
    click->unlockData.unlockType = PictureUnlockData::UnlockType::onlyVideo;
  UIBridge::onPictureItemClick.Raise({.picName = picName, .extraData = click});
  return nullptr;
}

static InnerLinkHelper::PlaceState GetPictureState(const std::string& picName)
{
  const PicDataPtr picture = DataHelper::GetGenericPicData(picName);
  return {.finished = DataHelper::IsPictureHasFinished(picName) ? 1 : 0,
          .pictures = 1,
          .isBegun = DataHelper::IsPictureHasPainted(picName),
          .since = picture ? picture->GetUnlockDate() : DateTime()};
}

static bool HasSomethingToPaint(const std::vector<std::string>* names)
{
  return names && std::ranges::any_of(*names, [](const std::string& name) {
           return !DataHelper::IsPictureHasFinished(name) && !DataHelper::IsDisLikePicture(name);
         });
}

void ShowPicturesToPaint()
{
  const auto& gallery = NewGalleryWindow::m_instance;
  const PictureClass* const last =
      gallery ? NetDataHelper::GetPicClassById(gallery->GetCurClassId()) : nullptr;
  const auto listed = last ? ListPictures(*last) : nullptr;
  // The selected class stays if something in it can be painted, or if it has no list: collections and sets
  // have pages of their own, and other lists may still be loading.
  if (!listed || HasSomethingToPaint(listed.get()))
    return UIBridge::onRequestPageChange.Raise({GameMainPanelType::Gallery});
  const std::vector<PictureClass> classes = NewGalleryWindow::ListTabs();
  const auto found = std::ranges::find_if(
      classes, [](const PictureClass& one) { return HasSomethingToPaint(ListPictures(one).get()); });
  if (found == classes.end() && HasSomethingToPaint(NetDataHelper::GetDailyPictureDataList()))
    return UIBridge::onRequestPageChange.Raise({GameMainPanelType::Daily});
  UIBridge::onRequestPageChange.Raise({GameMainPanelType::Gallery});
  gallery->ChangeToTargetClass(found == classes.end() ? AppConst::kPicClassId_All : found->id, false);
}

void FillGalleryLinks()
{
  InnerLinkHelper::Fill(BannerInnerGotoType::page_tagid, {&CanOpenClass, &OpenClass});
  InnerLinkHelper::Fill(BannerInnerGotoType::picture,
                        {&CanOpenPicture, &OpenPicture, nullptr, &GetPictureState});
}

}  // namespace vessa
