#include "activities/easter/EasterActivityDataProxy.h"
#include "activities/easter/EggPicture.h"
#include "activities/easter/ImgEgg.h"
#include "engine/Templates.h"

namespace vessa {

void RegisterEaster()
{
  Templates::Register<EasterCard>();
  Templates::Register<EggPicture>();
  Templates::Register<ImgEgg>();
  Templates::Register<ImgEgg_AlphaCut>();
  DataSets<ServerData>::Fill<EasterActivityDataProxy>(ServerData::EasterActivity);
}

}  // namespace vessa
