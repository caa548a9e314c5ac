#pragma once

#include <map>
#include <string>
#include <unordered_map>
#include <vector>

#include "net/Download.h"

namespace vessa {

// The queues of the downloader. NetLoader.cpp sets how many downloads of each queue run at the same time.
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

// Downloads that wait for their first or next attempt. There can be thousands, so they are also indexed by
// address.
class WaitingDownloads {
public:
  void Add(DownloadQueue queue, DownloadPtr download);
  // Removes and returns the most urgent download. Null if the queue is empty.
  DownloadPtr TakeFirst(DownloadQueue queue);
  void Remove(const Download& download);

  // Returns the most urgent download with this address for which the predicate is true, or null.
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
  std::int64_t m_count = 0;  // number of downloads ever added; part of the sort keys
};

}  // namespace vessa
