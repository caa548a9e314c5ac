/*
 * Replaces the system's file functions in this program, so that successful changes below one
 * folder become a list of steps, and replays these steps in memory to write what a power cut could
 * leave. RecordedDisk loads the folder before it starts the recording, and the replaced functions
 * then append to one shared Recording under its mutex. Restore replays the first steps on a copy
 * of the loaded tree, which then chooses between flushed and present data. PowerCuts plays once on
 * such a folder and afterwards starts an application on each restored one.
 */
#include "tests/engine/PowerCuts.h"

#include <dlfcn.h>
#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cstdarg>
#include <filesystem>
#include <fstream>
#include <map>
#include <mutex>
#include <random>

namespace engine {

namespace fs = std::filesystem;
using DiskStep = RecordedDisk::Step;
using Kind = DiskStep::Kind;

// A file or folder: its present entries or bytes, and the "safe" ones that would survive a power cut.
struct DiskNode {
  // Both maps can point to the same node, so a renamed file keeps its flushed bytes under its old
  // and its new name. Which name survives depends only on whether the folder was flushed.
  std::map<std::string, std::shared_ptr<DiskNode>> names, safeNames;
  std::string bytes, safeBytes;
  bool isFolder = false;
};
using Node = std::shared_ptr<DiskNode>;

static std::string ReadAll(const std::string& path)
{
  std::ifstream file(path, std::ios::binary);
  return {std::istreambuf_iterator(file), std::istreambuf_iterator<char>()};
}

static Node Load(const fs::path& path)
{
  const Node node = std::make_shared<DiskNode>();
  node->isFolder = fs::is_directory(path);
  if (!node->isFolder)
    node->bytes = node->safeBytes = ReadAll(path);
  else
    for (const auto& entry : fs::directory_iterator(path))
      node->names[entry.path().filename()] = Load(entry.path());
  // Copied after the loop, so that both maps share their nodes and a later flush of a file shows
  // through either of them.
  node->safeNames = node->names;
  return node;
}

// Simulates a file system, to find out what a power cut after a certain step leaves.
class DiskTree {
public:
  explicit DiskTree(Node root) : m_root(std::move(root)) {}
  // Copies all nodes, since replaying steps on shared ones would change the original. Open files
  // aren't copied, so the original must be a tree on which no step was done yet.
  explicit DiskTree(const DiskTree& original) : m_root(Copy(original.m_root)) {}

  // Steps must be replayed from the first one without gaps, because a write or flush finds its
  // file only through the number that an earlier Open has stored.
  void Do(const DiskStep& step)
  {
    DiskNode* const folder = Find(fs::path(step.path).parent_path());
    const std::string name = fs::path(step.path).filename();
    // Steps without an open file have the number 0, which no file gets. Their cases don't use this
    // iterator.
    const auto open = m_open.find(step.file);
    switch (step.kind) {
      case Kind::Open: {
        Node& file = folder->names[name];
        if (!file)
          file = std::make_shared<DiskNode>();
        // Only the present bytes go. The flushed ones stay, since a power cut can also undo the
        // emptying.
        if (step.isCut)
          file->bytes.clear();
        // Keeps the node itself rather than its path, so later writes still reach a file that was
        // renamed or removed in the meantime.
        m_open[step.file] = file;
        break;
      }
      case Kind::Write:
        // A step holds no offset, so replay suits files that are written from front to back.
        open->second->bytes += step.bytes;
        break;
      case Kind::Flush:
        open->second->safeBytes = open->second->bytes;
        break;
      // Makes only the names lasting. A new file whose own bytes were never flushed can then
      // survive as an empty file.
      case Kind::FlushFolder:
        if (DiskNode* const flushed = Find(step.path))
          flushed->safeNames = flushed->names;
        break;
      case Kind::Rename:
      case Kind::Exchange: {
        auto& target = Find(fs::path(step.to).parent_path())->names[fs::path(step.to).filename()];
        // When a is renamed to b, the swap leaves the old b, or null if there was none, under the
        // name a, which is then erased. An exchange keeps both names.
        std::swap(folder->names[name], target);
        if (step.kind == Kind::Rename)
          folder->names.erase(name);
        break;
      }
      case Kind::Remove:
        folder->names.erase(name);
        break;
      case Kind::MakeFolder:
        folder->names[name] = std::make_shared<DiskNode>();
        folder->names[name]->isFolder = true;
        break;
    }
  }

  void Write(unsigned luck, const std::string& folder) const
  {
    std::mt19937 chance(luck);
    // Luck 0 always gets the answer 0, so 0 has to mean the flushed state wherever a choice is
    // made. The other numbers seed the generator, so the same luck repeats the same choices.
    const auto choose = [&](int choices) { return luck == 0 ? 0 : int(chance() % choices); };
    Write(*m_root, folder, luck, choose);
  }

private:
  static Node Copy(const Node& node)
  {
    const Node copy = std::make_shared<DiskNode>(*node);
    for (auto& [name, below] : copy->names)
      below = Copy(below);
    // Points both maps to the new nodes. This is right only while they have equal names, as in a
    // tree that was just loaded.
    copy->safeNames = copy->names;
    return copy;
  }

  // An empty path gives the root, which is how a file directly in the recorded folder finds its
  // parent. A missing name gives null.
  DiskNode* Find(const fs::path& path) const
  {
    DiskNode* node = m_root.get();
    for (const fs::path& name : path) {
      const auto found = node->names.find(name);
      if (found == node->names.end())
        return nullptr;
      node = found->second.get();
    }
    return node;
  }

  template <class Choose>
  static void Write(const DiskNode& node, const std::string& path, unsigned luck, const Choose& choose)
  {
    if (node.isFolder) {
      fs::create_directory(path);
      // Decides for the folder as a whole, not for each name. Luck 1 takes the present names but,
      // further down, the flushed bytes, so a new file that wasn't flushed appears empty.
      const bool hasNames = luck == 1 || choose(2);
      for (const auto& [name, below] : hasNames ? node.names : node.safeNames)
        if (below)  // null for a renamed file that was created by a function that isn't recorded
          Write(*below, path + "/" + name, luck, choose);
      return;
    }
    const int part = luck == 1 ? 0 : choose(3);
    // If the file was only extended, the flushed beginning must survive. With "ab" flushed and
    // "abcdef" present, half is "ab" plus 4 / 2 more bytes, "abcd". After a rewrite with other
    // content, half is simply the first half of the new bytes.
    const std::size_t same = node.bytes.starts_with(node.safeBytes) ? node.safeBytes.size() : 0;
    const std::string half = node.bytes.substr(0, same + (node.bytes.size() - same) / 2);
    std::ofstream(path, std::ios::binary) << (part == 0 ? node.safeBytes : part == 1 ? half : node.bytes);
  }

  const Node m_root;
  std::map<int, Node> m_open;
};

namespace {

// The present recording of a disk folder. "folder" is empty while nothing is recorded.
struct Recording {
  // Recursive, since library calls that are made under the lock can come back into a replaced
  // function on the same thread.
  std::recursive_mutex mutex;
  std::string folder;  // path that ends with a slash
  std::vector<DiskStep> steps;
  std::map<int, int> files;            // numbers of the open files in the recording, by file descriptor
  std::map<int, std::string> folders;  // paths of the open folders, by file descriptor
  // Each opening gets a new number, because the system uses a file descriptor again once it is
  // closed.
  int lastFile = 0;
};
// Never destroyed, since files are also opened before and after main().
Recording& GetRecording()
{
  static Recording& only = *new Recording;
  return only;
}

// Gives the path relative to the recorded folder, an empty string for the folder itself, or
// nothing for a path outside it or while nothing is recorded.
std::optional<std::string> FindRecorded(int at, const char* path)
{
  std::error_code unknown;
  fs::path whole = path;
  // A relative path can start at an open folder instead of the working directory. The link in
  // /proc tells where that folder is.
  if (whole.is_relative() && at != AT_FDCWD)
    whole = fs::read_symlink("/proc/self/fd/" + std::to_string(at), unknown) / whole;
  // The slash that is added for the comparison lets the folder match itself, and keeps /tmp/data2
  // from matching /tmp/data/.
  const std::string full = fs::absolute(whole).lexically_normal();
  if (GetRecording().folder.empty() || !(full + "/").starts_with(GetRecording().folder))
    return {};
  const std::string below = (full + "/").substr(GetRecording().folder.size());
  // Cuts off the added slash, so "a/b/" becomes "a/b". For the folder itself nothing is found, and
  // npos + 1 = 0 gives an empty string.
  return below.substr(0, below.find_last_not_of('/') + 1);
}

// RTLD_NEXT skips the definition in this program, which would otherwise call itself forever. The
// second parameter only supplies the function's type.
template <class Function>
Function* FindReal(const char* name, Function*)
{
  return reinterpret_cast<Function*>(dlsym(RTLD_NEXT, name));
}

// Makes a system call, and records it as a step if it succeeds in the recorded folder.
template <class Call>
int RecordStep(std::optional<DiskStep> (*describe)(const std::string&, const std::string&), int at,
               const char* path, int atTarget, const char* target, Call call)
{
  // Held from the call until the step is stored, so that the steps of several threads have the
  // order in which the disk changed.
  const std::lock_guard lock(GetRecording().mutex);
  const int result = call();
  if (result != 0 || GetRecording().folder.empty())
    return result;
  // Looking up the paths can change errno, which the caller of a replaced function shouldn't
  // notice.
  const int error = errno;
  const auto from = FindRecorded(at, path);
  const auto to = target ? FindRecorded(atTarget, target) : std::string();
  // A call without a target counts as having an empty one. A rename is recorded only if both ends
  // lie in the folder.
  if (from && to) {
    if (auto step = describe(*from, *to))
      GetRecording().steps.push_back(std::move(*step));
  }
  errno = error;
  return result;
}

// Must be called under the lock. Folders are remembered so that NoteFlush can recognize them;
// files opened just for reading leave no trace, since they change nothing.
int NoteOpen(int file, int at, const char* path, int flags)
{
  const auto found = file < 0 ? std::nullopt : FindRecorded(at, path);
  if (found && fs::is_directory(GetRecording().folder + *found)) {
    GetRecording().folders[file] = *found;
  } else if (found && (flags & O_ACCMODE) != O_RDONLY) {
    GetRecording().files[file] = ++GetRecording().lastFile;
    GetRecording().steps.push_back({.kind = Kind::Open,
                                    .path = *found,
                                    .file = GetRecording().lastFile,
                                    .isCut = (flags & O_TRUNC) != 0});
  }
  return file;
}

int NoteFlush(int file, int result)
{
  if (const auto open = GetRecording().files.find(file); result == 0 && open != GetRecording().files.end())
    GetRecording().steps.push_back({.kind = Kind::Flush, .file = open->second});
  if (const auto open = GetRecording().folders.find(file);
      result == 0 && open != GetRecording().folders.end())
    GetRecording().steps.push_back({.kind = Kind::FlushFolder, .path = open->second});
  return result;
}

}  // namespace
}  // namespace engine

using namespace engine;

// These functions replace the system's functions of the same name in this program, to record each call.

extern "C" {

int open(const char* path, int flags, ...)
{
  static const auto real = FindReal("open", &open);
  va_list arguments;
  va_start(arguments, flags);
  // Callers pass a mode only together with O_CREAT, and reading an argument that wasn't passed is
  // undefined.
  const mode_t mode = flags & O_CREAT ? va_arg(arguments, mode_t) : 0;
  va_end(arguments);
  const std::lock_guard lock(GetRecording().mutex);
  const int file = real(path, flags, mode);
  return GetRecording().folder.empty() ? file : NoteOpen(file, AT_FDCWD, path, flags);
}

int close(int file)
{
  static const auto real = FindReal("close", &close);
  const std::lock_guard lock(GetRecording().mutex);
  // Sanitizers also call close() while they report an error. They would deadlock if this code caused another
  // error, so the code is skipped while nothing is recorded.
  if (!GetRecording().folder.empty()) {
    // The system may give the same number to the next file, whose writes must not be taken for
    // writes to this one.
    GetRecording().files.erase(file);
    GetRecording().folders.erase(file);
  }
  return real(file);
}

ssize_t write(int file, const void* bytes, size_t size)
{
  static const auto real = FindReal("write", &write);
  const std::lock_guard lock(GetRecording().mutex);
  const ssize_t written = real(file, bytes, size);
  // Records what was really written. If only 60 of 100 bytes were, the step has 60, and the
  // caller's next attempt becomes a step of its own.
  if (const auto open = GetRecording().files.find(file); written > 0 && open != GetRecording().files.end())
    GetRecording().steps.push_back({.kind = Kind::Write,
                                    .file = open->second,
                                    .bytes = {static_cast<const char*>(bytes), size_t(written)}});
  return written;
}

int fsync(int file)
{
  static const auto real = FindReal("fsync", &fsync);
  const std::lock_guard lock(GetRecording().mutex);
  // A skipped flush still counts as successful and is recorded, so the simulated disk treats the
  // bytes as lasting.
  return NoteFlush(file, skipsFlushes ? 0 : real(file));
}

int fdatasync(int file)
{
  static const auto real = FindReal("fdatasync", &fdatasync);
  const std::lock_guard lock(GetRecording().mutex);
  return NoteFlush(file, skipsFlushes ? 0 : real(file));
}

int rename(const char* from, const char* to) noexcept
{
  static const auto real = FindReal("rename", &rename);
  const auto describe = [](const std::string& path, const std::string& target) {
    return std::optional(DiskStep{.kind = Kind::Rename, .path = path, .to = target});
  };
  return RecordStep(describe, AT_FDCWD, from, AT_FDCWD, to, [&] { return real(from, to); });
}

int renameat2(int fromAt, const char* from, int toAt, const char* to, unsigned flags) noexcept
{
  static const auto real = FindReal("renameat2", &renameat2);
  const auto describe = [](const std::string& path, const std::string& target) {
    return std::optional(DiskStep{.kind = Kind::Exchange, .path = path, .to = target});
  };
  return RecordStep(describe, fromAt, from, toAt, to, [&] { return real(fromAt, from, toAt, to, flags); });
}

// Serves files and folders alike, since replaying a removal just erases the name from its parent.
static std::optional<DiskStep> DescribeRemoval(const std::string& path, const std::string&)
{
  return DiskStep{.kind = Kind::Remove, .path = path};
}

int unlink(const char* path) noexcept
{
  static const auto real = FindReal("unlink", &unlink);
  return RecordStep(&DescribeRemoval, AT_FDCWD, path, 0, nullptr, [&] { return real(path); });
}

int unlinkat(int at, const char* path, int flags) noexcept
{
  static const auto real = FindReal("unlinkat", &unlinkat);
  return RecordStep(&DescribeRemoval, at, path, 0, nullptr, [&] { return real(at, path, flags); });
}

int mkdir(const char* path, mode_t mode) noexcept
{
  static const auto real = FindReal("mkdir", &mkdir);
  const auto describe = [](const std::string& made, const std::string&) {
    return std::optional(DiskStep{.kind = Kind::MakeFolder, .path = made});
  };
  return RecordStep(describe, AT_FDCWD, path, 0, nullptr, [&] { return real(path, mode); });
}

}  // extern "C"

namespace engine {

// The folder is loaded before the recording starts. Its path must be absolute and normalized,
// without a slash at the end, or FindRecorded finds nothing below it. Files that were opened
// earlier aren't followed.
RecordedDisk::RecordedDisk(std::string folder)
    : m_folder(std::move(folder)), m_start(std::make_unique<DiskTree>(Load(m_folder)))
{
  const std::lock_guard lock(GetRecording().mutex);
  GetRecording().steps.clear();
  GetRecording().files.clear();
  GetRecording().folders.clear();
  GetRecording().folder = m_folder + "/";
}

RecordedDisk::~RecordedDisk()
{
  const std::lock_guard lock(GetRecording().mutex);
  GetRecording().folder.clear();
}

std::size_t RecordedDisk::CountSteps() const
{
  const std::lock_guard lock(GetRecording().mutex);
  return GetRecording().steps.size();
}

// The number of steps must not exceed CountSteps(), as it isn't checked. The target must lie
// outside the recorded folder, or writing it would add steps.
void RecordedDisk::Restore(std::size_t steps, unsigned luck, const std::string& folder) const
{
  DiskTree tree(*m_start);
  {
    const std::lock_guard lock(GetRecording().mutex);
    for (std::size_t i = 0; i < steps; ++i)
      tree.Do(GetRecording().steps[i]);
  }
  tree.Write(luck, folder);
}

void PowerCuts::Child::Confirm(int number)
{
  // Numbers must rise, since a lower one would shorten the list. Confirming 1 after 12 steps and 3
  // after 30 gives {0, 12, 30, 30}, so a number that was left out counts as confirmed together
  // with the next.
  m_steps.resize(std::size_t(number) + 1, m_disk->CountSteps());
  if (number >= m_last)
    throw End();
}

void PowerCuts::Play(const std::function<void(Application&, Child&)>& play)
{
  m_disk = std::make_unique<RecordedDisk>(m_folder.path);
  m_child.m_disk = m_disk.get();
  m_child.m_last = m_options.lastConfirmed;
  // Confirm ends the game by throwing End. Steps that are recorded while the application shuts
  // down come after the last confirmed one, and Check ignores them.
  try {
    Application app({.dataFolder = m_folder.path});
    play(app, m_child);
  } catch (const Child::End&) {
  }
}

void PowerCuts::Check(const std::function<void(Application&, int confirmed)>& check)
{
  const std::size_t last = m_child.m_steps.back();
  const std::size_t cuts = m_options.cuts ? std::size_t(m_options.cuts) : last;
  ASSERT_GT(last, 0u);
  for (std::size_t cut = 1; cut <= cuts && !testing::Test::HasFailure(); ++cut) {
    // With 100 steps and 40 cuts, the first cut comes after step 2 and the last after step 100.
    const std::size_t steps = last * cut / cuts;
    // Finds the highest number that was confirmed by then. With {0, 12, 30}, a cut after step 12
    // gives 1 and one after step 11 gives 0.
    const int confirmed = int(std::ranges::upper_bound(m_child.m_steps, steps) - m_child.m_steps.begin()) - 1;
    for (unsigned luck = 0; luck < 4 && !testing::Test::HasFailure(); ++luck) {
      SCOPED_TRACE("step " + std::to_string(steps) + " of " + std::to_string(last) + ", luck " +
                   std::to_string(luck));
      // Each combination gets a folder of its own, so what one application writes can't help the
      // next.
      const LastingFolder after;
      m_disk->Restore(steps, luck, after.path);
      Application app({.dataFolder = after.path});
      check(app, confirmed);
    }
  }
}

}  // namespace engine
