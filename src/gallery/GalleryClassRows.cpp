#include "gallery/GalleryClassRows.h"

#include <algorithm>

#include "config/UIConfigHelper.h"
#include "data/BonusPictures.h"
#include "engine/Format.h"
#include "engine/Log.h"
#include "net/NetDataHelper.h"
#include "ui/GameUtilUI.h"

namespace vessa {

DataHelper::PicTypeInUI GalleryClassRows::GetPicType() const
{
  return m_class.IsFacebookClass() ? DataHelper::PicTypeInUI::bonus : DataHelper::PicTypeInUI::gallery;
}

// The built-in pictures stand in for a list that has never come.
auto GalleryClassRows::FindNames() -> const Names*
{
  if (m_class.IsFacebookClass()) {
    m_won.clear();
    for (const PicDataPtr& picture : DataHelper::GetFacebookPicList())
      m_won.push_back(picture->GetPicNameID());
    return &m_won;
  }
  const Names* const names = NetDataHelper::GetNetPictureList(m_class.id);
  return names || m_class.name != "All" ? names : DataHelper::GetBuiltinPicList();
}

bool GalleryClassRows::IsContinuedBy(const Names& names) const
{
  return !m_isOld && m_canvasWidth == GameUtil::GetUICanvasSize().x && m_taken <= int(names.size()) &&
         (m_taken == 0 || (names.front() == m_first && names[m_taken - 1] == m_last));
}

auto GalleryClassRows::Update() -> const Entries&
{
  static const Names none;
  const Names* const found = FindNames();
  const Names& names = found ? *found : none;
  if (!IsContinuedBy(names)) {
    m_entries.clear();
    m_groups.clear();
    m_hasPictures = m_isOld = false;
    m_taken = 0;
    m_canvasWidth = GameUtil::GetUICanvasSize().x;
    ++m_version;
  }
  if (m_taken < int(names.size())) {
    const bool isBeginning = m_taken == 0;
    Pictures pictures = TakeNew(names);
    const bool hasRecommended =
        m_class.IsAllClass() && isBeginning && NetDataHelper::GetGalleryRecomPicList();
    if (hasRecommended)
      InsertRecommended(pictures);
    Pack(pictures);
    if (hasRecommended)
      MarkRecommended();
  }
  return m_entries;
}

auto GalleryClassRows::TakeNew(const Names& names) -> Pictures
{
  Pictures pictures;
  pictures.reserve(names.size() - m_taken);
  for (std::size_t i = m_taken; i < names.size(); ++i) {
    if (!DataHelper::IsDisLikePicture(names[i]))
      pictures.emplace_back(names[i], GetPicType());
  }
  m_taken = int(names.size());
  m_first = names.front();
  m_last = names.back();
  m_hasPictures |= !pictures.empty();
  return pictures;
}

// Behind what is new today.
void GalleryClassRows::InsertRecommended(Pictures& pictures) const
{
  if (pictures.empty())
    return;
  const DateTime today = DataHelper::GetDate();
  const auto lastOfToday =
      std::find_if(pictures.rbegin(), pictures.rend(), [&](const CustomSinglePicData& picture) {
        return picture.picData && picture.picData->GetUnlockDate().Date() == today;
      });
  const auto insertAt = pictures.rend() - lastOfToday;
  Pictures shown;
  for (const std::string& name : *NetDataHelper::GetGalleryRecomPicList()) {
    const PicDataPtr picture =
        DataHelper::IsDisLikePicture(name) ? nullptr : DataHelper::GetGenericPicData(name);
    if (!picture)
      continue;
    Log::Info(Format("Gallery RecommendPic:{0} InsertAt:{1}", name, insertAt));
    shown.emplace_back(picture);
  }
  pictures.insert(pictures.begin() + insertAt, shown.begin(), shown.end());
}

void GalleryClassRows::Pack(const Pictures& pictures)
{
  const auto rows = CustomUIData::PackupDatas(
      m_window, pictures, UIConfigHelper::GetHideColoredSwitch(), GetPicType(),
      m_class.IsJigsawClass() ? ListAdaptType::normal : ScrollViewItemSizeUtil::GetListAdaptType(),
      m_class.IsWallPaperClass());
  for (const PictureRowPtr& row : rows) {
    // An earlier page may have brought a piece of the same group.
    if (row->IsJigsaw() && !m_groups.insert(row->singleInfos.front().GetJigsawId()).second)
      continue;
    row->extraData.galleryName = m_class.name;
    m_entries.push_back(GalleryScrollView::MakeEntry(row));
  }
}

void GalleryClassRows::MarkRecommended()
{
  for (const std::string& name : *NetDataHelper::GetGalleryRecomPicList()) {
    for (const auto& entry : m_entries) {
      ScrollViewCustomItemData& row = *ScrollViewCustomItemData::In(entry->GetData());
      if (!row.ContainsPic(name))
        continue;
      row.extraData.picTypeInUI = DataHelper::PicTypeInUI::baseType;
      row.extraData.isRecommend = true;
      entry->SetId("recommended " + entry->GetId());  // it can be listed once more
      break;
    }
  }
}

}  // namespace vessa
