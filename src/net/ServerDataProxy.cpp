#include "net/ServerDataProxy.h"

#include "net/NetDataManager.h"

namespace vessa {

void ServerDataProxy::SaveSoon()
{
  MarkDirty();
  if (auto* const manager = NetDataManager::InstanceNotAutoCreate())
    manager->SaveSoon();
}

}  // namespace vessa
