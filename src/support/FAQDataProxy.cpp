#include "support/FAQDataProxy.h"

#include "data/PathDefine.h"

namespace vessa {

static constexpr char FileKey[] = "__FAQData";

FAQDataProxy* FAQDataProxy::Get()
{
  return DataSets<LocalData>::Get<FAQDataProxy>(LocalData::FAQ);
}

void FAQDataProxy::Load()
{
  LoadArchive(PathDefine::GetNewConfigSavePath(FileKey), m_saveData);
  CheckVersion();
  SetDone();
}

void FAQDataProxy::WriteToFile()
{
  if (!IsDirty())
    return;
  SaveArchive(PathDefine::GetNewConfigSavePath(FileKey), m_saveData);
  ClearDirty();
}

void FAQDataProxy::UpdateData(std::vector<FAQSingleSaveData> list)
{
  m_saveData.DataList = std::move(list);
  MarkDirty();
  WriteToFile();
}

}  // namespace vessa
