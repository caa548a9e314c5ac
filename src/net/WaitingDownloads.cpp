#include "net/WaitingDownloads.h"

#include <algorithm>

namespace vessa {

DownloadQueue QueueOf(LoadPriority priority)
{
  switch (priority) {
    case LoadPriority::Independent:
      return DownloadQueue::Independent;
    case LoadPriority::Independent2:
      return DownloadQueue::Independent2;
    case LoadPriority::Independent3:
      return DownloadQueue::Independent3;
    case LoadPriority::Background:
      return DownloadQueue::Background;
    case LoadPriority::Background2:
      return DownloadQueue::Background2;
    case LoadPriority::Config:
      return DownloadQueue::Config;
    default:
      return DownloadQueue::Normal;
  }
}

// Returns the sort key of a new download; the lowest key is taken first. In the normal queue the newest Top
// download comes first, then those with High, then the others.
std::int64_t WaitingDownloads::MakeOrder(DownloadQueue queue, LoadPriority priority)
{
  constexpr std::int64_t behindUrgent = std::int64_t(1) << 40;
  ++m_count;
  if (queue == DownloadQueue::Normal && priority == LoadPriority::Top)
    return -m_count;
  if (queue == DownloadQueue::Normal && priority == LoadPriority::High)
    return m_count;
  return behindUrgent + m_count;
}

void WaitingDownloads::Add(DownloadQueue queue, DownloadPtr download)
{
  const std::int64_t order = MakeOrder(queue, download->priority);
  m_byAddress[download->url.GetContent()].push_back({queue, order, download});
  m_queues[std::size_t(queue)].emplace(order, std::move(download));
}

DownloadPtr WaitingDownloads::TakeFirst(DownloadQueue queue)
{
  auto& waiting = m_queues[std::size_t(queue)];
  if (waiting.empty())
    return nullptr;
  const DownloadPtr first = waiting.begin()->second;
  Remove(*first);
  return first;
}

void WaitingDownloads::Remove(const Download& download)
{
  const auto found = m_byAddress.find(download.url.GetContent());
  auto& places = found->second;
  const auto place =
      std::ranges::find(places, &download, [](const Place& place) { return place.download.get(); });
  const DownloadPtr kept = place->download;
  m_queues[std::size_t(place->queue)].erase(place->order);
  places.erase(place);
  if (places.empty())
    m_byAddress.erase(found);
}

}  // namespace vessa
