#include "config/ConfigDataProxy.h"
#include "config/LanguageProxy.h"
#include "framework/StartUp.h"

namespace vessa {

void RegisterConfig()
{
  DataSets<LocalData>::Fill<ConfigDataProxy>(LocalData::Config);
  DataSets<LocalData>::Fill<LanguageProxy>(LocalData::Language);
}

}  // namespace vessa
