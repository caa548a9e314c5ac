#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "framework/Singleton.h"

namespace vessa {

struct DataInitFinishArgs;
struct FAQSingleSaveData;
struct RequestFAQConfigData;

enum class FAQShowLevel : std::int32_t {
  First,   // a category
  Second,  // a question
  Third    // an answer
};

struct FAQLevelData {
  int Id = 0;
  std::string DescText;  // with marks such as <img_1> in an answer
  std::string DescKey;
  std::vector<std::string> Pictures;  // files; the marks count from 1
  FAQShowLevel Level{};
  const FAQLevelData* LastLevelData = nullptr;     // the question of an answer, the category of a question
  std::vector<const FAQLevelData*> NextLevelList;  // by their ids
  std::string smallText;                           // DescText in small letters, to search in
};
// Keeps all that it is linked with, also when newer entries have come.
using FAQEntry = std::shared_ptr<const FAQLevelData>;

// The questions and answers of the help centre. They come from the server; until then those of the last time
// count.
class FAQMgr : public Singleton<FAQMgr> {
public:
  // Whoever wants to hear of a success listens to NetLoad_FinishLoadFAQConfig_.
  void RequestData(Ref<const Tracked> owner, std::function<void(bool success)> onFinish);
  bool HaveData() const { return m_tree && !m_tree->nodes.empty(); }
  bool IsGetNetData() const { return m_isGetNetData; }  // they are from this run
  std::vector<FAQEntry> GetEntries(FAQShowLevel level) const;
  FAQEntry Keep(const FAQLevelData& entry) const { return {m_tree, &entry}; }

  static FAQShowLevel Id2Level(int faqId);
  void UpdateData(std::vector<FAQSingleSaveData> list);

private:
  struct Tree {
    std::vector<FAQLevelData> nodes;  // by their ids
  };

  void OnInit() override;
  void OnDataInitFinish(const DataInitFinishArgs& args);
  void OnGetNetData(const std::vector<RequestFAQConfigData>& list);

  std::shared_ptr<const Tree> m_tree;
  bool m_isGetNetData = false;
};

}  // namespace vessa
