#include "engine/files/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <cstring>
#include <filesystem>
#include <mutex>
#include <set>

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/PostToMain.h"
#include "engine/files/ByteSource.h"
#include "engine/files/Disk.h"
#include "engine/files/FileWriter.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

// The data folder of this run. If none was chosen, creates a temporary folder and deletes it at the end of
// the run.
class Folder {
public:
  Folder() : m_path(Application::GetOptions().dataFolder), m_isOwn(m_path.empty())
  {
    std::error_code error;
    if (m_isOwn) {
      m_path = GetTemporary() + "/run-XXXXXX";
      if (!mkdtemp(m_path.data()))
        Log::Error("No temporary data folder can be created in " + GetTemporary());
    } else if (const bool isNew = !fs::exists(m_path, error); Disk::MakeFolder(m_path) == 0 && isNew) {
      // Makes the folder accessible for the user only, as paintings are private.
      fs::permissions(m_path, fs::perms::owner_all, error);
    }
    m_path = fs::absolute(m_path).lexically_normal().string();
    if (!m_path.ends_with('/'))
      m_path += '/';
  }
  ~Folder()
  {
    std::error_code error;
    if (m_isOwn)
      fs::remove_all(m_path, error);
  }
  const std::string& GetPath() const { return m_path; }
  // Returns whether no other program uses the folder. The system releases the lock when the process ends for
  // any reason. Also returns true on file systems without locks, such as some network drives, and false if
  // the lock file can't be opened.
  bool Lock()
  {
    if (!m_lock)
      m_lock.emplace(m_path + "lock");
    return *m_lock >= 0 && (flock(*m_lock, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK);
  }

private:
  static std::string GetTemporary()
  {
    const char* const chosen = std::getenv("TMPDIR");
    return chosen && *chosen ? chosen : "/tmp";
  }

  std::string m_path;
  bool m_isOwn;
  std::optional<Disk::LockFile> m_lock;
};

// The data folder of this run, and the writer for its files.
struct State {
  Folder folder;
  FileHooks hooks = std::make_shared<const Files::Hooks>();
  FileWriter writer{folder.GetPath(), hooks};
  // True if another program may be using the folder. At the start this is assumed if there are unfinished
  // files.
  bool isTaken = writer.HasUnfinished();

  State()
  {
    if (isTaken)
      Lock();
  }
  // Locks the data folder. If another program has used it until now, moves the files into place that it may
  // have left unfinished.
  bool Lock()
  {
    const bool wasTaken = std::exchange(isTaken, !folder.Lock());
    if (wasTaken && !isTaken && writer.HasUnfinished())
      writer.Finish();
    return !isTaken;
  }
};
PerRun<State> state;

std::string FullPath(const std::string& path)
{
  std::string full =
      fs::path(path.starts_with('/') ? path : state->folder.GetPath() + path).lexically_normal();
  if (full.size() > 1 && full.ends_with('/'))
    full.pop_back();
  return full;
}

using RequestKind = FileRequest::Kind;

}  // namespace

const std::string& Files::DataFolder()
{
  return state->folder.GetPath();
}

bool Files::LockDataFolder()
{
  return state->Lock();
}

static Files::Found ToFound(int error)
{
  using enum Files::Found;
  return !error ? There : Disk::IsMissing(error) ? Missing : Unreadable;
}

std::string Files::Read(const std::string& path)
{
  std::string bytes;
  Read(path, bytes);
  return bytes;
}

Files::Found Files::Read(const std::string& path, std::string& bytes)
{
  const std::string full = FullPath(path);
  const auto waiting = state->writer.FindWaiting(full);
  if (waiting && waiting->kind != RequestKind::Save)
    return Found::Missing;
  if (const std::string* const made = waiting ? waiting->content->Get() : nullptr) {
    bytes = *made;
    return Found::There;
  }
  const int error = Disk::Read(full, bytes);
  const Found found = ToFound(error);
  if (found == Found::Unreadable)
    Log::Error("'" + path + "' can't be read: " + std::strerror(error));
  state->writer.Protect(full, found == Found::Unreadable);
  return found;
}

Files::Found Files::LookInto(const std::string& folder)
{
  std::error_code error;
  const fs::directory_iterator names(FullPath(folder), error);
  return ToFound(error.value());
}

bool Files::CanWriteInto(const std::string& folder)
{
  return faccessat(AT_FDCWD, FullPath(folder).c_str(), W_OK | X_OK, AT_EACCESS) == 0 || errno == ENOENT;
}

bool Files::Exists(const std::string& path)
{
  const std::string full = FullPath(path);
  const auto waiting = state->writer.FindWaiting(full);
  // The error is ignored: if the state of a file can't be read, the file may well exist.
  std::error_code unknown;
  return waiting ? waiting->kind == RequestKind::Save
                 : fs::status(full, unknown).type() != fs::file_type::not_found;
}

std::int64_t Files::GetSize(const std::string& path)
{
  const std::string full = FullPath(path);
  if (state->writer.FindWaiting(full)) {
    std::string bytes;
    return Read(path, bytes) == Found::There ? std::int64_t(bytes.size()) : -1;
  }
  std::error_code error;
  const auto size = fs::file_size(full, error);
  return error ? -1 : std::int64_t(size);
}

ByteSource Files::Open(const std::string& path)
{
  const std::string full = FullPath(path);
  if (state->writer.FindWaiting(full)) {
    std::string bytes;
    return Read(path, bytes) == Found::There ? ByteSource::InMemory(std::move(bytes)) : ByteSource{};
  }
  return Disk::OpenParts(full);
}

ByteSource Files::OpenEachTime(const std::string& path)
{
  const ByteSource first = Open(path);
  if (!first.read)
    return {};
  return {first.size, [path](std::size_t place, std::size_t size, std::string& buffer) -> std::string_view {
            const ByteSource file = Open(path);
            if (!file.read)
              return {};
            const std::string_view part = file.read(place, size, buffer);
            if (part.data() != buffer.data())
              // Copies bytes that are in memory, since they are freed with "file".
              buffer = std::string(part);
            return std::string_view(buffer).substr(0, part.size());
          }};
}

// Gets the waiting requests before it reads the folder. Otherwise a file that is written in between would be
// missing.
static std::vector<std::string> ListNames(const std::string& folder, bool folders)
{
  const std::string full = FullPath(folder);
  const auto requests = state->writer.GetWaiting();
  std::set<std::string> names;
  std::error_code error;
  for (const auto& entry : fs::directory_iterator(full, error)) {
    if (entry.is_directory(error) == folders)
      names.insert(entry.path().filename());
  }
  for (const FileRequest& request : requests) {
    if (request.kind == RequestKind::DeleteFolder && (request.path == full || IsInside(full, request.path)))
      names.clear();
    if (!IsInside(request.path, full))
      continue;
    const std::string below = request.path.substr(full.size() + 1);
    const std::size_t slash = below.find('/');
    if (request.kind != RequestKind::Save)
      names.erase(below);
    else if (folders == (slash != below.npos))
      names.insert(below.substr(0, slash));
  }
  return {names.begin(), names.end()};
}

std::vector<std::string> Files::List(const std::string& folder, std::string_view ending)
{
  auto names = ListNames(folder, false);
  std::erase_if(names, [&](const std::string& name) {
    const bool isHelper = name.ends_with(".tmp") || name.ends_with(".old") || name.ends_with(".bad");
    return isHelper || !name.ends_with(ending);
  });
  return names;
}

std::vector<std::string> Files::ListFolders(const std::string& folder)
{
  return ListNames(folder, true);
}

void Files::Save(const std::string& path, std::string bytes, Previous previous)
{
  state->writer.Add(
      {RequestKind::Save, FullPath(path), std::make_shared<FileContent>(std::move(bytes)), previous});
}

void Files::Save(const std::string& path, std::function<std::string()> make, Previous previous)
{
  state->writer.Add(
      {RequestKind::Save, FullPath(path), std::make_shared<FileContent>(std::move(make)), previous});
}

void Files::Save(Ref<const Tracked> owner, const std::string& path, std::function<std::string()> make,
                 Previous previous, std::function<void(bool)> done)
{
  state->writer.Add(
      {RequestKind::Save, FullPath(path), std::make_shared<FileContent>(std::move(make)), previous},
      [owner = std::move(owner), done = std::move(done)](bool isHeld) mutable {
        PostToMain(std::move(owner), [done = std::move(done), isHeld] { done(isHeld); });
      });
}

Files::Together::Together()
{
  state->writer.BeginTogether();
}

Files::Together::~Together()
{
  state->writer.EndTogether();
}

// If the newest file can't be read at the moment, the older copy isn't used instead: the next save would make
// it the newest one.
Files::Found Files::TryLoad(const std::string& path, const Use& use)
{
  std::string bytes, previous;
  const Found newest = Read(path, bytes);
  if (newest == Found::Unreadable || (newest == Found::There && use(bytes)))
    return newest;
  const Found older = Read(path + ".old", previous);
  if (older == Found::Unreadable)
    return older;
  if (newest == Found::There) {
    Log::Error("'" + path + "' is damaged, and gets the ending .bad");
    state->writer.Add({RequestKind::SetAside, FullPath(path)});
  }
  return older == Found::There && use(previous) ? Found::There : Found::Missing;
}

bool Files::Load(const std::string& path, const Use& use)
{
  const Found found = TryLoad(path, use);
  if (found == Found::Unreadable)
    TellUnreadable(path);
  return found == Found::There;
}

void Files::TellUnreadable(const std::string& path)
{
  const auto hooks = state->hooks.load();
  if (hooks->endUnreadable)
    hooks->endUnreadable(FullPath(path));
}

void Files::Delete(const std::string& path, Previous previous)
{
  state->writer.Add({RequestKind::Delete, FullPath(path), nullptr, previous});
}

void Files::DeleteFolder(const std::string& path)
{
  const std::string full = FullPath(path);
  if (IsInside(DataFolder(), full))
    // The path is the data folder or a folder above, probably because a name in the path was empty by
    // mistake.
    return Log::Error("'" + path + "' is not deleted, as it contains the whole data folder");
  state->writer.Add({RequestKind::DeleteFolder, full});
}

bool Files::IsIdle()
{
  return state->writer.IsIdle();
}

void Files::WaitForAll()
{
  state->writer.WaitForAll();
}

void Files::TryAgain()
{
  state->writer.TryAgain();
}

bool Files::HasRefusedWork()
{
  return state->writer.HasFailed();
}

int Files::CountRefused()
{
  return state->writer.CountFailed();
}

void Files::ChangeHooks(const std::function<void(Hooks&)>& change)
{
  static std::mutex alone;
  const std::lock_guard lock(alone);
  const auto hooks = std::make_shared<Hooks>(*state->hooks.load());
  change(*hooks);
  state->hooks = hooks;
}

void Files::SetFault(std::function<int(Step, const std::string&)> fault)
{
  ChangeHooks([&](Hooks& hooks) { hooks.fault = std::move(fault); });
}

std::string Files::SafeName(std::string_view name)
{
  const bool isPath = name.find_first_of("/\\:") != name.npos || name == "." || name == "..";
  const bool hasControl = std::ranges::any_of(name, [](unsigned char c) { return c < ' ' || c == 127; });
  // Leaves room for endings such as ".old", as file systems allow 255 bytes.
  const bool isTooLong = name.size() > 200;
  return isPath || hasControl || isTooLong ? "" : std::string(name);
}

}  // namespace engine
