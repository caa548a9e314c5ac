#include "framework/StartUp.h"
#include "loading/DataManager.h"
#include "loading/MD5ConfigDataProxy.h"

namespace vessa {

void RegisterLoading()
{
  StartUp::Fill<DataCacheManager>(StartUpStep::DataCacheManager);
  StartUp::Fill<DataManager>(StartUpStep::DataManager);
  DataSets<LocalData>::Fill<MD5ConfigDataProxy>(LocalData::MD5Config);
}

}  // namespace vessa
