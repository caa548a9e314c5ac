#include "activities/easter/EasterActivityDataProxy.h"

namespace vessa {

void RegisterEaster()
{
  DataSets<ServerData>::Fill<EasterActivityDataProxy>(ServerData::EasterActivity);
}

}  // namespace vessa
