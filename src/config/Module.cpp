#include "config/ConfigDataProxy.h"
#include "config/LanguageProxy.h"
#include "config/MD5ConfigDataProxy.h"
#include "config/ServerConfig.h"
#include "framework/StartUp.h"

namespace vessa {

void RegisterConfig()
{
  StartUp::Fill<ServerConfig>(StartUpStep::ServerConfig);
  DataSets<LocalData>::Fill<ConfigDataProxy>(LocalData::Config);
  DataSets<LocalData>::Fill<LanguageProxy>(LocalData::Language);
  DataSets<LocalData>::Fill<MD5ConfigDataProxy>(LocalData::MD5Config);
}

}  // namespace vessa
