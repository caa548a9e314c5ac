#pragma once

#include <string>
#include <vector>

#include "data/DataProxy.h"

namespace vessa {

// A saved entry of the help centre: a category, a question or an answer, see FAQMgr::Id2Level().
struct FAQSingleSaveData {
  int ID = 0;
  std::string DescText;
  std::string DescKey;
  std::vector<std::string> Pictures;
};
REFLECT(FAQSingleSaveData, ID, DescText, DescKey, Pictures)

// The save file with all entries of the help centre.
struct FAQSaveData : BaseSaveData {
  std::vector<FAQSingleSaveData> DataList;
};
REFLECT_FROM(FAQSaveData, BaseSaveData, DataList)

// Stores the questions and answers of the help centre, so that they can be read without a network.
class FAQDataProxy : public VitalDataProxy {
public:
  FAQDataProxy() : VitalDataProxy("FAQDataProxy", 2) {}
  static FAQDataProxy* Get();  // null before the data sets are created

  void Load() override;
  void WriteToFile() override;

  const FAQSaveData& SaveData() const { return m_saveData; }
  void UpdateData(std::vector<FAQSingleSaveData> list);  // replaces all entries and saves them

private:
  FAQSaveData m_saveData;
};

}  // namespace vessa
