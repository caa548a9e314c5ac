/*
 * Passes requests for lists and single records on to the data sets and loaders that carry them
 * out. Requests for daily pictures, collections, sets and news go through LoadList, which looks up
 * the data set and ties the answer to its owner. Gallery pictures and single records go straight
 * to static functions. Nothing is stored here; the owner and the answer are moved along to whoever
 * does the work.
 */
#include "net/NetConfigDataLoadHelper.h"

#include "engine/base/PostToMain.h"
#include "framework/OwnedCallback.h"
#include "net/NetBackupPictureDataProxy.h"
#include "net/NetConfigDataLoader.h"
#include "net/NetDailyDataProxy.h"
#include "net/NetEventDataProxy.h"
#include "net/NetFeatureDataProxy.h"
#include "net/NetPictureLoadManager.h"
#include "net/NetSelectSetDataProxy.h"

namespace vessa {

using NetConfigDataLoadHelper::Answer;

// Calls a load function of the data set. Reports a failure if the data set doesn't exist.
template <class DataSet>
static void LoadList(Ref<const Tracked> owner, Answer onFinish, void (DataSet::*load)(Answer))
{
  // The data set is looked up on each call, because Get() can return null. OwnedBy joins the
  // answer to its owner, as the load functions take only an answer. Just one branch runs, so owner
  // is moved once at most.
  if (DataSet* const dataSet = DataSet::Get())
    (dataSet->*load)(OwnedBy(std::move(owner), std::move(onFinish)));
  else if (onFinish)
    PostToMain(std::move(owner), [onFinish] { onFinish(NetLoadResponseType::Failed); });
}

void NetConfigDataLoadHelper::LoadGalleryPictureListByPullDown(Ref<const Tracked> owner, int classId,
                                                               const std::string& className,
                                                               GalleryAnswer onFinish)
{
  // The load manager is called through a static function, so there is no missing data set to
  // report here. The answer also receives a class id, which LoadList couldn't pass.
  NetPictureLoadManager::LoadPictureListByPullDown(classId, className,
                                                   OwnedBy(std::move(owner), std::move(onFinish)));
}

void NetConfigDataLoadHelper::LoadGalleryPictureListByScrollUp(Ref<const Tracked> owner, int classId,
                                                               const std::string& className,
                                                               GalleryAnswer onFinish)
{
  NetPictureLoadManager::LoadPictureListByScrollUp(classId, className,
                                                   OwnedBy(std::move(owner), std::move(onFinish)));
}

void NetConfigDataLoadHelper::LoadDailyPictureListByPullDown(Ref<const Tracked> owner, Answer onFinish)
{
  // The data set's type has to be named, and the member pointer picks the load function. The
  // pull-down and scroll-up versions differ only in that pointer.
  LoadList<NetDailyDataProxy>(std::move(owner), std::move(onFinish),
                              &NetDailyDataProxy::LoadPictureListByPullDown);
}

void NetConfigDataLoadHelper::LoadDailyPictureListByScrollUp(Ref<const Tracked> owner, Answer onFinish)
{
  LoadList<NetDailyDataProxy>(std::move(owner), std::move(onFinish),
                              &NetDailyDataProxy::LoadPictureListByScrollUp);
}

void NetConfigDataLoadHelper::LoadFeatureConfigByPullDown(Ref<const Tracked> owner, Answer onFinish)
{
  // Loads the list of collections; LoadTargetFeatureConfig asks for a single one by its id.
  LoadList<NetFeatureDataProxy>(std::move(owner), std::move(onFinish),
                                &NetFeatureDataProxy::LoadConfigByPullDown);
}

void NetConfigDataLoadHelper::LoadFeatureConfigByScrollUp(Ref<const Tracked> owner, Answer onFinish)
{
  LoadList<NetFeatureDataProxy>(std::move(owner), std::move(onFinish),
                                &NetFeatureDataProxy::LoadConfigByScrollUp);
}

void NetConfigDataLoadHelper::LoadSelectSetConfigByPullDown(Ref<const Tracked> owner, Answer onFinish)
{
  // Follows the same path as the collections, so a missing data set is answered with Failed here
  // too.
  LoadList<NetSelectSetDataProxy>(std::move(owner), std::move(onFinish),
                                  &NetSelectSetDataProxy::LoadConfigByPullDown);
}

void NetConfigDataLoadHelper::LoadSelectSetConfigByScrollUp(Ref<const Tracked> owner, Answer onFinish)
{
  LoadList<NetSelectSetDataProxy>(std::move(owner), std::move(onFinish),
                                  &NetSelectSetDataProxy::LoadConfigByScrollUp);
}

void NetConfigDataLoadHelper::LoadEventConfigByPullDown(Ref<const Tracked> owner, Answer onFinish)
{
  LoadList<NetEventDataProxy>(std::move(owner), std::move(onFinish),
                              &NetEventDataProxy::LoadConfigByPullDown);
}

void NetConfigDataLoadHelper::LoadEventConfigByScrollUp(Ref<const Tracked> owner, Answer onFinish)
{
  // Goes through the data set although there is no further page, so callers can treat news like
  // the other lists.
  LoadList<NetEventDataProxy>(std::move(owner), std::move(onFinish),
                              &NetEventDataProxy::LoadConfigByScrollUp);
}

void NetConfigDataLoadHelper::LoadTargetFeatureConfig(Ref<const Tracked> owner, const std::string& featureId,
                                                      Answer onFinish)
{
  // The loader takes owner and answer separately, so the answer isn't wrapped with OwnedBy as it
  // is for the lists.
  NetConfigDataLoader::RequestTargetFeatureConfig(std::move(owner), featureId, std::move(onFinish));
}

void NetConfigDataLoadHelper::LoadTargetSelectSetConfig(Ref<const Tracked> owner, const std::string& id,
                                                        Answer onFinish)
{
  // Works like LoadTargetFeatureConfig, with the owner handed over unwrapped.
  NetConfigDataLoader::RequestTargetSelectSetConfig(std::move(owner), id, std::move(onFinish));
}

void NetConfigDataLoadHelper::LoadMultiPicture(Ref<const Tracked> owner,
                                               const std::vector<std::string>& picNames,
                                               MultiPicFromType fromType, PictureAnswer onFinish)
{
  // Repeats the pattern of LoadList instead of using it, because this request has more arguments
  // and its answer takes a second value.
  if (auto* const pictures = NetBackupPictureDataProxy::Get())
    pictures->RequestMultiPictureConfig(std::move(owner), picNames, fromType, std::move(onFinish));
  else if (onFinish)
    PostToMain(std::move(owner), [onFinish] { onFinish(NetLoadResponseType::Failed, nullptr); });
}

}  // namespace vessa
