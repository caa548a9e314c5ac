#include "data/GameAssetBackgroundLoader.h"

#include <optional>

#include "data/DataManager.h"

namespace vessa {

void GameAssetBackgroundLoader::LoadImageIcon(const std::string& picNameID)
{
  if (picNameID.empty() || !m_queuedImageIcons.insert(picNameID).second)
    return;
  m_ImageIconLoadQueue.push_back(picNameID);
  if (m_imageIconRoutine.IsDone())
    m_imageIconRoutine = Run(LoadImageIcons(this));
}

// The one that is being fetched stays in the queue until its end is known.
Routine GameAssetBackgroundLoader::LoadImageIcons(GameAssetBackgroundLoader* self)
{
  auto& queue = self->m_ImageIconLoadQueue;
  while (!queue.empty()) {
    std::optional<bool> success;
    DataManager::LoadImageIconFromNetInBackground(self, queue.front(),
                                                  [&](bool answer) { success = answer; });
    const auto isAnswered = [&] { return success.has_value(); };
    co_yield Until{isAnswered};
    std::string last = std::move(queue.front());
    queue.pop_front();
    if (*success) {
      self->m_queuedImageIcons.erase(last);
      co_yield Frames{1};
      continue;
    }
    queue.push_back(std::move(last));
    co_yield Seconds{3};
  }
}

}  // namespace vessa
