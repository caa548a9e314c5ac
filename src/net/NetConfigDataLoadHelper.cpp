#include "net/NetConfigDataLoadHelper.h"

#include "engine/PostToMain.h"
#include "net/ServerRecords.h"

namespace vessa {

// What has no data set yet fails.
template <class Function, class... Args>
static void Fail(Ref<const Tracked> owner, const Function& onFinish, Args... args)
{
  if (onFinish)
    PostToMain(std::move(owner), [=] { onFinish(NetLoadResponseType::Failed, args...); });
}

void NetConfigDataLoadHelper::LoadGalleryPictureListByPullDown(Ref<const Tracked> owner, int classId,
                                                               const std::string&, GalleryAnswer onFinish)
{
  Fail(std::move(owner), onFinish, classId);
}

void NetConfigDataLoadHelper::LoadGalleryPictureListByScrollUp(Ref<const Tracked> owner, int classId,
                                                               const std::string&, GalleryAnswer onFinish)
{
  Fail(std::move(owner), onFinish, classId);
}

void NetConfigDataLoadHelper::LoadDailyPictureListByPullDown(Ref<const Tracked> owner, Answer onFinish)
{
  Fail(std::move(owner), onFinish);
}

void NetConfigDataLoadHelper::LoadDailyPictureListByScrollUp(Ref<const Tracked> owner, Answer onFinish)
{
  Fail(std::move(owner), onFinish);
}

void NetConfigDataLoadHelper::LoadFeatureConfigByPullDown(Ref<const Tracked> owner, Answer onFinish)
{
  Fail(std::move(owner), onFinish);
}

void NetConfigDataLoadHelper::LoadFeatureConfigByScrollUp(Ref<const Tracked> owner, Answer onFinish)
{
  Fail(std::move(owner), onFinish);
}

void NetConfigDataLoadHelper::LoadTargetFeatureConfig(Ref<const Tracked> owner, const std::string&,
                                                      Answer onFinish)
{
  Fail(std::move(owner), onFinish);
}

void NetConfigDataLoadHelper::LoadMultiPicture(Ref<const Tracked> owner, const std::vector<std::string>&,
                                               MultiPicFromType, PictureAnswer onFinish)
{
  Fail(std::move(owner), onFinish, nullptr);
}

void NetConfigDataLoadHelper::StopRetry() {}

}  // namespace vessa
