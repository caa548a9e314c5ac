#include "loading/GameAssetBackgroundLoader.h"

#include <memory>
#include <optional>

#include "data/PathDefine.h"

namespace vessa {

void GameAssetBackgroundLoader::LoadImageIcon(const std::string& picNameID)
{
  if (!picNameID.empty() && m_imageIcons.names.insert(picNameID).second)
    Add(m_imageIcons, {picNameID});
}

void GameAssetBackgroundLoader::LoadNetUIImage(const std::string& imageNameID, PicSourceType sType)
{
  if (!imageNameID.empty() && m_netUIImages.names.insert(imageNameID).second)
    Add(m_netUIImages, {imageNameID, sType});
}

void GameAssetBackgroundLoader::LoadImageData(const std::string& picNameID)
{
  if (!picNameID.empty())
    Add(m_imageDatas, {picNameID});
}

void GameAssetBackgroundLoader::Add(Queue& queue, Item item)
{
  queue.items.push_back(std::move(item));
  if (!queue.routine.IsDone())
    return;
  // queue.routine is assigned before the routine starts, because a download that finishes at once can call
  // Add() again.
  queue.routine = Fetch(this, &queue);
  queue.routine.Start(this);
}

// Downloads the items of a queue one after another. An item stays in the queue until it is downloaded. After
// a failure, it moves to the end of the queue, and the next download starts after a pause.
Routine GameAssetBackgroundLoader::Fetch(GameAssetBackgroundLoader* self, Queue* queue)
{
  while (!queue->items.empty()) {
    std::optional<bool> success;
    queue->fetch(self, queue->items.front(), [&](bool answer) { success = answer; });
    const auto isAnswered = [&] { return success.has_value(); };
    co_yield Until{isAnswered};
    Item last = std::move(queue->items.front());
    queue->items.pop_front();
    if (!*success) {
      queue->items.push_back(std::move(last));
      co_yield Seconds{queue->pause};
      continue;
    }
    queue->names.erase(last.nameID);
    if (queue == &self->m_netUIImages)
      self->act_onUIImageLoadSuccess.Raise(last.nameID);
    co_yield Frames{1};
  }
}

void GameAssetBackgroundLoader::StartLoadAPSceneBundle(const std::string& picNameID)
{
  if (picNameID.empty() || picNameID == m_picNameID)
    return;
  StopLoadAPSceneBundleAndRelease();
  m_picNameID = picNameID;
  m_sceneRoutine = Run(FetchScene(this));
}

Routine GameAssetBackgroundLoader::FetchScene(GameAssetBackgroundLoader* self)
{
  while (!self->m_apSceneBundleCache) {
    // If the routine is stopped before the bundle arrives, the weak pointer is null and the bundle is
    // released at once.
    const auto answer = std::make_shared<std::optional<HeldAssetbundle>>();
    DataManager::LoadAssetbundle(self, AssetbundleType::APScene, self->m_picNameID, LoadPriority::Immediate,
                                 AssetbundleLoadType::CheckUpdate,
                                 [weak = std::weak_ptr(answer)](HeldAssetbundle bundle, LoadResultType) {
                                   if (const auto answer = weak.lock())
                                     *answer = std::move(bundle);
                                 });
    const auto isAnswered = [&answer] { return answer->has_value(); };
    co_yield Until{isAnswered};
    self->m_apSceneBundleCache = **answer;
    if (!self->m_apSceneBundleCache)
      co_yield Seconds{10};
  }
  const std::string picNameID = self->m_picNameID;
  self->onAPSceneBundle.Raise(picNameID);
}

void GameAssetBackgroundLoader::StopLoadAPSceneBundleAndRelease()
{
  if (!m_sceneRoutine.IsDone()) {
    m_sceneRoutine.Stop();
    DataManager::AbortAPSceneAssetbundleLoading(m_picNameID, true);
  }
  m_picNameID.clear();
  m_apSceneBundleCache = nullptr;
}

HeldAssetbundle GameAssetBackgroundLoader::GetAPSceneBundle(const std::string& picNameID) const
{
  return picNameID == m_picNameID ? m_apSceneBundleCache : nullptr;
}

}  // namespace vessa
