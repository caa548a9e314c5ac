#include "net/NetAssetDataProxy.h"
#include "net/NetPictureDataProxy.h"

namespace vessa {

void RegisterNet()
{
  DataSets<ServerData>::Fill<NetAssetDataProxy>(ServerData::Asset);
  DataSets<ServerData>::Fill<NetPictureDataProxy>(ServerData::Picture);
}

}  // namespace vessa
