#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "framework/Singleton.h"

namespace vessa {

struct FAQSingleSaveData;
struct RequestFAQConfigData;

enum class FAQShowLevel : std::int32_t {
  First,   // categories
  Second,  // questions of a category
  Third    // answers to a question
};

// A category, question or answer of the help centre.
struct FAQLevelData {
  int Id = 0;
  std::string DescText;  // in an answer, marks such as <img_1> stand for pictures
  std::string DescKey;
  std::vector<std::string> Pictures;  // file names; <img_1> in DescText stands for the first one
  FAQShowLevel Level{};
  // the question of an answer, or the category of a question; null for a category
  const FAQLevelData* LastLevelData = nullptr;
  // questions of a category, or answers of a question; sorted by ID
  std::vector<const FAQLevelData*> NextLevelList;
  std::string smallText;  // DescText of a question in lower case, for the search; otherwise empty
};
// Pointer to an entry. It keeps the entry and all entries that it links to, even when newer ones are loaded.
using FAQEntry = std::shared_ptr<const FAQLevelData>;

// The questions and answers of the help centre. Until the server answers, those of its last saved answer are
// used.
class FAQMgr : public Singleton<FAQMgr> {
public:
  // Requests the entries from the server. To be notified of all successful requests, subscribe to
  // NetLoad_FinishLoadFAQConfig_.
  void RequestData(Ref<const Tracked> owner, std::function<void(bool success)> onFinish);
  bool HaveData() const { return m_tree && !m_tree->nodes.empty(); }
  bool IsGetNetData() const { return m_isGetNetData; }  // whether the server has answered in this run
  std::vector<FAQEntry> GetEntries(FAQShowLevel level) const;
  FAQEntry Keep(const FAQLevelData& entry) const { return {m_tree, &entry}; }

  static FAQShowLevel Id2Level(int faqId);
  void UpdateData(std::vector<FAQSingleSaveData> list);

private:
  struct Tree {
    std::vector<FAQLevelData> nodes;  // entries sorted by ID
  };

  void OnInit() override;
  void OnDataInitFinish();
  void OnGetNetData(const std::vector<RequestFAQConfigData>& list);

  std::shared_ptr<const Tree> m_tree;
  bool m_isGetNetData = false;
};

}  // namespace vessa
