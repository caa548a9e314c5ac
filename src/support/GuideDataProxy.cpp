#include "support/GuideDataProxy.h"

#include <algorithm>

#include "data/PathDefine.h"

namespace vessa {

static constexpr char saveKey[] = "GuideData2";

GuideDataProxy* GuideDataProxy::Get()
{
  return DataSets<LocalData>::Get<GuideDataProxy>(LocalData::Guide);
}

void GuideDataProxy::Load()
{
  LoadArchive(PathDefine::GetNewConfigSavePath(saveKey), m_saveData);
  SetDone();
}

void GuideDataProxy::WriteToFile()
{
  SaveArchive(PathDefine::GetNewConfigSavePath(saveKey), m_saveData);
}

void GuideDataProxy::AddGuideStep(const std::string& name)
{
  if (!IsDone() || IsFinishedGuideStep(name))
    return;
  m_saveData.guideSteps.push_back(name);
  WriteToFile();
}

// Returns true until the data is loaded, so that no guide starts before.
bool GuideDataProxy::IsFinishedGuideStep(const std::string& name) const
{
  return !IsDone() || std::ranges::find(m_saveData.guideSteps, name) != m_saveData.guideSteps.end();
}

}  // namespace vessa
