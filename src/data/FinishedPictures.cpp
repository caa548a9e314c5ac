#include "data/FinishedPictures.h"

#include <unordered_map>

#include "data/DataHelper.h"
#include "engine/base/PerRun.h"
#include "framework/AppConst.h"
#include "framework/events/Common.h"
#include "framework/events/NetLoad.h"
#include "framework/tools/ParseHelper.h"

namespace vessa {

namespace {

// Numbers of finished pictures by class. Update() adds the pictures finished since the last call.
struct Counts : Tracked {
  struct OfClass {
    int all = 0, gallery = 0;
  };

  std::size_t seen = 0;  // number of finished pictures already counted; their list only grows
  int daily = 0;
  std::unordered_map<std::string, OfClass> classes;
  std::vector<std::string> strangers;  // finished pictures without a known catalogue entry
  bool mayKnowStrangers = false;

  // Called when catalogue entries have been loaded. Some may belong to the strangers.
  void OnEntriesLoaded() { mayKnowStrangers = true; }
  bool Add(const std::string& picName);
  OfClass GetClass(const std::string& name) const;
  void Update();
};
PerRun<Counts> counts;

bool Counts::Add(const std::string& picName)
{
  const PicDataPtr picture = DataHelper::GetGenericPicData(picName);
  if (!picture)
    return false;
  const PicDataType type = picture->GetPicDataType();
  const std::string names = picture->GetClassName();
  // Entries of collections count as gallery pictures, too, because a collection may have loaded the entry of
  // a gallery picture first. Pictures made only for collections have classes without a badge, so counting
  // them does no harm.
  const bool isOfGallery =
      type != PicDataType::Daily && type != PicDataType::Bonus && names != AppConst::kFacebookPicClass;
  daily += type == PicDataType::Daily;
  for (const std::string_view name : ParseHelper::Split(names, ',')) {
    OfClass& ofClass = classes[std::string(name)];
    ++ofClass.all;
    ofClass.gallery += isOfGallery;
  }
  return true;
}

void Counts::Update()
{
  static const std::vector<std::string> none;
  const auto* const list = DataHelper::GetRecordFinishedPicture();
  const std::vector<std::string>& names = list ? *list : none;
  if (std::exchange(mayKnowStrangers, false))
    std::erase_if(strangers, [this](const std::string& name) { return Add(name); });
  for (; seen < names.size(); ++seen) {
    if (!Add(names[seen]))
      strangers.push_back(names[seen]);
  }
}

Counts::OfClass Counts::GetClass(const std::string& name) const
{
  const auto found = classes.find(name);
  return found == classes.end() || name.empty() ? OfClass() : found->second;
}

const Counts& GetCounts()
{
  counts->Update();
  return *counts;
}

}  // namespace

void FinishedPictures::Follow()
{
  GameResponse::NetLoad::onAfterFinishLoadPictureConfig.Subscribe(&*counts, &Counts::OnEntriesLoaded);
  GameResponse::Common::onDataInitFinish.Subscribe(&*counts, &Counts::OnEntriesLoaded);
}

void FinishedPictures::BeginAnew()
{
  counts->seen = 0;
  counts->daily = 0;
  counts->classes.clear();
  counts->strangers.clear();
}

int FinishedPictures::GetCount()
{
  return DataHelper::GetRecordFinishedPicCount();
}

int FinishedPictures::GetDailyCount()
{
  return GetCounts().daily;
}

int FinishedPictures::GetCountInClass(const std::string& className)
{
  return GetCounts().GetClass(className).all;
}

int FinishedPictures::GetGalleryCountInClass(const std::string& className)
{
  return GetCounts().GetClass(className).gallery;
}

}  // namespace vessa
