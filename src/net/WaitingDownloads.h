#pragma once

#include <map>
#include <string>
#include <unordered_map>
#include <vector>

#include "net/Download.h"

namespace vessa {

// In the order in which a file is looked for.
enum class DownloadQueue : std::int32_t {
  Normal,
  Independent,
  Independent2,
  Independent3,
  Background,
  Background2,
  Retry,
  Config,
  Count
};
DownloadQueue QueueOf(LoadPriority priority);

// The downloads that have not begun yet. Thousands can wait, so they are found by their addresses.
class WaitingDownloads {
public:
  void Add(DownloadQueue queue, DownloadPtr download);
  // In the normal queue the urgent ones come first. Null: nobody waits.
  DownloadPtr TakeFirst(DownloadQueue queue);
  void Remove(const Download& download);

  // The first that fits; null: there is none.
  template <class Predicate>
  DownloadPtr Find(DownloadQueue queue, const std::string& address, Predicate predicate) const
  {
    const auto found = m_byAddress.find(address);
    if (found == m_byAddress.end())
      return nullptr;
    const Place* first = nullptr;
    for (const Place& place : found->second) {
      if (place.queue == queue && (!first || place.order < first->order) && predicate(*place.download))
        first = &place;
    }
    return first ? first->download : nullptr;
  }
  bool IsEmpty() const { return m_byAddress.empty(); }

private:
  struct Place {
    DownloadQueue queue;
    std::int64_t order;
    DownloadPtr download;
  };

  std::int64_t MakeOrder(DownloadQueue queue, LoadPriority priority);

  std::map<std::int64_t, DownloadPtr> m_queues[std::size_t(DownloadQueue::Count)];
  std::unordered_map<std::string, std::vector<Place>> m_byAddress;
  std::int64_t m_count = 0;  // of all that have ever waited
};

}  // namespace vessa
