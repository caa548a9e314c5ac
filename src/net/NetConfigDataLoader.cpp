#include "net/NetConfigDataLoader.h"

#include "engine/PostToMain.h"

namespace vessa {

void NetConfigDataLoader::RequestGroupId(Ref<const Tracked> owner,
                                         std::function<void(NetLoadResponseType, int)> onFinish)
{
  PostToMain(std::move(owner), [onFinish] { onFinish(NetLoadResponseType::NoNetwork, -1); });
}

void NetConfigDataLoader::RequestPlayerGroupConfig(Ref<const Tracked> owner, Answer onFinish)
{
  PostToMain(std::move(owner), [onFinish] { onFinish(NetLoadResponseType::NoNetwork); });
}

void NetConfigDataLoader::RequestLanguageConfig(Ref<const Tracked> owner, SystemLanguage, const std::string&,
                                                bool, Answer onFinish)
{
  PostToMain(std::move(owner), [onFinish] { onFinish(NetLoadResponseType::NoNetwork); });
}

}  // namespace vessa
