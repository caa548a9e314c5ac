#include "net/ServerDataProxy.h"

#include "net/NetDataManager.h"

namespace vessa {

void ServerDataProxy::SaveSoon()
{
  MarkDirty();
  if (auto* const manager = NetDataManager::InstanceNotAutoCreate())
    manager->SaveSoon();
}

void ServerDataProxy::AnswerSoon(Answer onFinish, NetLoadResponseType result)
{
  if (onFinish)
    PostToMain(this, [onFinish = std::move(onFinish), result] { onFinish(result); });
}

}  // namespace vessa
