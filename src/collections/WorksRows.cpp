#include "collections/WorksRows.h"

#include "data/DataHelper.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Log.h"

namespace vessa {

using DataHelper::PicTypeInUI;

// Returns the pictures of this page. Paintings are sorted from the newest to the oldest. For liked pictures,
// the server decides whether the latest come first.
auto WorksRows::Collect() -> Entries
{
  Entries entries;
  ++m_round;
  m_madeCount = 0;
  if (m_tag != PaintTagType::favorite) {
    for (const MyPictureInfo* const info : DataHelper::GetAllMyPic())
      Add(info->picNameID, info->isFinished, entries);
  } else if (const auto* const liked = DataHelper::GetAllMyFavouritePic()) {
    const int last = int(liked->size()) - 1;
    for (int i = 0; i <= last; ++i)
      Add((*liked)[ServerConfigHelper::Get_LikeOrder() ? last - i : i], false, entries);
  }
  return entries;
}

bool WorksRows::IsWanted(bool isFinished) const
{
  return m_tag == PaintTagType::favorite || isFinished == (m_tag == PaintTagType::finished);
}

// Adds the entry of a picture if it belongs on this page. Skips blocked pictures and those that aren't in any
// loaded catalogue.
void WorksRows::Add(const std::string& picName, bool isFinished, Entries& entries)
{
  if (!IsComplete() || DataHelper::IsDisLikePicture(picName))
    return;
  auto known = m_pictures.find(picName);
  PicDataPtr picture;
  if (known == m_pictures.end()) {
    picture = DataHelper::GetPicDataWithType(picName, PicTypeInUI::baseType);
    if (!picture)
      return;
    known = m_pictures.emplace(picName, Known{.jigsawId = picture->GetJigsawId()}).first;
  }
  if (!known->second.jigsawId.empty())
    return AddJigsaw(picName, entries);
  if (!IsWanted(isFinished))
    return;
  if (!known->second.entry)
    known->second.entry =
        Pack(picture ? picture : DataHelper::GetPicDataWithType(picName, PicTypeInUI::baseType));
  entries.push_back(known->second.entry);
}

// Adds one entry for all pieces of a jigsaw, in the place of the piece that comes first in the list. A jigsaw
// is finished when all its pieces are.
void WorksRows::AddJigsaw(const std::string& picName, Entries& entries)
{
  Known& known = m_jigsaws[m_pictures.at(picName).jigsawId];
  if (known.round == m_round)
    return;
  const auto group = DataHelper::GetJigsawPictureByPicName(picName);
  if (!group)
    return Log::Info("Group is null: " + picName);
  known.round = m_round;
  const bool isFinished = group->IsFinishAll();
  if (!IsWanted(isFinished))
    return;
  if (!known.entry || known.wasFinished != isFinished || known.pieces != group->Count())
    known.entry = Pack(group->GetPicList().front());
  known.wasFinished = isFinished;
  known.pieces = group->Count();
  entries.push_back(known.entry);
}

GalleryEntryPtr WorksRows::Pack(const PicDataPtr& picture)
{
  ++m_madeCount;
  const auto rows =
      CustomUIData::PackupDatas(m_window, {CustomSinglePicData(picture)}, false, PicTypeInUI::baseType,
                                ScrollViewItemSizeUtil::GetListAdaptType());
  return GalleryScrollView::MakeEntry(rows.at(0));
}

}  // namespace vessa
