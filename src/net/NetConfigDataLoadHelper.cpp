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

enum class List : std::int32_t { Gallery, Daily, Feature, SelectSet, Event };

// One request for a page.
struct Loader {
  using Request = std::function<void(Answer)>;

  List list;
  int classId;
  Ref<const Tracked> owner;
  Request request;
  Answer onFinish;
  bool canRetry = true;
  bool isFinish = false;
};
using LoaderPtr = std::shared_ptr<Loader>;

struct State : Tracked {
  // The latest of each direction. Only these two try again.
  LoaderPtr scrollUp;
  LoaderPtr pullDown;
};
PerRun<State> state;

void Load(const LoaderPtr& loader)
{
  loader->request([loader](NetLoadResponseType result) {
    const bool isNetworkBad =
        result == NetLoadResponseType::Timeout || result == NetLoadResponseType::NoNetwork;
    if (isNetworkBad && loader->canRetry && loader->owner) {
      RoutineRunner::DelayDoAction(&*state, waitBeforeRetry, [loader] { Load(loader); });
      return;
    }
    loader->isFinish = true;
    const Answer onFinish = std::exchange(loader->onFinish, nullptr);  // what it holds ends with the request
    if (loader->owner && onFinish)
      onFinish(result);
  });
}

void GiveUp(LoaderPtr& current)
{
  if (current)
    current->canRetry = false;
  current = nullptr;
}

void Start(LoaderPtr& current, LoaderPtr loader)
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
LoaderPtr MakeLoader(List list, Ref<const Tracked> owner, Answer onFinish, void (DataSet::*load)(Answer))
{
  const auto request = [load](Answer done) {
    if (DataSet* const dataSet = DataSet::Get())
      (dataSet->*load)(std::move(done));
    else
      PostToMain(&*state, [done] { done(NetLoadResponseType::Failed); });
  };
  return std::make_shared<Loader>(list, 0, std::move(owner), request, std::move(onFinish));
}

LoaderPtr MakeGalleryLoader(Ref<const Tracked> owner, int classId, const std::string& className,
                            NetConfigDataLoadHelper::GalleryAnswer onFinish,
                            void (*load)(int, const std::string&, NetPictureLoadManager::Answer))
{
  return std::make_shared<Loader>(
      List::Gallery, classId, std::move(owner),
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
  Start(state->pullDown, MakeGalleryLoader(std::move(owner), classId, className, std::move(onFinish),
                                           &NetPictureLoadManager::LoadPictureListByPullDown));
}

void NetConfigDataLoadHelper::LoadGalleryPictureListByScrollUp(Ref<const Tracked> owner, int classId,
                                                               const std::string& className,
                                                               GalleryAnswer onFinish)
{
  Start(state->scrollUp, MakeGalleryLoader(std::move(owner), classId, className, std::move(onFinish),
                                           &NetPictureLoadManager::LoadPictureListByScrollUp));
}

void NetConfigDataLoadHelper::LoadDailyPictureListByPullDown(Ref<const Tracked> owner, Answer onFinish)
{
  Start(state->pullDown, MakeLoader<NetDailyDataProxy>(List::Daily, std::move(owner), std::move(onFinish),
                                                       &NetDailyDataProxy::LoadPictureListByPullDown));
}

void NetConfigDataLoadHelper::LoadDailyPictureListByScrollUp(Ref<const Tracked> owner, Answer onFinish)
{
  Start(state->scrollUp, MakeLoader<NetDailyDataProxy>(List::Daily, std::move(owner), std::move(onFinish),
                                                       &NetDailyDataProxy::LoadPictureListByScrollUp));
}

void NetConfigDataLoadHelper::LoadFeatureConfigByPullDown(Ref<const Tracked> owner, Answer onFinish)
{
  Start(state->pullDown, MakeLoader<NetFeatureDataProxy>(List::Feature, std::move(owner), std::move(onFinish),
                                                         &NetFeatureDataProxy::LoadConfigByPullDown));
}

void NetConfigDataLoadHelper::LoadFeatureConfigByScrollUp(Ref<const Tracked> owner, Answer onFinish)
{
  Start(state->scrollUp, MakeLoader<NetFeatureDataProxy>(List::Feature, std::move(owner), std::move(onFinish),
                                                         &NetFeatureDataProxy::LoadConfigByScrollUp));
}

void NetConfigDataLoadHelper::LoadSelectSetConfigByPullDown(Ref<const Tracked> owner, Answer onFinish)
{
  Start(state->pullDown,
        MakeLoader<NetSelectSetDataProxy>(List::SelectSet, std::move(owner), std::move(onFinish),
                                          &NetSelectSetDataProxy::LoadConfigByPullDown));
}

void NetConfigDataLoadHelper::LoadSelectSetConfigByScrollUp(Ref<const Tracked> owner, Answer onFinish)
{
  Start(state->scrollUp,
        MakeLoader<NetSelectSetDataProxy>(List::SelectSet, std::move(owner), std::move(onFinish),
                                          &NetSelectSetDataProxy::LoadConfigByScrollUp));
}

void NetConfigDataLoadHelper::LoadEventConfigByPullDown(Ref<const Tracked> owner, Answer onFinish)
{
  Start(state->pullDown, MakeLoader<NetEventDataProxy>(List::Event, std::move(owner), std::move(onFinish),
                                                       &NetEventDataProxy::LoadConfigByPullDown));
}

void NetConfigDataLoadHelper::LoadEventConfigByScrollUp(Ref<const Tracked> owner, Answer onFinish)
{
  Start(state->scrollUp, MakeLoader<NetEventDataProxy>(List::Event, std::move(owner), std::move(onFinish),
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
  GiveUp(state->scrollUp);
  GiveUp(state->pullDown);
}

}  // namespace vessa
