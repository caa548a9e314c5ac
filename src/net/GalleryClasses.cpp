/*
 * Merges several sources into the order of the gallery's tabs and keeps the records of pictures
 * downloaded early. Load() restores the saved data; OnSwitchesChanged() reads the server's names,
 * then its order, and brings the player's order in line with them. The player's order is stored as
 * ids and resolved to full records through a map of names, so m_customOrder has to be rebuilt when
 * the ids or the map change. Changes set m_isDirty, and Save() writes only if it is set.
 */
#include "net/GalleryClasses.h"

#include <algorithm>

#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "framework/AppConst.h"
#include "framework/events/Data.h"
#include "framework/tools/ParseHelper.h"

namespace vessa {

namespace {

constexpr const char* saveKey = "__CustomClassListPrefKey";
constexpr const char* defaultOrder =
    "0,24,13,23,2,8,11,63,9,19,91,61,5,92,27,3,65,998,999,12,10,59,16,18,88,6,66,7,14,94,93,4,29,30,60,15,69";

using List = GalleryClasses::List;

// Returns a pointer into the list, which is valid only until the list changes. Duplicate ids give
// the first match.
const PictureClass* FindIn(const List& list, int id)
{
  const auto found = std::ranges::find(list, id, &PictureClass::id);
  return found == list.end() ? nullptr : &*found;
}

const PictureClass* FindIn(const List& list, const std::string& name)
{
  const auto found = std::ranges::find(list, name, &PictureClass::name);
  return found == list.end() ? nullptr : &*found;
}

void SortByLock(List& classes)
{
  // Moves the classes for which PicClassIsLocked() is true to the front. Both groups keep their
  // inner order.
  std::ranges::stable_partition(classes, &DataHelper::PicClassIsLocked, &PictureClass::id);
}

// The parts are views into the text, so the text must outlive them. Empty parts are dropped:
// "2,,8," gives "2" and "8".
std::vector<std::string_view> ListFilled(std::string_view text, char separator)
{
  auto parts = ParseHelper::Split(text, separator);
  std::erase(parts, "");
  return parts;
}

void RaiseChanged(bool isConfigChange)
{
  GameResponse::Data::onPicClassListChanged.Raise({isConfigChange});
}

}  // namespace

GalleryClasses::GalleryClasses()
    : m_defaultMap{{AppConst::kPicClassId_All, "All"},
                   {2, "Animal"},
                   {3, "Love"},
                   {4, "Patterns"},
                   {5, "Nature"},
                   {6, "Food"},
                   {7, "Cartoon"},
                   {8, "Character"},
                   {9, "Place"},
                   {10, "Other"},
                   {11, "Flower"},
                   {12, "Message"},
                   {13, "Festival"},
                   {14, "Marine"},
                   {15, "Unicorn"},
                   {16, "Fashion"},
                   {18, "Mosaic"},
                   {19, "Mandalas"},
                   {AppConst::kPicClassId_TextureMap, "Special"},
                   {AppConst::kPicClassId_Animate, "Animated"},
                   {25, "Halloween"},
                   {27, "Butterfly"},
                   {28, "Christmas"},
                   {AppConst::kPicClassId_Jigsaw, "Jigsaw"},
                   {30, "Dog"},
                   {43, "Blend"},
                   {59, "Bird"},
                   {60, "Cat"},
                   {61, "Fantasy"},
                   {63, "Heart"},
                   {65, "Classical"},
                   {66, "Horoscope"},
                   {69, "Mermaid"},
                   {88, "Vehicle"},
                   {AppConst::kPicClassId_Recommend, "Recommend"},
                   {AppConst::kPicClassId_WallPaper, "Wallpaper"},
                   {91, "Mystery"},
                   {92, "Interiors"},
                   {93, "Art"},
                   {94, "Hobbies"},
                   {101, "Editor's Choice"},
                   {AppConst::kPicClassId_SelectSet, "Selected"},
                   {AppConst::kPicClassId_Feature, "Feature"},
                   {AppConst::kPicClassId_Facebook, "Bonus"},
                   {AppConst::kPicClassId_ForYou, "For you"}}
{
  // Each id in defaultOrder needs an entry in m_defaultMap, since the result of FindIn() is
  // dereferenced at once.
  for (const int id : ParseHelper::ParseNumbers(defaultOrder, ',', 0))
    m_defaultOrder.push_back(*FindIn(m_defaultMap, id));
}

const List& GalleryClasses::GetAll() const
{
  for (const List* const list : {&m_customOrder, &m_serverOrder, &m_saved.cacheClassList}) {
    if (!list->empty())
      return *list;
  }
  return m_defaultOrder;
}

const PictureClass* GalleryClasses::Find(int classId) const
{
  // The server's names win. The built-in map answers for ids that the server didn't send, and for
  // all ids before its switches arrive.
  const PictureClass* const found = FindIn(m_serverMap, classId);
  return found ? found : FindIn(m_defaultMap, classId);
}

const PictureClass* GalleryClasses::Find(const std::string& className) const
{
  if (className.empty())
    return nullptr;
  const PictureClass* const found = FindIn(m_serverMap, className);
  return found ? found : FindIn(m_defaultMap, className);
}

void GalleryClasses::Load()
{
  FromJson(GamePrefs::GetString(saveKey), m_saved);
  std::ranges::stable_partition(m_saved.classList, &DataHelper::PicClassIsLocked);
  SortByLock(m_saved.cacheClassList);
  // Uses the built-in names until UpdateCustomOrder() resolves the ids again with the server's.
  // Ids without a built-in name stay in classList and are only left out of m_customOrder.
  ResolveCustomOrder(m_defaultMap);
}

void GalleryClasses::Save()
{
  if (std::exchange(m_isDirty, false))
    GamePrefs::SetString(saveKey, ToJson(m_saved));
}

void GalleryClasses::OnSwitchesChanged()
{
  // The order of these steps matters: ReadServerOrder() looks up its ids in the map that
  // ReadServerMap() fills, and UpdateCustomOrder() compares the player's ids with the resulting
  // server order.
  ReadServerMap(ServerConfigHelper::GetPicClassMap().value_or(""));
  ReadServerOrder(ServerConfigHelper::GetPicClassConfig().value_or(""));
  UpdateCustomOrder();
  RaiseChanged(true);
}

// Reads text such as "Animal,2|Flower,11".
void GalleryClasses::ReadServerMap(const std::string& text)
{
  if (text.empty())
    return;
  m_serverMap = {{AppConst::kPicClassId_All, std::string(AppConst::kPicClassAll)}};
  for (const std::string_view entry : ListFilled(text, '|')) {
    const auto parts = ListFilled(entry, ',');
    // Entries without exactly a name and a positive id get 0 here and are skipped, such as
    // "Animal" or "Animal,x".
    const int id = parts.size() == 2 ? ParseHelper::TryParseInt(parts[1], 0) : 0;
    if (id <= 0)
      continue;
    if (FindIn(m_serverMap, id))
      Log::Error(Format("网络图片分类映射有重复, id = {0}, name = {1}", id, parts[0]));
    else
      m_serverMap.push_back({id, std::string(parts[0])});
  }
}

void GalleryClasses::ReadServerOrder(const std::string& text)
{
  const auto parts = ListFilled(text, ',');
  if (parts.empty())
    return;
  m_serverOrder.clear();
  for (const std::string_view part : parts) {
    // Unreadable ids become -1 and are skipped without a log entry.
    const int id = ParseHelper::TryParseInt(part, -1);
    const PictureClass* const known = FindIn(m_serverMap, id);
    if (id < 0)
      continue;
    if (!known)
      Log::Error(Format("网络分类映射表没有 Id = {0} 的分类信息", id));
    else if (known->IsSelcetSetClass() && !ServerConfigHelper::GetSelectedTestStatus())
      Log::Warning("selected_test AB测时，主列表不显示SelectSet分类");
    else
      m_serverOrder.push_back(*known);
  }
  SortByLock(m_serverOrder);
  // GetAll() falls back to this copy in a later run until the server's order arrives.
  m_saved.cacheClassList = m_serverOrder;
  m_isDirty = true;
}

// Updates the player's own order. Removes classes that the server no longer has. A new class is inserted at
// the index that equals its id, or at the end.
void GalleryClasses::UpdateCustomOrder()
{
  std::vector<int>& order = m_saved.classList;
  // An empty order means that the player hasn't chosen one. With an empty server order, the
  // removal below would delete all of his ids.
  if (order.empty() || m_serverOrder.empty())
    return;
  std::erase_if(order, [this](int id) { return !FindIn(m_serverOrder, id); });
  for (const PictureClass& known : m_serverOrder) {
    // With three ids in the order, a new id 2 goes to index 2, while 91 is limited to index 3, the
    // end.
    if (std::ranges::find(order, known.id) == order.end())
      order.insert(order.begin() + std::min(known.id, int(order.size())), known.id);
  }
  m_isDirty = true;
  ResolveCustomOrder(m_serverMap);
}

void GalleryClasses::ResolveCustomOrder(const List& known)
{
  if (m_saved.classList.empty())
    return;
  m_customOrder.clear();
  for (const int id : m_saved.classList) {
    if (const PictureClass* const found = FindIn(known, id))
      m_customOrder.push_back(*found);
  }
}

void GalleryClasses::SaveCustomClassList(const List& list)
{
  // Ignores an empty list, one whose length differs from the current one, and one with the same
  // ids in the same order. Names aren't compared.
  const bool isSame = std::ranges::equal(list, GetAll(), {}, &PictureClass::id, &PictureClass::id);
  if (list.empty() || list.size() != GetAll().size() || isSame)
    return;
  m_saved.classList.clear();
  for (const PictureClass& picClass : list)
    m_saved.classList.push_back(picClass.id);
  m_isDirty = true;
  Save();
  ResolveCustomOrder(m_serverMap.empty() ? m_defaultMap : m_serverMap);
  RaiseChanged(false);
}

const PreloadPictureInfo* GalleryClasses::FindPreloaded(const std::string& picName) const
{
  const auto found = std::ranges::find(m_saved.preloadPicList, picName, &PreloadPictureInfo::picName);
  return found == m_saved.preloadPicList.end() ? nullptr : &*found;
}

void GalleryClasses::NotePreloaded(const PreloadPictureInfo& info)
{
  const auto known = std::ranges::find(m_saved.preloadPicList, info.picName, &PreloadPictureInfo::picName);
  if (known == m_saved.preloadPicList.end()) {
    m_saved.preloadPicList.push_back(info);
  } else {
    // A known record keeps its date, by which CleanPreloaded() judges it.
    known->thumbnail = info.thumbnail;
    known->npic = info.npic;
  }
  m_isDirty = true;
}

std::vector<std::string> GalleryClasses::CleanPreloaded()
{
  constexpr std::size_t most = 20;
  auto& records = m_saved.preloadPicList;
  std::vector<std::string> outdated;
  const std::size_t count = records.size();
  std::erase_if(records, [](const auto& info) { return DataHelper::IsPictureHasPainted(info.picName); });
  // The limit applies after the painted pictures are gone: 23 records with 2 painted leave 21, so
  // past days are removed, while 22 leave 20 and past days stay. Records of today or later stay
  // even beyond 20.
  if (records.size() > most) {
    std::erase_if(records, [&, today = DataHelper::GetDate()](const PreloadPictureInfo& info) {
      // The names are collected here, since the records are gone afterwards. Past records without
      // npic are removed, too, but not returned.
      if (info.date < today && info.npic)
        outdated.push_back(info.picName);
      return info.date < today;
    });
  }
  m_isDirty |= records.size() != count;
  return outdated;
}

void GalleryClasses::ClearCustomList()
{
  // With this list empty, GetAll() falls through to the server's order, its saved copy or the
  // built-in one.
  m_customOrder.clear();
  m_saved.classList.clear();
  m_isDirty = true;
  Save();
  RaiseChanged(false);
}

}  // namespace vessa
