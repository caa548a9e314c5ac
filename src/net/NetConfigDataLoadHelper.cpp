#include "net/NetConfigDataLoadHelper.h"

#include "engine/Application.h"
#include "engine/PostToMain.h"
#include "framework/RoutineRunner.h"
#include "net/NetBackupPictureDataProxy.h"
#include "net/NetConfigDataLoader.h"
#include "net/NetDailyDataProxy.h"
#include "net/NetEventDataProxy.h"
#include "net/NetFeatureDataProxy.h"
#include "net/NetPictureLoadManager.h"
#include "net/NetSelectSetDataProxy.h"

namespace vessa {

namespace {

using NetConfigDataLoadHelper::Answer;

constexpr float waitBeforeRetry = 3;

enum class ListKind : std::int32_t { Gallery, Daily, Feature, SelectSet, Event };

// One request for a page.
struct ListLoader {
  using Request = std::function<void(Answer)>;

  ListKind list;
  int classId;
  Ref<const Tracked> owner;
  Request request;
  Answer onFinish;
  bool canRetry = true;
  bool isFinish = false;
};
using ListLoaderPtr = std::shared_ptr<ListLoader>;

struct LatestLoaders : Tracked {
  // The latest of each direction. Only these two try again.
  ListLoaderPtr scrollUp;
  ListLoaderPtr pullDown;
};
PerRun<LatestLoaders> latest;

void Load(const ListLoaderPtr& loader)
{
  loader->request([loader](NetLoadResponseType result) {
    const bool isNetworkBad =
        result == NetLoadResponseType::Timeout || result == NetLoadResponseType::NoNetwork;
    if (isNetworkBad && loader->canRetry && loader->owner) {
      RoutineRunner::DelayDoAction(&*latest, waitBeforeRetry, [loader] { Load(loader); });
      return;
    }
    loader->isFinish = true;
    const Answer onFinish = std::exchange(loader->onFinish, nullptr);  // what it holds ends with the request
    if (loader->owner && onFinish)
      onFinish(result);
  });
}

void GiveUp(ListLoaderPtr& current)
{
  if (current)
    current->canRetry = false;
  current = nullptr;
}

void Start(ListLoaderPtr& current, ListLoaderPtr loader)
{
  if (current && (current->isFinish || current->list != loader->list || current->classId != loader->classId))
    GiveUp(current);
  loader->canRetry = current == nullptr;
  if (!current)
    current = loader;
  Load(loader);
}

// Without the data set a request fails.
template <class DataSet>
ListLoaderPtr MakeLoader(ListKind list, Ref<const Tracked> owner, Answer onFinish,
                         void (DataSet::*load)(Answer))
{
  const auto request = [load](Answer done) {
    if (DataSet* const dataSet = DataSet::Get())
      (dataSet->*load)(std::move(done));
    else
      PostToMain(&*latest, [done] { done(NetLoadResponseType::Failed); });
  };
  return std::make_shared<ListLoader>(list, 0, std::move(owner), request, std::move(onFinish));
}

ListLoaderPtr MakeGalleryLoader(Ref<const Tracked> owner, int classId, const std::string& className,
                                NetConfigDataLoadHelper::GalleryAnswer onFinish,
                                void (*load)(int, const std::string&, NetPictureLoadManager::Answer))
{
  return std::make_shared<ListLoader>(
      ListKind::Gallery, classId, std::move(owner),
      [=](Answer done) {
        load(classId, className, [done](NetLoadResponseType result, int) { done(result); });
      },
      [=](NetLoadResponseType result) {
        if (onFinish)
          onFinish(result, classId);
      });
}

}  // namespace

void NetConfigDataLoadHelper::LoadGalleryPictureListByPullDown(Ref<const Tracked> owner, int classId,
                                                               const std::string& className,
                                                               GalleryAnswer onFinish)
{
  Start(latest->pullDown, MakeGalleryLoader(std::move(owner), classId, className, std::move(onFinish),
                                            &NetPictureLoadManager::LoadPictureListByPullDown));
}

void NetConfigDataLoadHelper::LoadGalleryPictureListByScrollUp(Ref<const Tracked> owner, int classId,
                                                               const std::string& className,
                                                               GalleryAnswer onFinish)
{
  Start(latest->scrollUp, MakeGalleryLoader(std::move(owner), classId, className, std::move(onFinish),
                                            &NetPictureLoadManager::LoadPictureListByScrollUp));
}

void NetConfigDataLoadHelper::LoadDailyPictureListByPullDown(Ref<const Tracked> owner, Answer onFinish)
{
  Start(latest->pullDown,
        MakeLoader<NetDailyDataProxy>(ListKind::Daily, std::move(owner), std::move(onFinish),
                                      &NetDailyDataProxy::LoadPictureListByPullDown));
}

void NetConfigDataLoadHelper::LoadDailyPictureListByScrollUp(Ref<const Tracked> owner, Answer onFinish)
{
  Start(latest->scrollUp,
        MakeLoader<NetDailyDataProxy>(ListKind::Daily, std::move(owner), std::move(onFinish),
                                      &NetDailyDataProxy::LoadPictureListByScrollUp));
}

void NetConfigDataLoadHelper::LoadFeatureConfigByPullDown(Ref<const Tracked> owner, Answer onFinish)
{
  Start(latest->pullDown,
        MakeLoader<NetFeatureDataProxy>(ListKind::Feature, std::move(owner), std::move(onFinish),
                                        &NetFeatureDataProxy::LoadConfigByPullDown));
}

void NetConfigDataLoadHelper::LoadFeatureConfigByScrollUp(Ref<const Tracked> owner, Answer onFinish)
{
  Start(latest->scrollUp,
        MakeLoader<NetFeatureDataProxy>(ListKind::Feature, std::move(owner), std::move(onFinish),
                                        &NetFeatureDataProxy::LoadConfigByScrollUp));
}

void NetConfigDataLoadHelper::LoadSelectSetConfigByPullDown(Ref<const Tracked> owner, Answer onFinish)
{
  Start(latest->pullDown,
        MakeLoader<NetSelectSetDataProxy>(ListKind::SelectSet, std::move(owner), std::move(onFinish),
                                          &NetSelectSetDataProxy::LoadConfigByPullDown));
}

void NetConfigDataLoadHelper::LoadSelectSetConfigByScrollUp(Ref<const Tracked> owner, Answer onFinish)
{
  Start(latest->scrollUp,
        MakeLoader<NetSelectSetDataProxy>(ListKind::SelectSet, std::move(owner), std::move(onFinish),
                                          &NetSelectSetDataProxy::LoadConfigByScrollUp));
}

void NetConfigDataLoadHelper::LoadEventConfigByPullDown(Ref<const Tracked> owner, Answer onFinish)
{
  Start(latest->pullDown,
        MakeLoader<NetEventDataProxy>(ListKind::Event, std::move(owner), std::move(onFinish),
                                      &NetEventDataProxy::LoadConfigByPullDown));
}

void NetConfigDataLoadHelper::LoadEventConfigByScrollUp(Ref<const Tracked> owner, Answer onFinish)
{
  Start(latest->scrollUp,
        MakeLoader<NetEventDataProxy>(ListKind::Event, std::move(owner), std::move(onFinish),
                                      &NetEventDataProxy::LoadConfigByScrollUp));
}

void NetConfigDataLoadHelper::LoadTargetFeatureConfig(Ref<const Tracked> owner, const std::string& featureId,
                                                      Answer onFinish)
{
  NetConfigDataLoader::RequestTargetFeatureConfig(std::move(owner), featureId, std::move(onFinish));
}

void NetConfigDataLoadHelper::LoadTargetSelectSetConfig(Ref<const Tracked> owner, const std::string& id,
                                                        Answer onFinish)
{
  NetConfigDataLoader::RequestTargetSelectSetConfig(std::move(owner), id, std::move(onFinish));
}

void NetConfigDataLoadHelper::LoadMultiPicture(Ref<const Tracked> owner,
                                               const std::vector<std::string>& picNames,
                                               MultiPicFromType fromType, PictureAnswer onFinish)
{
  if (auto* const pictures = NetBackupPictureDataProxy::Get())
    pictures->RequestMultiPictureConfig(std::move(owner), picNames, fromType, std::move(onFinish));
  else if (onFinish)
    PostToMain(std::move(owner), [onFinish] { onFinish(NetLoadResponseType::Failed, nullptr); });
}

void NetConfigDataLoadHelper::StopRetry()
{
  GiveUp(latest->scrollUp);
  GiveUp(latest->pullDown);
}

}  // namespace vessa
