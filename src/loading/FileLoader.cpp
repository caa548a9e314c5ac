#include "loading/FileLoader.h"

#include <algorithm>
#include <array>
#include <atomic>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/Pool.h"
#include "engine/base/Routine.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Bundle.h"
#include "engine/files/Files.h"
#include "engine/pictures/Pixels.h"
#include "framework/Thumbnails.h"
#include "loading/DataDecodeAgent.h"
#include "net/CustomQueue.h"

namespace vessa {

namespace {

// A file that is waiting or being read, with all callers that have requested it
struct FileLoad : FileLoadRequest {
  struct Caller {
    Ref<const Tracked> owner;
    FileLoader::Finish onFinish;
  };

  explicit FileLoad(FileLoadRequest request) : FileLoadRequest(std::move(request)) {}
  bool IsSame(const FileLoadRequest& other) const
  {
    return path == other.path && pathType == other.pathType && type == other.type;
  }
  bool IsWanted() const
  {
    return !isAbort && std::ranges::any_of(callers, [](const Caller& caller) { return bool(caller.owner); });
  }
  void SetAbort(bool aborts) { *isStopped = isAbort = aborts; }
  void Finish(std::string reason);

  std::vector<Caller> callers;
  int references = 0;
  // Copy of isAbort that the background thread can read
  const std::shared_ptr<std::atomic<bool>> isStopped = std::make_shared<std::atomic<bool>>(false);
};
using FileLoadPtr = std::shared_ptr<FileLoad>;

void FileLoad::Finish(std::string reason)
{
  error = isAbort ? "Request aborted" : std::move(reason);
  // Callbacks can request more files. That doesn't change this list of callers, because a new request for the
  // same file creates a new FileLoad.
  for (const Caller& caller : callers) {
    if (caller.owner)
      Log::Guard("Error in a callback for the loaded file " + path, [&] { caller.onFinish(*this); });
  }
}

// Files of one kind, waiting and being read. "workers" limits how many are read at once.
struct LoadQueue {
  const int workers;
  CustomQueue<FileLoadPtr> waiting = {};
  std::vector<FileLoadPtr> running = {};

  FileLoadPtr Find(const auto& predicate) const
  {
    const auto found = std::ranges::find_if(running, predicate);
    return found == running.end() ? waiting.Find(predicate) : *found;
  }
  void Add(const FileLoadPtr& load);
};

void LoadQueue::Add(const FileLoadPtr& load)
{
  int place = waiting.Count();
  switch (load->priority) {
    case LoadPriority::Top:
    case LoadPriority::Independent:
    case LoadPriority::Immediate:
    case LoadPriority::Awaited:
      place = 0;
      break;
    case LoadPriority::High:
      place = 0;
      while (place < waiting.Count() && waiting[place]->priority >= LoadPriority::High)
        ++place;
      break;
    default:
      break;
  }
  waiting.Insert(place, load);
}

// What the background thread returns
struct Content {
  std::shared_ptr<const std::string> bytes;
  std::optional<Pixels> pixels;
  std::shared_ptr<const Bundle> assetbundle;
};

Content ReadContent(const std::string& path, FilePathType pathType, FileContentType type)
{
  Content content;
  if (type == FileContentType::Assetbundle && pathType == FilePathType::www_Persistent_full) {
    // The bundle reads its files from disk only when they are needed.
    content.assetbundle = Bundle::Open(path);
    return content;
  }
  std::string bytes;
  if (pathType == FilePathType::www_StreamingAssets_sub)
    bytes = Resources::ReadBytes(path).value_or("");
  else
    Files::Read(path, bytes);
  if (type == FileContentType::Texture)
    content.pixels = DecodeImage(bytes);
  else if (type != FileContentType::Bytes)
    content.assetbundle = DataDecodeAgent::OpenBundle(bytes, type == FileContentType::Assetbundle_encoded);
  else if (!bytes.empty())
    content.bytes = std::make_shared<const std::string>(std::move(bytes));
  return content;
}

// Does the work of the namespace FileLoader: queues files and reads them on background threads.
class Loader : public Tracked {
public:
  void Load(FileLoadRequest request, Ref<const Tracked> owner, FileLoader::Finish onFinish);
  void Abort(const std::string& path);

private:
  static Routine StepEachFrame(Loader* self);
  void StartNext(LoadQueue& queue);
  void Start(LoadQueue& queue, const FileLoadPtr& load);

  LoadQueue& QueueOf(FileContentType type)
  {
    return m_queues[std::min<std::size_t>(std::size_t(type), m_queues.size() - 1)];
  }

  // how many loads run at once: 2 for bytes, 5 for textures, 1 for bundles
  std::array<LoadQueue, 3> m_queues{{{2}, {5}, {1}}};
  Routine m_steps;
};
PerRun<Loader> loader;

void Loader::Load(FileLoadRequest request, Ref<const Tracked> owner, FileLoader::Finish onFinish)
{
  LoadQueue& queue = QueueOf(request.type);
  FileLoadPtr load = queue.Find([&](const FileLoadPtr& known) { return known->IsSame(request); });
  if (!load) {
    load = std::make_shared<FileLoad>(std::move(request));
    queue.Add(load);
  }
  load->references = load->isAbort ? 1 : load->references + 1;
  load->SetAbort(false);
  load->callers.push_back({std::move(owner), std::move(onFinish)});
  if (m_steps.IsDone())
    m_steps = StepEachFrame(this).Start(this);
}

void Loader::Abort(const std::string& path)
{
  const auto isMeant = [&](const FileLoadPtr& load) { return load->path == path && !load->isAbort; };
  for (const LoadQueue& queue : m_queues) {
    if (const FileLoadPtr load = queue.Find(isMeant))
      return load->SetAbort(--load->references <= 0);
  }
}

// Starts waiting loads at the end of each frame, so that all requests of the frame are sorted by priority
// first.
Routine Loader::StepEachFrame(Loader* self)
{
  const auto hasMore = [](const LoadQueue& queue) { return queue.waiting.Count() > 0; };
  while (std::ranges::any_of(self->m_queues, hasMore)) {
    co_yield EndOfFrame{};
    std::ranges::for_each(self->m_queues, [self](LoadQueue& queue) { self->StartNext(queue); });
    co_yield Frames{1};
  }
}

void Loader::StartNext(LoadQueue& queue)
{
  while (int(queue.running.size()) < queue.workers && queue.waiting.Count() > 0) {
    const FileLoadPtr load = queue.waiting.Dequeue();
    if (load->IsWanted())
      Start(queue, load);
    else
      load->Finish("Request aborted");
  }
}

void Loader::Start(LoadQueue& queue, const FileLoadPtr& load)
{
  queue.running.push_back(load);
  const auto read = [path = load->path, pathType = load->pathType, type = load->type,
                     isStopped = load->isStopped]() -> std::optional<Content> {
    if (*isStopped)
      return {};  // aborted while waiting for a free thread
    return ReadContent(path, pathType, type);
  };
  Pool::Run(this, read, [this, &queue, load](std::optional<Content> content) {
    std::erase(queue.running, load);
    if (!content && load->IsWanted())
      return Start(queue, load);  // The load was aborted and then requested again.
    if (content) {
      load->bytes = std::move(content->bytes);
      load->assetbundle = std::move(content->assetbundle);
      if (content->pixels && load->IsWanted())
        load->texture = std::make_shared<Texture>(std::move(*content->pixels), thumbnailOptions);
    }
    const bool isThere = load->bytes || load->texture || load->assetbundle;
    load->Finish(isThere ? "" : "The file is missing or damaged");
  });
}

}  // namespace

void FileLoader::Load(FileLoadRequest request, Ref<const Tracked> owner, Finish onFinish)
{
  loader->Load(std::move(request), std::move(owner), std::move(onFinish));
}

void FileLoader::AbortLoadRequest(const std::string& path)
{
  loader->Abort(path);
}

}  // namespace vessa
