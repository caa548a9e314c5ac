#include "gallery/GalleryClassRows.h"

#include <algorithm>

#include "data/BonusPictures.h"
#include "data/UIConfigHelper.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "gallery/lists/BaseListPage.h"
#include "net/NetDataHelper.h"
#include "ui/screen/GameUtilUI.h"

namespace vessa {

std::shared_ptr<const std::vector<std::string>> ListPictures(const PictureClass& picClass)
{
  if (!picClass.IsFacebookClass())
    // The returned pointer doesn't own the list, which belongs to the catalogue.
    return {std::shared_ptr<void>(), NetDataHelper::GetNetPictureList(picClass.id)};
  const auto won = std::make_shared<std::vector<std::string>>();
  for (const PicDataPtr& picture : DataHelper::GetFacebookPicList())
    won->push_back(picture->GetPicNameID());
  return won;
}

DataHelper::PicTypeInUI GalleryClassRows::GetPicType() const
{
  return m_class.IsFacebookClass() ? DataHelper::PicTypeInUI::bonus : DataHelper::PicTypeInUI::gallery;
}

ListAdaptType GalleryClassRows::GetAdaptType() const
{
  return m_class.IsJigsawClass() ? ListAdaptType::normal : ScrollViewItemSizeUtil::GetListAdaptType();
}

GalleryClassRows::Basis GalleryClassRows::FindBasis() const
{
  Basis basis{.list = NetDataHelper::GetNetPictureListRevision(m_class.id),
              .blocked = DataHelper::GetDislikeRevision(),
              .hidesColoured = UIConfigHelper::GetHideColoredSwitch(),
              .day = DataHelper::GetDate(),
              .canvasWidth = GameUtil::GetUICanvasSize().x};
  if (basis.hidesColoured)
    basis.finished = DataHelper::GetFinishedRevision();
  const Names* const recommended = m_class.IsAllClass() ? NetDataHelper::GetGalleryRecomPicList() : nullptr;
  for (const std::string& name : recommended ? *recommended : Names()) {
    if (!DataHelper::IsDisLikePicture(name) && DataHelper::GetGenericPicData(name))
      basis.recommended.push_back(name);
  }
  return basis;
}

auto GalleryClassRows::Update() -> const Entries&
{
  static const Names none;
  const auto listed = ListPictures(m_class);
  // The built-in pictures are used as long as no list has been loaded from the server.
  const Names* const builtIn = m_class.IsAllClass() ? DataHelper::GetBuiltinPicList() : nullptr;
  const Names& present = listed ? *listed : builtIn ? *builtIn : none;
  const bool isOfServer = !m_class.IsFacebookClass() && !(builtIn && m_names == *builtIn);
  std::erase_if(m_place, [this](const std::string& id) { return std::ranges::count(m_names, id) == 0; });
  m_areOld = isOfServer && !NetDataHelper::IsNetPictureListEnd(m_class.id) &&
             !BaseListPage::Reaches(present, m_place);
  const bool isContinued = m_areOld || std::ranges::mismatch(m_names, present).in1 == m_names.end();
  std::size_t taken = m_names.size();  // number of names for which m_entries has entries
  Basis basis = FindBasis();
  if (basis != m_basis || !isContinued) {
    m_basis = std::move(basis);
    m_entries.clear();
    m_jigsaws.clear();
    m_hasPictures = false;
    taken = 0;
    ++m_version;
  }
  if (!m_areOld && m_names != present)
    m_names = present;
  if (taken < m_names.size()) {
    Pictures pictures = ListFrom(taken);
    const bool hasRecommended = taken == 0 && !m_basis.recommended.empty();
    if (hasRecommended)
      InsertRecommended(pictures);
    Pack(pictures);
    if (hasRecommended)
      MarkRecommended();
  }
  RemakeJigsaws();
  return m_entries;
}

// A jigsaw stays blocked if more of its pieces arrive later.
static bool IsBlocked(const std::string& picName)
{
  const auto jigsaw = DataHelper::GetJigsawPictureByPicName(picName);
  return jigsaw ? std::ranges::any_of(jigsaw->GetPicList(), &DataHelper::IsDisLikePicture,
                                      &IPicData::GetPicNameID)
                : DataHelper::IsDisLikePicture(picName);
}

auto GalleryClassRows::ListFrom(std::size_t first) -> Pictures
{
  Pictures pictures;
  pictures.reserve(m_names.size() - first);
  for (std::size_t i = first; i < m_names.size(); ++i) {
    if (!IsBlocked(m_names[i]))
      pictures.emplace_back(m_names[i], GetPicType());
  }
  m_hasPictures |= !pictures.empty();
  return pictures;
}

// Inserts the recommended pictures after those that are new today.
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
  for (const std::string& name : m_basis.recommended) {
    Log::Info(Format("Gallery RecommendPic:{0} InsertAt:{1}", name, insertAt));
    shown.emplace_back(DataHelper::GetGenericPicData(name));
  }
  pictures.insert(pictures.begin() + insertAt, shown.begin(), shown.end());
}

void GalleryClassRows::Pack(const Pictures& pictures)
{
  const auto rows = CustomUIData::PackupDatas(m_window, pictures, m_basis.hidesColoured, GetPicType(),
                                              GetAdaptType(), m_class.IsWallPaperClass());
  for (const PictureRowPtr& row : rows) {
    if (row->IsJigsaw()) {
      const Jigsaw jigsaw{m_entries.size(), int(row->singleInfos.size()), row->IsJgsawGroupAllFinish()};
      const bool isNew = m_jigsaws.emplace(row->singleInfos.front().GetJigsawId(), jigsaw).second;
      if (!isNew)
        continue;  // an earlier page has already brought a piece of the same jigsaw
    }
    row->extraData.galleryName = m_class.name;
    m_entries.push_back(GalleryScrollView::MakeEntry(row));
  }
}

void GalleryClassRows::MarkRecommended()
{
  for (const std::string& name : m_basis.recommended) {
    for (const auto& entry : m_entries) {
      ScrollViewCustomItemData& row = *ScrollViewCustomItemData::In(entry->GetData());
      if (!row.ContainsPic(name))
        continue;
      row.extraData.picTypeInUI = DataHelper::PicTypeInUI::baseType;
      row.extraData.isRecommend = true;
      // A unique id, because the same picture can also be listed normally.
      entry->SetId("recommended " + entry->GetId());
      break;
    }
  }
}

// Updates the entries of jigsaws that have got more pieces or have been finished.
void GalleryClassRows::RemakeJigsaws()
{
  for (auto& [id, known] : m_jigsaws) {
    const auto group = DataHelper::GetJigsawPictureByJigsawId(id);
    if (!group || (group->Count() == known.pieces && group->IsFinishAll() == known.isFinished))
      continue;
    GalleryEntryPtr& entry = m_entries[known.place];
    const auto rows = CustomUIData::PackupDatas(m_window, {CustomSinglePicData(group->GetPicList().front())},
                                                false, GetPicType(), GetAdaptType());
    rows[0]->extraData = ScrollViewCustomItemData::In(entry->GetData())->extraData;
    const std::string place = entry->GetId();
    entry = GalleryScrollView::MakeEntry(rows[0]);
    entry->SetId(place);
    known = {known.place, group->Count(), group->IsFinishAll()};
    ++m_version;
  }
}

}  // namespace vessa
