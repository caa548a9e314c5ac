#include "support/FAQMgr.h"

#include <algorithm>

#include "engine/base/Utf8.h"
#include "framework/events/Common.h"
#include "framework/tools/ParseHelper.h"
#include "net/NetConfigDataLoader.h"
#include "net/ServerRecords.h"
#include "support/FAQDataProxy.h"

namespace vessa {

void FAQMgr::OnInit()
{
  GameResponse::Common::onDataInitFinish.Subscribe(this, &FAQMgr::OnDataInitFinish);
}

void FAQMgr::OnDataInitFinish()
{
  if (const FAQDataProxy* const proxy = FAQDataProxy::Get(); proxy && !m_isGetNetData)
    UpdateData(proxy->SaveData().DataList);
}

void FAQMgr::RequestData(Ref<const Tracked> owner, std::function<void(bool)> onFinish)
{
  NetConfigDataLoader::RequestFAQConfig(this, [this, owner, onFinish](NetLoadResponseType, const auto* list) {
    if (list)
      OnGetNetData(*list);
    if (owner)
      onFinish(list != nullptr);
  });
}

void FAQMgr::OnGetNetData(const std::vector<RequestFAQConfigData>& list)
{
  std::vector<FAQSingleSaveData> entries;
  for (const RequestFAQConfigData& data : list) {
    FAQSingleSaveData& entry = entries.emplace_back(FAQSingleSaveData{data.index, data.value, data.key, {}});
    for (const std::string_view name : ParseHelper::Split(data.images, ','))
      entry.Pictures.emplace_back(name);
  }
  m_isGetNetData = true;
  if (FAQDataProxy* const proxy = FAQDataProxy::Get())
    proxy->UpdateData(entries);
  UpdateData(std::move(entries));
}

// Returns the kind of entry that an ID stands for: 20000 is a category, 20010 one of its questions, 20011 the
// answer.
FAQShowLevel FAQMgr::Id2Level(int faqId)
{
  if (faqId % 10 > 0)
    return FAQShowLevel::Third;
  return faqId % 10000 > 9 ? FAQShowLevel::Second : FAQShowLevel::First;
}

void FAQMgr::UpdateData(std::vector<FAQSingleSaveData> list)
{
  std::erase_if(list, [](const FAQSingleSaveData& entry) { return entry.DescText.empty(); });
  std::ranges::stable_sort(list, {}, &FAQSingleSaveData::ID);
  const auto tree = std::make_shared<Tree>();
  tree->nodes.reserve(list.size());  // must not be reallocated, because nodes point at one another
  FAQLevelData* category = nullptr;
  FAQLevelData* question = nullptr;
  for (FAQSingleSaveData& entry : list) {
    const FAQShowLevel level = Id2Level(entry.ID);
    FAQLevelData& node = tree->nodes.emplace_back(FAQLevelData{
        entry.ID, std::move(entry.DescText), std::move(entry.DescKey), std::move(entry.Pictures), level});
    FAQLevelData* const parent = level == FAQShowLevel::Second  ? category
                                 : level == FAQShowLevel::Third ? question
                                                                : nullptr;
    if (parent) {
      node.LastLevelData = parent;
      parent->NextLevelList.push_back(&node);
    }
    if (level == FAQShowLevel::First) {
      category = &node;
      question = nullptr;
    } else if (level == FAQShowLevel::Second) {
      question = &node;
      node.smallText = utf8::ToLower(node.DescText);
    }
  }
  m_tree = tree;
}

std::vector<FAQEntry> FAQMgr::GetEntries(FAQShowLevel level) const
{
  std::vector<FAQEntry> entries;
  if (m_tree) {
    for (const FAQLevelData& node : m_tree->nodes) {
      if (node.Level == level)
        entries.push_back(Keep(node));
    }
  }
  return entries;
}

}  // namespace vessa
