#include "engine/FileWriter.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <filesystem>

#include "engine/Log.h"
#include "engine/Workers.h"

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
      Log::Error(std::string("The content of a file can't be made: ") + error.what());
    }
  });
  return m_bytes ? &*m_bytes : nullptr;
}

OpenFile::OpenFile(const std::string& path, int flags) : m_file(open(path.c_str(), flags | O_CLOEXEC, 0644))
{
}

OpenFile::~OpenFile()
{
  if (m_file >= 0)
    close(m_file);
}

bool IsInside(std::string_view path, std::string_view folder)
{
  return path.size() > folder.size() && path.starts_with(folder) && path[folder.size()] == '/';
}

namespace {

// As the system's own, but goes on until all is done. Returns the bytes that were moved.
template <class Bytes>
std::size_t MoveAll(ssize_t (*move)(int, Bytes*, std::size_t), int file, Bytes* bytes, std::size_t size)
{
  std::size_t done = 0;
  while (done < size) {
    auto* const next =
        static_cast<std::conditional_t<std::is_const_v<Bytes>, const char, char>*>(bytes) + done;
    const ssize_t moved = move(file, next, size - done);
    if (moved == 0 || (moved < 0 && errno != EINTR))
      break;
    done += std::max<ssize_t>(moved, 0);
  }
  return done;
}

bool HoldsAlready(const std::string& path, const std::string& bytes)
{
  struct stat state;
  std::string present;
  return stat(path.c_str(), &state) == 0 && std::size_t(state.st_size) == bytes.size() &&
         ReadWholeFile(path, present) && present == bytes;
}

int Rename(const std::string& from, const std::string& to)
{
  return rename(from.c_str(), to.c_str()) == 0 ? 0 : errno;
}

}  // namespace

bool ReadWholeFile(const std::string& path, std::string& bytes)
{
  const OpenFile file(path, O_RDONLY);
  struct stat state;
  if (file < 0 || fstat(file, &state) != 0 || !S_ISREG(state.st_mode))
    return false;
  bytes.resize(state.st_size);
  bytes.resize(MoveAll<void>(read, file, bytes.data(), bytes.size()));
  return true;
}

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

// Whether the request changes what this path holds.
static bool Concerns(const FileRequest& request, const std::string& path)
{
  const bool isCopy = request.kind == FileRequest::Kind::Delete && path == request.path + ".old";
  const bool isInside = request.kind == FileRequest::Kind::DeleteFolder && IsInside(path, request.path);
  return path == request.path || isCopy || isInside;
}

void FileWriter::Add(FileRequest request, Answer answer)
{
  const std::lock_guard lock(m_mutex);
  std::erase_if(m_failed, [&](const FileRequest& failed) { return Concerns(request, failed.path); });
  Enqueue(std::move(request), std::move(answer));
}

void FileWriter::Enqueue(FileRequest request, Answer answer)
{
  const std::uint64_t order = workers::CurrentOrder() ? workers::CurrentOrder() : workers::NextOrder();
  Waiting* const last = m_requests.size() > std::size_t(m_isWorking) ? &m_requests.back() : nullptr;
  const bool isNewer = last && last->request.path == request.path &&
                       last->request.kind == FileRequest::Kind::Save &&
                       request.kind != FileRequest::Kind::SetAside;
  if (isNewer) {
    // Nothing lies between the two, so nobody can miss the older one.
    if (last->request.previous == Files::Previous::Keep)
      request.previous = Files::Previous::Keep;
    last->request = std::move(request);
  } else {
    workers::BeginWork();
    m_requests.push_back({std::move(request), {}, order});
    m_changed.notify_all();
  }
  if (answer)
    m_requests.back().answers.push_back(std::move(answer));
}

std::vector<FileRequest> FileWriter::GetWaiting()
{
  const std::lock_guard lock(m_mutex);
  std::vector<FileRequest> requests = m_failed;
  for (const Waiting& waiting : m_requests)
    requests.push_back(waiting.request);
  return requests;
}

std::optional<FileRequest> FileWriter::FindWaiting(const std::string& path)
{
  const std::lock_guard lock(m_mutex);
  for (std::size_t i = m_requests.size(); i-- > 0;) {
    const FileRequest& request = m_requests[i].request;
    if (Concerns(request, path))
      return request;
  }
  const auto failed = std::ranges::find(m_failed, path, &FileRequest::path);
  return failed == m_failed.end() ? std::nullopt : std::optional(*failed);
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

void FileWriter::EnqueueFailed()
{
  for (FileRequest& failed : std::exchange(m_failed, {}))
    Enqueue(std::move(failed), {});
}

void FileWriter::TryAgain()
{
  const std::lock_guard lock(m_mutex);
  EnqueueFailed();
  Enqueue({FileRequest::Kind::Reserve, m_reserve}, {});
}

void FileWriter::SetDiskFullHook(std::function<void()> makeRoom)
{
  const std::lock_guard lock(m_mutex);
  m_makeRoom = std::move(makeRoom);
}

void FileWriter::SetFault(std::function<int(Files::Step, const std::string&)> fault)
{
  const std::lock_guard lock(m_mutex);
  m_fault = std::move(fault);
}

void FileWriter::WorkOn()
{
  for (;;) {
    std::unique_lock lock(m_mutex);
    m_changed.wait(lock, [this] { return m_isClosed || !m_requests.empty(); });
    if (m_requests.empty())
      return;
    m_isWorking = true;
    Waiting& first = m_requests.front();  // stays in place while others are added
    lock.unlock();
    workers::Work(first.order, [&] {
      const bool isHeld = CarryOut(first.request);
      if (!isHeld)
        KeepForLater(first.request);
      for (const Answer& answer : std::exchange(first.answers, {}))
        answer(isHeld);
    });
    lock.lock();
    const Waiting done = std::move(first);  // freed without the lock
    m_requests.pop_front();
    m_isWorking = false;
    lock.unlock();
    m_changed.notify_all();
    workers::EndWork();
  }
}

// The player's work is never given up, unless there is something newer.
void FileWriter::KeepForLater(const FileRequest& request)
{
  if (request.kind != FileRequest::Kind::Save || request.previous == Files::Previous::Drop ||
      !request.content->Get())
    return;
  const std::lock_guard lock(m_mutex);
  const bool isOutdated = std::any_of(m_requests.begin() + 1, m_requests.end(), [&](const Waiting& waiting) {
    return Concerns(waiting.request, request.path);
  });
  if (!isOutdated)
    m_failed.push_back(request);
}

// Whether the file holds now what was asked for.
bool FileWriter::CarryOut(const FileRequest& request)
{
  const std::string& path = request.path;
  int error = 0;
  switch (request.kind) {
    case FileRequest::Kind::Save:
      return Save(request);
    case FileRequest::Kind::Delete:
      error = Delete(path);
      break;
    case FileRequest::Kind::DeleteFolder:
      error = DeleteFolder(path);
      break;
    case FileRequest::Kind::SetAside:
      error = Rename(path, path + ".bad");
      break;
    case FileRequest::Kind::Reserve:
      RenewReserve();
      break;
  }
  if (error)
    Log::Error("'" + path + "' can't be moved away: " + std::strerror(error));
  return false;
}

bool FileWriter::Save(const FileRequest& request)
{
  const std::string* const bytes = request.content->Get();
  if (!bytes)
    return false;
  if (HoldsAlready(request.path, *bytes))
    return true;
  int error = Write(request.path, *bytes, request.previous);
  if ((error == ENOSPC || error == EDQUOT) && MakeRoom(request.previous == Files::Previous::Keep))
    error = Write(request.path, *bytes, request.previous);
  if (error)
    Log::Error("'" + request.path + "' can't be written: " + std::strerror(error));
  return !error;
}

// Whether there can be more room now.
bool FileWriter::MakeRoom(bool forSave)
{
  const bool hadReserve = forSave && unlink(m_reserve.c_str()) == 0;
  std::unique_lock lock(m_mutex);
  const auto makeRoom = m_makeRoom;
  lock.unlock();
  if (makeRoom)
    makeRoom();
  return hadReserve || makeRoom;
}

void FileWriter::RenewReserve()
{
  constexpr std::uintmax_t size = 8 << 20;
  std::error_code error;
  if (fs::exists(m_reserve, error) ||
      fs::space(fs::path(m_reserve).parent_path(), error).available < 8 * size)
    return;
  const OpenFile file(m_reserve, O_WRONLY | O_CREAT);
  if (file < 0 || posix_fallocate(file, 0, size) != 0)
    unlink(m_reserve.c_str());
}

int FileWriter::Write(const std::string& path, const std::string& bytes, Files::Previous previous)
{
  const std::string next = path + ".tmp";
  int error = WriteBeside(path, next, bytes);
  if (!error)
    error = Replace(path, next, previous);
  if (error)
    unlink(next.c_str());
  return error;
}

int FileWriter::WriteBeside(const std::string& path, const std::string& next, const std::string& bytes)
{
  std::error_code error;
  fs::create_directories(fs::path(path).parent_path(), error);
  const OpenFile file(next, O_WRONLY | O_CREAT | O_TRUNC);
  if (file < 0)
    return errno;
  if (const int fault = Fault(Files::Step::Write, path))
    return fault;
  if (MoveAll<const void>(write, file, bytes.data(), bytes.size()) < bytes.size())
    return errno;
  if (const int fault = Fault(Files::Step::Flush, path))
    return fault;
  return fdatasync(file) == 0 ? 0 : errno;
}

int FileWriter::Replace(const std::string& path, const std::string& next, Files::Previous previous)
{
  if (const int fault = Fault(Files::Step::Replace, path))
    return fault;
  if (previous == Files::Previous::Drop || !fs::exists(path))
    return Rename(next, path);
  const std::string old = path + ".old";
  if (renameat2(AT_FDCWD, next.c_str(), AT_FDCWD, path.c_str(), RENAME_EXCHANGE) == 0) {
    if (!Fault(Files::Step::KeepPrevious, path))
      Rename(next, old);
    return 0;
  }
  // Some file systems can't exchange two files. For a moment there is only the previous one.
  const int error = Rename(path, old);
  return error ? error : Rename(next, path);
}

// The copies go first, so that what was deleted never comes back from one.
int FileWriter::Delete(const std::string& path)
{
  for (const char* const ending : {".old", ".bad", ".tmp", ""}) {
    if (const int fault = Fault(Files::Step::Delete, path + ending))
      return fault;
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
  fs::remove_all(path, error);
  return error.value();
}

int FileWriter::Fault(Files::Step step, const std::string& path)
{
  std::unique_lock lock(m_mutex);
  const auto fault = m_fault;
  lock.unlock();
  return fault ? fault(step, path) : 0;
}

}  // namespace engine
