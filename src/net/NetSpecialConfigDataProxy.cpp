#include "net/NetSpecialConfigDataProxy.h"

#include "data/PathDefine.h"
#include "framework/events/Common.h"
#include "net/NetConfigDataLoader.h"
#include "net/ServerRecords.h"

namespace vessa {

static std::string GetSpecialConfigPath()
{
  return PathDefine::GetNewConfigSavePath("__SpecialConfigJsonKey");
}

void NetSpecialConfigDataProxy::Init()
{
  GameResponse::Common::onDataInitFinish.Subscribe(this, &NetSpecialConfigDataProxy::OnDataInitFinish);
}

void NetSpecialConfigDataProxy::Load()
{
  LoadArchive(GetSpecialConfigPath(), m_data, true);
  SetDone();
}

void NetSpecialConfigDataProxy::WriteToFile()
{
  if (!IsDirty())
    return;
  ClearDirty();
  SaveArchive(GetSpecialConfigPath(), m_data, true);
}

void NetSpecialConfigDataProxy::OnDataInitFinish()
{
  m_question.Ask("guideComment", 60, [this](auto onAnswer) {
    if (!m_data.isNeedRequestCommentConfig)
      return onAnswer(NetLoadResponseType::Success);
    NetConfigDataLoader::RequestCommentConfig(
        this, [this, onAnswer](NetLoadResponseType result, const auto* answer) {
          if (answer) {
            m_data = {.isNeedRequestCommentConfig = false, .isShowCommentConfig = answer->flag};
            SaveSoon();
          }
          onAnswer(result);
        });
  });
}

}  // namespace vessa
