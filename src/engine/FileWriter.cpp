/*
 * Writes and deletes files on a thread of its own, so that callers don't wait and a crash or power
 * cut leaves whole files. Add puts requests into a queue, or into a group between BeginTogether
 * and EndTogether; WorkOn carries them out in order. A save is written beside its target, flushed
 * and renamed over it; groups are first noted in a list on the disk, which Finish completes in the
 * next run. Saves that fail and can't be had again wait in m_failed for TryAgain, and readers can
 * ask for what isn't on the disk yet.
 */
#include "engine/FileWriter.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <filesystem>

#include "engine/Codec.h"
#include "engine/Disk.h"
#include "engine/Log.h"
#include "engine/Workers.h"

namespace engine {

namespace fs = std::filesystem;

const std::string* FileContent::Get()
{
  // The bytes are made once, on whichever thread asks first, while others wait. Errors are caught
  // inside, as an exception that leaves call_once would let the next caller run it again. Null
  // means that making them has failed.
  std::call_once(m_isMade, [this] {
    if (m_bytes)
      return;
    try {
      m_bytes = std::exchange(m_make, nullptr)();
    } catch (const std::exception& error) {
      m_hasFailed = true;
      Log::Error(std::string("The content of a file can't be made: ") + error.what());
    }
  });
  return m_bytes ? &*m_bytes : nullptr;
}

bool IsInside(std::string_view path, std::string_view folder)
{
  // The slash must follow the folder's name: "a/b" is inside "a", but neither "ab/c" nor "a"
  // itself is.
  return path.size() > folder.size() && path.starts_with(folder) && path[folder.size()] == '/';
}

namespace {

bool HoldsAlready(const std::string& path, const std::string& bytes)
{
  struct stat state;
  std::string present;
  // The size is compared first, which spares reading files that can't be equal.
  return stat(path.c_str(), &state) == 0 && std::size_t(state.st_size) == bytes.size() &&
         Disk::Read(path, present) == 0 && present == bytes;
}

}  // namespace

FileWriter::~FileWriter()
{
  {
    const std::lock_guard lock(m_mutex);
    // What has failed gets one more try. The thread leaves its loop only once the queue is empty,
    // so closing cuts off nothing that is queued. The lock must be free again before the join, as
    // the thread needs it.
    EnqueueFailed();
    m_isClosed = true;
  }
  m_changed.notify_all();
  m_thread.join();
}

// Whether the request changes what this path holds.
static bool Concerns(const FileRequest& request, const std::string& path)
{
  // Deleting a file takes its ".old" copy along, so a question about the copy is answered by the
  // same request.
  const bool isCopy = request.kind == FileRequest::Kind::Delete && path == request.path + ".old";
  const bool isInside = request.kind == FileRequest::Kind::DeleteFolder && IsInside(path, request.path);
  return path == request.path || isCopy || isInside;
}

static bool IsSave(const FileRequest& request)
{
  return request.kind == FileRequest::Kind::Save;
}

// Takes out of older requests what newer ones make needless. The rest of a group then goes with the newer
// save: one file of a group never reaches the disk without the others.
static void Outdate(FileRequests& older, FileRequests& newer)
{
  // With a and b waiting in the older group and a new save of a, the old a goes and b joins the
  // new save. A newer deletion takes out just what it concerns and leaves the rest.
  const std::size_t outdated = std::erase_if(older, [&](const FileRequest& old) {
    return std::ranges::any_of(newer, [&](auto& request) { return Concerns(request, old.path); });
  });
  if (outdated > 0 && IsSave(newer.front()))
    std::ranges::move(std::exchange(older, {}), std::back_inserter(newer));
}

void FileWriter::Add(FileRequest request, Answer answer)
{
  const std::lock_guard lock(m_mutex);
  // Within the open group, too, a newer request replaces the earlier one for the same path.
  std::erase_if(m_together.requests, [&](auto& earlier) { return Concerns(request, earlier.path); });
  // Only saves are held back for the group; other kinds go into the queue at once.
  const bool waitsForOthers = m_togethers > 0 && IsSave(request);
  std::vector<Asker> askers;
  // The asker shares the content, to tell later whether it could be made. This must happen before
  // the request is moved away below.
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
  // Groups nest: just the outermost end sends the gathered saves off, as one entry of the queue.
  if (--m_togethers > 0 || m_together.requests.empty())
    return;
  Waiting together = std::exchange(m_together, {});
  Enqueue(std::move(together.requests), std::move(together.askers));
}

// The caller holds the lock. Failed requests are older than this one, so they are cleared of what
// it replaces before it is queued.
void FileWriter::Enqueue(FileRequests requests, std::vector<Asker> askers)
{
  for (FileRequests& failed : m_failed)
    Outdate(failed, requests);
  std::erase_if(m_failed, [](const FileRequests& failed) { return failed.empty(); });

  const std::uint64_t order = workers::CurrentOrder() ? workers::CurrentOrder() : workers::NextOrder();
  // Entries in work must not be touched, as the thread reads them without the lock; the last one
  // counts only if it lies behind them.
  Waiting* const last = m_requests.size() > m_inWork ? &m_requests.back() : nullptr;
  // A single save that still waits is replaced by a newer request for the same path, so ten quick
  // saves may cost one write. Setting aside is left out, as it needs the older save to have been
  // written.
  const bool isNewer = last && last->requests.size() == 1 && requests.size() == 1 &&
                       last->requests[0].path == requests[0].path && IsSave(last->requests[0]) &&
                       requests[0].kind != FileRequest::Kind::SetAside;
  if (isNewer) {
    // Nothing lies between the two, so nobody can miss the older one.
    if (last->requests[0].previous == Files::Previous::Keep)
      requests[0].previous = Files::Previous::Keep;
    last->requests = std::move(requests);
  } else {
    // Counted just for a new entry, since WorkOn ends the work once per entry. The askers of a
    // replaced save stay and are answered along with the newer ones.
    workers::BeginWork();
    m_requests.push_back({std::move(requests), {}, order});
    m_changed.notify_all();
  }
  std::ranges::move(askers, std::back_inserter(m_requests.back().askers));
}

FileRequests FileWriter::GetWaiting()
{
  const std::lock_guard lock(m_mutex);
  FileRequests all;
  const auto add = [&](const FileRequests& requests) {
    std::ranges::copy(requests, std::back_inserter(all));
  };
  // From the oldest to the newest: what has failed, then the queue, then the open group.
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
  // Searched from the newest to the oldest, so the answer is what the path will hold in the end.
  // Entries in work are still in the queue and are found as well. The result is a copy, as the
  // found request may go once the lock is released.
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
  // Entries leave the queue after their answers were given, so a call from within an answer would
  // wait forever. Failed saves and an open group aren't waited for.
  m_changed.wait(lock, [this] { return m_requests.empty(); });
}

void FileWriter::EnqueueFailed()
{
  // The list is emptied first, because Enqueue goes through m_failed itself.
  for (FileRequests& failed : std::exchange(m_failed, {}))
    Enqueue(std::move(failed), {});
}

void FileWriter::TryAgain()
{
  const std::lock_guard lock(m_mutex);
  EnqueueFailed();
  // Comes behind the repeated saves, so the reserve is looked after when they have had their
  // chance at the room.
  Enqueue({{FileRequest::Kind::Reserve, m_reserve}}, {});
}

static bool KeepsPrevious(const FileRequests& requests)
{
  return std::ranges::find(requests, Files::Previous::Keep, &FileRequest::previous) != requests.end();
}

bool FileWriter::HasFailed()
{
  const std::lock_guard lock(m_mutex);
  // Files that can be had again don't count; it takes a save that keeps its previous version, or a
  // refused first flush.
  return m_isFirstRefused || std::ranges::any_of(m_failed, KeepsPrevious);
}

void FileWriter::SetDiskFullHook(std::function<void()> makeRoom)
{
  // The hooks are set and copied under the lock but called without it, so that a hook may call the
  // writer in turn.
  const std::lock_guard lock(m_mutex);
  m_makeRoom = std::move(makeRoom);
}

void FileWriter::SetRefusedHook(std::function<void()> tell)
{
  const std::lock_guard lock(m_mutex);
  m_tellRefused = std::move(tell);
}

void FileWriter::SetFlushFirst(std::function<int()> flush)
{
  const std::lock_guard lock(m_mutex);
  m_flushFirst = std::move(flush);
}

void FileWriter::SetOtherWay(std::function<bool(const std::string&, const std::string&)> write)
{
  const std::lock_guard lock(m_mutex);
  m_writeOtherwise = std::move(write);
}

void FileWriter::SetFault(std::function<int(Files::Step, const std::string&)> fault)
{
  const std::lock_guard lock(m_mutex);
  m_fault = std::move(fault);
}

// A disk that gives room back at once takes milliseconds for each file, but it takes them for several at a
// time.
static void DoSideBySide(std::size_t count, const std::function<void(std::size_t)>& work)
{
  constexpr std::size_t mostThreads = 16;
  const std::size_t threads = std::min(mostThreads, count);
  // Each thread takes every so many-th item: with 20 items on 16 threads, the first does 0 and 16,
  // the fourth 3 and 19. The calling thread does a share itself, and a single item starts no other
  // thread.
  const auto workOn = [&](std::size_t first) {
    for (std::size_t i = first; i < count; i += threads)
      work(i);
  };
  // Declared after workOn, the threads are joined before it goes, so the function returns when
  // everything is done.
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
    // From here on Enqueue leaves the first m_inWork entries alone, and they can be worked on
    // without the lock.
    m_inWork = CountNext();
    std::vector<Waiting*> next;  // they stay in place while others are added
    std::transform(m_requests.begin(), m_requests.begin() + m_inWork, std::back_inserter(next),
                   [](Waiting& waiting) { return &waiting; });
    lock.unlock();
    DoSideBySide(next.size(), [&](std::size_t i) { CarryOut(*next[i]); });
    lock.lock();
    std::vector<Waiting> done;  // freed without the lock
    // The entries go and the count falls under the same lock, so nobody sees one without the
    // other.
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

// Deletions are carried out together as far as nothing else lies between them.
std::size_t FileWriter::CountNext() const
{
  if (m_fault)  // tests count its calls
    return 1;
  const auto other = std::ranges::find_if(m_requests, [](const Waiting& waiting) {
    return waiting.requests.front().kind != FileRequest::Kind::Delete;
  });
  // Two deletions before a save give 2. If the first entry is something else the distance is 0,
  // and it is carried out alone.
  return std::max<std::size_t>(1, other - m_requests.begin());
}

void FileWriter::CarryOut(Waiting& waiting)
{
  workers::Work(waiting.order, [&] {
    const bool isHeld = CarryOut(waiting.requests);
    if (!isHeld)
      KeepForLater(waiting.requests);
    // No lock is needed for the askers, as Enqueue adds none to an entry in work. A replaced save
    // is asked about its own content, which may have failed although the newer one was written.
    for (const Asker& asker : std::exchange(waiting.askers, {}))
      asker.answer(isHeld && !asker.content->HasFailed());
  });
}

// What can be had again: its group does without.
static bool CanBeMade(FileRequests& requests)
{
  // In a group, files with Previous::Drop that can't be made are left out, and the others must be
  // there. A lone request stays, so that its failure shows.
  if (requests.size() > 1)
    std::erase_if(requests, [](const FileRequest& request) {
      return request.previous == Files::Previous::Drop && !request.content->Get();
    });
  return std::ranges::all_of(requests, [](auto& request) { return request.content->Get() != nullptr; });
}

// The player's work is never given up, unless there is something newer.
void FileWriter::KeepForLater(FileRequests requests)
{
  const bool canBeHadAgain = std::ranges::all_of(
      requests, [](const FileRequest& request) { return request.previous == Files::Previous::Drop; });
  // The content is asked for again because Save worked on a copy of the requests; it is made only
  // once, so this costs little.
  if (!IsSave(requests.front()) || canBeHadAgain || !CanBeMade(requests))
    return;
  // Marks them as told, so that another failure is neither logged nor reported again.
  for (FileRequest& request : requests)
    request.wasRefused = true;
  const std::lock_guard lock(m_mutex);
  // Entry 0 is this save itself, as saves are worked on one at a time. Newer entries take out what
  // they replace, and a newer save takes the rest of the group along.
  for (std::size_t i = 1; i < m_requests.size(); ++i)
    Outdate(requests, m_requests[i].requests);
  if (!requests.empty())
    m_failed.push_back(std::move(requests));
}

// Whether the files hold now what was asked for.
bool FileWriter::CarryOut(const FileRequests& requests)
{
  // Groups consist of saves; the other kinds come alone, so the first request is the whole of it.
  const std::string& path = requests.front().path;
  int error = 0;
  switch (requests.front().kind) {
    case FileRequest::Kind::Save:
      return Save(requests);
    case FileRequest::Kind::Delete:
      error = Delete(path);
      break;
    case FileRequest::Kind::DeleteFolder:
      error = DeleteFolder(path);
      break;
    case FileRequest::Kind::SetAside:
      error = Disk::SetAside(path);
      break;
    case FileRequest::Kind::Reserve:
      TendReserve();
      break;
  }
  if (error)
    Log::Error("'" + path + "' can't be moved away: " + std::strerror(error));
  return false;
}

// After a power cut, too, there is none rather than an older one.
static void RemoveOutdated(const FileRequests& requests)
{
  for (const FileRequest& request : requests) {
    // The folder is flushed as well, or the removed name could be back after a power cut.
    if (request.previous == Files::Previous::Outdated && unlink(request.path.c_str()) == 0)
      Disk::FlushFolder(Disk::FolderOf(request.path));
  }
}

static bool AreNew(const FileRequests& requests)
{
  return !std::ranges::all_of(requests, &FileRequest::wasRefused);
}

bool FileWriter::Save(FileRequests requests)
{
  RemoveOutdated(requests);
  if (!CanBeMade(requests))
    return false;
  // Files that already hold their bytes aren't written again. A path that still waits in the list
  // is no such case, since the listed version would yet be put over it.
  std::erase_if(requests, [this](auto& request) {
    return !m_listed.Waits(request.path) && HoldsAlready(request.path, *request.content->Get());
  });
  if (requests.empty())
    return true;
  int error = Write(requests);
  // A used up quota counts as a full disk. One more attempt follows if something may have been
  // freed.
  const bool isFull = error == ENOSPC || error == EDQUOT;
  if (isFull && MakeRoom(requests))
    error = Write(requests);
  // The other way writes one file, so what belongs together can't take it.
  const bool isAlone = requests.size() == 1 && !m_listed.Waits(requests.front().path);
  if (error && !isFull && isAlone && WriteOtherwise(requests.front()))
    return true;
  if (!error)
    return true;
  if (!AreNew(requests))
    return false;
  Log::Error("'" + requests.front().path + "' can't be written: " + std::strerror(error));
  std::unique_lock lock(m_mutex);
  // The hook is for work that keeps its previous version, and not for a full disk.
  const auto tell = isFull || !KeepsPrevious(requests) ? nullptr : m_tellRefused;
  lock.unlock();
  if (tell)
    tell();
  return false;
}

bool FileWriter::WriteOtherwise(const FileRequest& request)
{
  std::unique_lock lock(m_mutex);
  const auto write = m_writeOtherwise;
  lock.unlock();
  return write && write(request.path, *request.content->Get());
}

// Whether there can be more room now.
bool FileWriter::MakeRoom(const FileRequests& requests)
{
  // The reserve is given up just for saves that keep their previous version. The hook is called
  // for new requests alone, so repeated attempts don't call it again and again.
  const bool hadReserve = KeepsPrevious(requests) && unlink(m_reserve.c_str()) == 0;
  std::unique_lock lock(m_mutex);
  const auto makeRoom = AreNew(requests) ? m_makeRoom : nullptr;
  lock.unlock();
  if (makeRoom)
    makeRoom();
  return hadReserve || makeRoom;
}

int FileWriter::FlushFirst()
{
  std::unique_lock lock(m_mutex);
  const auto flush = m_flushFirst;
  lock.unlock();
  const int error = flush ? flush() : 0;
  m_isFirstRefused = error != 0;
  return error;
}

// What must be on the disk first is refused like other work, and is tried again with it.
void FileWriter::TendReserve()
{
  // If the flush is refused, the room of the reserve is freed for a second attempt, and no new
  // reserve is made this time.
  if (FlushFirst()) {
    if (unlink(m_reserve.c_str()) == 0)
      FlushFirst();
    return;
  }
  // 8 MiB, made only where 64 MiB are free. posix_fallocate claims the blocks for real, where a
  // file that was just made longer could be empty of them; a partly made one is removed.
  constexpr std::uintmax_t size = 8 << 20;
  std::error_code error;
  if (fs::exists(m_reserve, error) ||
      fs::space(fs::path(m_reserve).parent_path(), error).available < 8 * size)
    return;
  const Disk::OpenFile file(m_reserve, O_WRONLY | O_CREAT);
  if (file < 0 || posix_fallocate(file, 0, size) != 0)
    unlink(m_reserve.c_str());
}

static int FlushFolders(const FileRequests& requests)
{
  // A set, so that a folder with several of the files is flushed once.
  std::set<std::string> folders;
  for (const FileRequest& request : requests)
    folders.insert(Disk::FolderOf(request.path));
  int error = 0;
  for (const std::string& folder : folders)
    error = error ? error : Disk::FlushFolder(folder);
  return error;
}

int FileWriter::Write(const FileRequests& requests)
{
  // Everything is written beside the targets first, so an error up to here leaves the present
  // files as they were.
  int error = KeepsPrevious(requests) ? FlushFirst() : 0;
  std::vector<std::string> written;
  for (std::size_t i = 0; i < requests.size() && !error; ++i) {
    written.push_back(m_listed.NextBeside(requests[i].path));
    error = WriteBeside(requests[i].path, written.back(), *requests[i].content->Get());
  }
  // A group, or a file with a listed version still waiting, goes through the list: once that is on
  // the disk, the whole group counts as written.
  if (!error && (requests.size() > 1 || m_listed.Waits(requests.front().path))) {
    error = WriteList(requests);
    if (!error) {  // from here on they get into their places, if need be by the next run
      // Nothing is put into place before the list is surely on the disk. An error from here on
      // returns at once and skips the removal below, because the list now needs the files that
      // were written beside.
      const int unsafe = Disk::FlushFolder(Disk::FolderOf(m_listed.GetPath()));
      return unsafe ? unsafe : PutInPlace(requests);
    }
  } else if (!error) {
    error = PutInPlace(requests);
  }
  for (std::size_t i = 0; i < written.size() && error; ++i)
    unlink(written[i].c_str());
  return error;
}

int FileWriter::WriteBeside(const std::string& path, const std::string& beside, const std::string& bytes)
{
  if (const int error = Disk::MakeFolder(Disk::FolderOf(path), Disk::FolderOf(m_listed.GetPath()) + "/"))
    return error;
  const Disk::OpenFile file(beside, O_WRONLY | O_CREAT | O_TRUNC);
  if (file < 0)
    return errno;
  if (const int fault = Fault(Files::Step::Write, path))
    return fault;
  if (const int error = file.Write(bytes))
    return error;
  // The bytes must be on the disk before the rename, or a power cut could leave the new name with
  // an incomplete file.
  if (const int fault = Fault(Files::Step::Flush, path))
    return fault;
  return file.Flush();
}

int FileWriter::PutInPlace(const FileRequests& requests)
{
  // Asked beforehand, as noting files as being in place may change the answer.
  const bool areListed = m_listed.Waits(requests.front().path);
  int error = 0;
  for (const FileRequest& request : requests) {
    const int ofThis = PutInPlace(request.path, request.previous);
    if (!ofThis)
      m_listed.NoteInPlace(request.path);
    // An error doesn't stop the others from getting into their places; the first one is returned.
    error = error ? error : ofThis;
  }
  return error ? error : areListed ? m_listed.Finish() : FlushFolders(requests);
}

int FileWriter::PutInPlace(const std::string& path, Files::Previous previous)
{
  if (const int fault = Fault(Files::Step::Replace, path))
    return fault;
  const std::string next = m_listed.Beside(path), old = path + ".old";
  std::error_code unknown;
  fs::file_type present = fs::status(path, unknown).type();
  // Taken even if the file is missing, so that a mark holds for one replacement.
  const bool isProtected = TakeProtected(path);
  // A folder or another special file, or one marked as unreadable, is moved aside rather than
  // overwritten.
  if (present != fs::file_type::not_found && (present != fs::file_type::regular || isProtected)) {
    if (const int error = Disk::SetAside(path))
      return error;
    present = fs::file_type::not_found;
  }
  // The copy would be overwritten by the rename below, so a marked one is moved aside as well.
  if (previous == Files::Previous::Keep && TakeProtected(old))
    Disk::SetAside(old);
  if (previous == Files::Previous::Keep && present != fs::file_type::not_found) {
    // The exchange is a single step, so the path holds a whole file at each moment. Afterwards the
    // previous version has the name of the new one and becomes ".old"; if that fails, the save has
    // still succeeded.
    if (renameat2(AT_FDCWD, next.c_str(), AT_FDCWD, path.c_str(), RENAME_EXCHANGE) == 0) {
      if (!Fault(Files::Step::KeepPrevious, path))
        rename(next.c_str(), old.c_str());
      return 0;
    }
    // Some file systems can't exchange two files. For a moment there is only the previous one.
    rename(path.c_str(), old.c_str());
  }
  return rename(next.c_str(), path.c_str()) == 0 ? 0 : errno;
}

void FileWriter::Protect(const std::string& path, bool isUnreadable)
{
  const std::lock_guard lock(m_mutex);
  if (isUnreadable)
    m_protected.insert(path);
  else
    m_protected.erase(path);
}

bool FileWriter::TakeProtected(const std::string& path)
{
  const std::lock_guard lock(m_mutex);
  return m_protected.erase(path) > 0;
}

int FileWriter::WriteList(const FileRequests& requests)
{
  std::vector<ListedFile> files;
  for (const FileRequest& request : requests) {
    const std::string beside = m_listed.NextBeside(request.path);
    // Just the ending is noted, without the path: "a/s.tmp" beside "a/s" leaves ".tmp". The
    // checksum is that of the new content.
    files.push_back({request.path, request.previous, Md5::Hex(*request.content->Get()),
                     beside.substr(request.path.size())});
  }
  files = m_listed.With(std::move(files));
  const std::string &list = m_listed.GetPath(), next = list + ".tmp";
  // The names of the written files must be on the disk before a list that refers to them.
  int error = FlushFolders(requests);
  if (!error)
    error = WriteBeside(list, next, m_listed.ToText(files));
  if (!error)
    error = Fault(Files::Step::Replace, list);
  if (!error && rename(next.c_str(), list.c_str()) != 0)
    error = errno;
  if (error)
    return error;
  // Taken over after the rename, so that memory doesn't claim a list that the disk lacks.
  m_listed.Take(std::move(files));
  return 0;
}

void FileWriter::Finish()
{
  // Uses m_listed without the lock, as the writing thread does, so it has to be through before
  // requests are added.
  if (const int error = m_listed.Read())
    return Log::Error("What the last run has written can't be read: " + std::string(std::strerror(error)));
  FileRequests left;
  // Needs no content, as the bytes already lie beside their targets and just need to be renamed.
  for (const ListedFile& file : m_listed.Get())
    left.push_back({FileRequest::Kind::Save, file.path, nullptr, file.previous});
  const int error = left.empty() ? m_listed.Finish() : PutInPlace(left);
  if (!error)
    return;
  Log::Error("'" + left.front().path + "' can't be put into its place: " + std::strerror(error));
  // What is in place by now, or can't be read, is dropped. The rest is loaded and kept as failed,
  // so that FindWaiting gives its content and TryAgain writes it.
  std::erase_if(left, [this](FileRequest& request) {
    std::string bytes;
    if (!m_listed.Waits(request.path) || Disk::Read(m_listed.Beside(request.path), bytes) != 0)
      return true;
    request.content = std::make_shared<FileContent>(std::move(bytes));
    return false;
  });
  const std::lock_guard lock(m_mutex);
  if (!left.empty())
    m_failed.push_back(std::move(left));  // readers see them as they should be
}

// The copies go first, so that what was deleted never comes back from one.
int FileWriter::Delete(const std::string& path)
{
  // An error ends the loop before the file itself, which has the last, empty ending, so the
  // deletion can be repeated. A name that doesn't exist counts as deleted.
  for (const char* const ending : {".old", ".tmp", ".2.tmp", ""}) {
    if (const int fault = Fault(Files::Step::Delete, path + ending))
      return fault;
    if (*ending == 0)
      Disk::DeleteSetAside(path);
    if (unlink((path + ending).c_str()) != 0 && errno != ENOENT)
      return errno;
  }
  return 0;
}

int FileWriter::DeleteFolder(const std::string& path)
{
  if (const int fault = Fault(Files::Step::Delete, path))
    return fault;
  std::error_code error;
  // A folder that doesn't exist is no error here.
  fs::remove_all(path, error);
  return error.value();
}

int FileWriter::Fault(Files::Step step, const std::string& path)
{
  // Copied under the lock and called without it, from several threads if need be; without a hook
  // there is no fault.
  std::unique_lock lock(m_mutex);
  const auto fault = m_fault;
  lock.unlock();
  return fault ? fault(step, path) : 0;
}

}  // namespace engine
