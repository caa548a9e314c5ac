#include "engine/files/FileWriter.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <filesystem>

#include "engine/base/Log.h"
#include "engine/base/Workers.h"
#include "engine/files/Disk.h"

namespace engine {

namespace fs = std::filesystem;

const std::string* FileContent::Get()
{
  std::call_once(m_isMade, [this] {
    if (m_bytes)
      return;
    try {
      m_bytes = std::exchange(m_make, nullptr)();
    } catch (const std::exception& error) {
      m_hasFailed = true;
      Log::Error(std::string("Error while creating the content of a file: ") + error.what());
    }
  });
  return m_bytes ? &*m_bytes : nullptr;
}

bool IsInside(std::string_view path, std::string_view folder)
{
  return path.size() > folder.size() && path.starts_with(folder) && path[folder.size()] == '/';
}

namespace {

bool HoldsAlready(const std::string& path, const std::string& bytes)
{
  struct stat state;
  std::string present;
  return stat(path.c_str(), &state) == 0 && std::size_t(state.st_size) == bytes.size() &&
         Disk::Read(path, present) == 0 && present == bytes;
}

}  // namespace

FileWriter::~FileWriter()
{
  {
    const std::lock_guard lock(m_mutex);
    EnqueueFailed();
    m_isClosed = true;
  }
  m_changed.notify_all();
  m_thread.join();
}

// Returns whether the request changes the file at this path.
static bool Concerns(const FileRequest& request, const std::string& path)
{
  const bool isCopy = request.kind == FileRequest::Kind::Delete && path == request.path + ".old";
  const bool isInside = request.kind == FileRequest::Kind::DeleteFolder && IsInside(path, request.path);
  return path == request.path || isCopy || isInside;
}

static bool IsSave(const FileRequest& request)
{
  return request.kind == FileRequest::Kind::Save;
}

// Removes older requests that newer ones replace. Files of one group must reach the disk together, so the
// rest of an older group joins the newer save. Images (Previous::Derived) are the exception: they are written
// last when the disk is full, and must not delay other files. Returns whether anything was removed.
static bool Outdate(FileRequests& older, FileRequests& newer)
{
  const std::size_t outdated = std::erase_if(older, [&](const FileRequest& old) {
    return std::ranges::any_of(newer, [&](auto& request) { return Concerns(request, old.path); });
  });
  const bool isDerived = std::ranges::all_of(
      newer, [](const FileRequest& request) { return request.previous == Files::Previous::Derived; });
  if (outdated > 0 && IsSave(newer.front()) && !isDerived) {
    std::ranges::move(std::exchange(older, {}), std::back_inserter(newer));
    std::ranges::stable_partition(newer, IsSave);
  }
  return outdated > 0;
}

void FileWriter::Add(FileRequest request, Answer answer)
{
  const std::lock_guard lock(m_mutex);
  std::erase_if(m_together.requests, [&](auto& earlier) { return Concerns(request, earlier.path); });
  const bool waitsForOthers =
      m_togethers > 0 && (IsSave(request) || request.kind == FileRequest::Kind::Delete);
  std::vector<Asker> askers;
  if (answer)
    (waitsForOthers ? m_together.askers : askers).push_back({std::move(answer), request.content});
  if (waitsForOthers)
    m_together.requests.push_back(std::move(request));
  else
    Enqueue({std::move(request)}, std::move(askers));
}

void FileWriter::BeginTogether()
{
  const std::lock_guard lock(m_mutex);
  ++m_togethers;
}

void FileWriter::EndTogether()
{
  const std::lock_guard lock(m_mutex);
  if (--m_togethers > 0 || m_together.requests.empty())
    return;
  Waiting together = std::exchange(m_together, {});
  std::ranges::stable_partition(together.requests, IsSave);
  Enqueue(std::move(together.requests), std::move(together.askers));
}

void FileWriter::Enqueue(FileRequests requests, std::vector<Asker> askers)
{
  bool wasRefused = std::ranges::any_of(requests, &FileRequest::wasRefused);
  for (FileRequests& failed : m_failed)
    wasRefused |= Outdate(failed, requests);
  std::erase_if(m_failed, [](const FileRequests& failed) { return failed.empty(); });

  const std::uint64_t order = workers::CurrentOrder() ? workers::CurrentOrder() : workers::NextOrder();
  Waiting* const last = m_requests.size() > m_inWork ? &m_requests.back() : nullptr;
  const bool isNewer = last && last->requests.size() == 1 && requests.size() == 1 &&
                       last->requests[0].path == requests[0].path && IsSave(last->requests[0]) &&
                       requests[0].kind != FileRequest::Kind::SetAside;
  if (isNewer) {
    // The last waiting request saves the same file, so the new one replaces it.
    if (last->requests[0].previous == Files::Previous::Keep)
      requests[0].previous = Files::Previous::Keep;
    last->requests = std::move(requests);
  } else {
    workers::BeginWork();
    m_requests.push_back({std::move(requests), {}, order});
    m_changed.notify_all();
  }
  m_requests.back().wasRefused |= wasRefused;
  std::ranges::move(askers, std::back_inserter(m_requests.back().askers));
}

FileRequests FileWriter::GetWaiting()
{
  const std::lock_guard lock(m_mutex);
  FileRequests all;
  const auto add = [&](const FileRequests& requests) {
    std::ranges::copy(requests, std::back_inserter(all));
  };
  std::ranges::for_each(m_failed, add);
  for (const Waiting& waiting : m_requests)
    add(waiting.requests);
  add(m_together.requests);
  return all;
}

std::optional<FileRequest> FileWriter::FindWaiting(const std::string& path)
{
  const std::lock_guard lock(m_mutex);
  const auto find = [&](const FileRequests& requests) {
    const auto found =
        std::ranges::find_if(requests, [&](const FileRequest& request) { return Concerns(request, path); });
    return found == requests.end() ? nullptr : &*found;
  };
  const FileRequest* found = find(m_together.requests);
  for (std::size_t i = m_requests.size(); !found && i-- > 0;)
    found = find(m_requests[i].requests);
  for (std::size_t i = 0; !found && i < m_failed.size(); ++i)
    found = find(m_failed[i]);
  return found ? std::optional(*found) : std::nullopt;
}

bool FileWriter::IsIdle()
{
  const std::lock_guard lock(m_mutex);
  return m_requests.empty();
}

void FileWriter::WaitForAll()
{
  std::unique_lock lock(m_mutex);
  m_changed.wait(lock, [this] { return m_requests.empty(); });
}

static bool KeepsPrevious(const FileRequests& requests)
{
  return std::ranges::find(requests, Files::Previous::Keep, &FileRequest::previous) != requests.end();
}

void FileWriter::EnqueueFailed()
{
  auto all = std::exchange(m_failed, {});
  std::ranges::stable_partition(all, KeepsPrevious);
  for (FileRequests& failed : all)
    Enqueue(std::move(failed), {});
}

void FileWriter::TryAgain()
{
  const std::lock_guard lock(m_mutex);
  EnqueueFailed();
  Enqueue({{FileRequest::Kind::Reserve, m_reserve}}, {});
}

// Returns whether some of the player's work couldn't be written. Includes requests that are being retried
// right now.
bool FileWriter::HasFailed()
{
  const std::lock_guard lock(m_mutex);
  return m_isFirstRefused || std::ranges::any_of(m_failed, KeepsPrevious) ||
         std::ranges::any_of(m_requests, [](const Waiting& waiting) {
           return waiting.wasRefused && KeepsPrevious(waiting.requests);
         });
}

int FileWriter::CountFailed()
{
  const std::lock_guard lock(m_mutex);
  std::size_t count = 0;
  for (const FileRequests& failed : m_failed)
    count += failed.size();
  for (const Waiting& waiting : m_requests)
    count += waiting.wasRefused ? waiting.requests.size() : 0;
  return int(count);
}

// Runs the work on up to 16 threads. Deleting a file takes milliseconds on some disks, but they can handle
// several files at a time.
static void DoSideBySide(std::size_t count, const std::function<void(std::size_t)>& work)
{
  constexpr std::size_t mostThreads = 16;
  const std::size_t threads = std::min(mostThreads, count);
  const auto workOn = [&](std::size_t first) {
    for (std::size_t i = first; i < count; i += threads)
      work(i);
  };
  std::vector<std::jthread> others;
  for (std::size_t first = 1; first < threads; ++first)
    others.emplace_back(workOn, first);
  workOn(0);
}

void FileWriter::WorkOn()
{
  for (;;) {
    std::unique_lock lock(m_mutex);
    m_changed.wait(lock, [this] { return m_isClosed || !m_requests.empty(); });
    if (m_requests.empty())
      return;
    m_inWork = CountNext();
    std::vector<Waiting*> next;  // the pointers stay valid while requests are added to the deque
    std::transform(m_requests.begin(), m_requests.begin() + m_inWork, std::back_inserter(next),
                   [](Waiting& waiting) { return &waiting; });
    lock.unlock();
    DoSideBySide(next.size(), [&](std::size_t i) { CarryOut(*next[i]); });
    lock.lock();
    std::vector<Waiting> done;  // finished requests, which are destroyed after the lock has been released
    for (; m_inWork > 0; --m_inWork) {
      done.push_back(std::move(m_requests.front()));
      m_requests.pop_front();
    }
    lock.unlock();
    m_changed.notify_all();
    for (std::size_t i = 0; i < done.size(); ++i)
      workers::EndWork();
  }
}

// Returns how many requests are carried out together: all deletions at the front of the queue, or else one
// request.
std::size_t FileWriter::CountNext() const
{
  if (m_hooks.load()->fault)  // tests count the calls of this hook, so requests run one by one
    return 1;
  const auto other = std::ranges::find_if(m_requests, [](const Waiting& waiting) {
    return waiting.requests.front().kind != FileRequest::Kind::Delete;
  });
  return std::max<std::size_t>(1, other - m_requests.begin());
}

void FileWriter::CarryOut(Waiting& waiting)
{
  workers::Work(waiting.order, [&] {
    const bool isHeld = CarryOut(waiting.requests);
    if (!isHeld)
      KeepForLater(waiting.requests);
    for (const Asker& asker : std::exchange(waiting.askers, {}))
      asker.answer(isHeld && !asker.content->HasFailed());
  });
}

// Returns whether the contents of all saves can be created. In a group, files with a failing function are
// left out, unless they are the player's work.
static bool CanBeMade(FileRequests& requests)
{
  const auto fails = [](const FileRequest& request) { return IsSave(request) && !request.content->Get(); };
  if (requests.size() > 1)
    std::erase_if(requests, [&](const FileRequest& request) {
      return request.previous != Files::Previous::Keep && fails(request);
    });
  return std::ranges::none_of(requests, fails);
}

// Keeps failed saves for the next try, unless all of them have Previous::Drop. Leaves out files that a newer
// request replaces.
void FileWriter::KeepForLater(FileRequests requests)
{
  const bool canBeHadAgain = std::ranges::all_of(
      requests, [](const FileRequest& request) { return request.previous == Files::Previous::Drop; });
  if (!IsSave(requests.front()) || canBeHadAgain || !CanBeMade(requests))
    return;
  for (FileRequest& request : requests)
    request.wasRefused = true;
  const std::lock_guard lock(m_mutex);
  for (std::size_t i = 1; i < m_requests.size(); ++i)
    m_requests[i].wasRefused |= Outdate(requests, m_requests[i].requests);
  if (!requests.empty())
    m_failed.push_back(std::move(requests));
}

// Carries out the saves of a group, then its deletions. Returns false if a save has failed or there was none.
// If a save fails, nothing is deleted except images, which MakeRoom() may have deleted before.
bool FileWriter::CarryOut(const FileRequests& requests)
{
  FileRequests saves, others;
  std::ranges::partition_copy(requests, std::back_inserter(saves), std::back_inserter(others), IsSave);
  const bool hasSaves = !saves.empty();
  if (hasSaves && !Save(std::move(saves), others))
    return false;
  std::ranges::for_each(others, [this](const FileRequest& request) { MoveAway(request); });
  return hasSaves;
}

void FileWriter::MoveAway(const FileRequest& request)
{
  const std::string& path = request.path;
  int error = 0;
  switch (request.kind) {
    case FileRequest::Kind::Save:
      return;
    case FileRequest::Kind::Delete:
      error = m_listed.Delete(path);
      break;
    case FileRequest::Kind::DeleteFolder:
      error = m_listed.DeleteFolder(path);
      break;
    case FileRequest::Kind::SetAside:
      error = Disk::SetAside(path);
      break;
    case FileRequest::Kind::Reserve:
      TendReserve();
      break;
  }
  if (error)
    Log::Error("'" + path + "' can't be deleted or renamed: " + std::strerror(error));
}

static bool AreNew(const FileRequests& requests)
{
  return !std::ranges::all_of(requests, &FileRequest::wasRefused);
}

// Returns whether all these files can be made or downloaded again (Previous::Derived and Spare). They aren't
// written while the player's work is waiting for space on the disk.
static bool GivesWay(const FileRequests& requests)
{
  return std::ranges::all_of(requests, [](const FileRequest& request) {
    return request.previous == Files::Previous::Derived || request.previous == Files::Previous::Spare;
  });
}

bool FileWriter::Save(FileRequests requests, const FileRequests& others)
{
  if (!CanBeMade(requests))
    return false;
  // Checked for the whole group, before files that needn't be written are removed from it.
  const bool givesWay = GivesWay(requests);
  std::erase_if(requests, [this](auto& request) {
    return !m_listed.Waits(request.path) && HoldsAlready(request.path, *request.content->Get());
  });
  if (requests.empty())
    return true;
  if (givesWay && HasFailed())
    return false;
  const int error = Write(requests);
  const bool isFull = error == ENOSPC || error == EDQUOT;
  const bool isWritten = !error || TryOnceMore(requests, isFull, others);
  if (!error || !AreNew(requests))
    return isWritten;
  if (!isWritten)
    Log::Error("'" + requests.front().path + "' can't be written: " + std::strerror(error));
  const auto hooks = m_hooks.load();
  if (hooks->tellRefused && (isFull || (!isWritten && KeepsPrevious(requests))))
    hooks->tellRefused(isFull);
  return isWritten;
}

// Frees space for the player's work: deletes the reserve file, or else images that the group deletes anyway.
// Returns whether anything was deleted.
bool FileWriter::MakeRoom(const FileRequests& others)
{
  if (unlink(m_reserve.c_str()) == 0)
    return true;
  FileRequests images;
  std::ranges::copy_if(others, std::back_inserter(images), [](const FileRequest& request) {
    return request.kind == FileRequest::Kind::Delete && request.previous == Files::Previous::Derived;
  });
  std::ranges::for_each(images, [this](const FileRequest& request) { MoveAway(request); });
  return !images.empty();
}

// Tries a failed write once more: on a full disk after MakeRoom(), else with Hooks::writeOtherwise. That hook
// writes single files, so it can't be used for a group.
bool FileWriter::TryOnceMore(const FileRequests& requests, bool isFull, const FileRequests& others)
{
  if (isFull)
    return KeepsPrevious(requests) && MakeRoom(others) && Write(requests) == 0;
  const FileRequest& first = requests.front();
  const auto hooks = m_hooks.load();
  return requests.size() == 1 && !m_listed.Waits(first.path) && hooks->writeOtherwise &&
         hooks->writeOtherwise(first.path, *first.content->Get());
}

int FileWriter::Write(const FileRequests& requests)
{
  const int error = KeepsPrevious(requests) ? FlushFirst() : 0;
  return error ? error : m_listed.Write(requests);
}

int FileWriter::FlushFirst()
{
  const auto hooks = m_hooks.load();
  const int error = hooks->flushFirst ? hooks->flushFirst() : 0;
  m_isFirstRefused = error != 0;
  return error;
}

// Creates the reserve file if there is enough space. Before that, calls Hooks::flushFirst; if the hook fails,
// deletes the reserve file to make room for it and calls it once more.
void FileWriter::TendReserve()
{
  if (FlushFirst()) {
    if (unlink(m_reserve.c_str()) == 0)
      FlushFirst();
    return;
  }
  constexpr std::uintmax_t size = 8 << 20;
  std::error_code error;
  if (fs::exists(m_reserve, error) ||
      fs::space(fs::path(m_reserve).parent_path(), error).available < 8 * size)
    return;
  const Disk::OpenFile file(m_reserve, O_WRONLY | O_CREAT);
  if (file < 0 || posix_fallocate(file, 0, size) != 0)
    unlink(m_reserve.c_str());
}

void FileWriter::Finish()
{
  FileRequests left = m_listed.Finish();
  const std::lock_guard lock(m_mutex);
  if (!left.empty())
    // The files on the disk are old, so FindWaiting() provides the new contents until these saves succeed.
    m_failed.push_back(std::move(left));
}

}  // namespace engine
