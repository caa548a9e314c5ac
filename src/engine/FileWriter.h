#pragma once

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <optional>
#include <set>
#include <thread>

#include "engine/Files.h"
#include "engine/ListedFiles.h"

namespace engine {

// What a file will hold. A function makes the bytes when somebody needs them: the writing thread or a reader.
class FileContent {
public:
  explicit FileContent(std::string bytes) : m_bytes(std::move(bytes)) {}
  explicit FileContent(std::function<std::string()> make) : m_make(std::move(make)) {}

  const std::string* Get();  // null: making them has failed
  bool HasFailed() const { return m_hasFailed; }

private:
  std::once_flag m_isMade;
  std::atomic<bool> m_hasFailed = false;
  std::function<std::string()> m_make;
  std::optional<std::string> m_bytes;
};

struct FileRequest {
  enum class Kind : std::uint8_t { Save, Delete, DeleteFolder, SetAside, Reserve };

  Kind kind;
  std::string path;  // absolute
  std::shared_ptr<FileContent> content = nullptr;
  Files::Previous previous = Files::Previous::Drop;
  bool wasRefused = false;
};
// Where there are several, they are saves that reach the disk together.
using FileRequests = std::vector<FileRequest>;

// The thread behind Files, with its queue.
class FileWriter {
public:
  explicit FileWriter(const std::string& folder)  // the data folder, for the files of its own
      : m_reserve(folder + "reserve"), m_listed(folder + "together"), m_thread([this] { WorkOn(); })
  {
  }
  ~FileWriter();  // does first what still waits

  using Answer = std::function<void(bool isHeld)>;  // called on the writing thread
  void Add(FileRequest request, Answer answer = {});
  std::vector<FileRequest> GetWaiting();  // also the one that is being carried out
  // The last of them that changes what this path holds.
  std::optional<FileRequest> FindWaiting(const std::string& path);
  bool IsIdle();
  void WaitForAll();
  void TryAgain();
  bool HasFailed();

  void BeginTogether();
  void EndTogether();
  // What the last run was about to put into place when it ended; before anybody reads.
  bool HasUnfinished() const { return m_listed.IsThere(); }
  void Finish();
  // A file that can't be read is set aside by the next save.
  void Protect(const std::string& path, bool isUnreadable);

  void SetDiskFullHook(std::function<void()> makeRoom);
  void SetRefusedHook(std::function<void()> tell);
  void SetFlushFirst(std::function<int()> flush);
  void SetOtherWay(std::function<bool(const std::string&, const std::string&)> write);
  void SetFault(std::function<int(Files::Step, const std::string&)> fault);

private:
  struct Asker {
    Answer answer;
    std::shared_ptr<const FileContent> content;
  };
  struct Waiting {
    FileRequests requests;
    std::vector<Asker> askers;
    std::uint64_t order = 0;
  };

  void Enqueue(FileRequests requests, std::vector<Asker> askers);  // these two with the lock
  void EnqueueFailed();
  void WorkOn();
  std::size_t CountNext() const;  // with the lock
  void CarryOut(Waiting& waiting);
  void KeepForLater(FileRequests requests);
  bool WriteOtherwise(const FileRequest& request);
  bool MakeRoom(const FileRequests& requests);
  int FlushFirst();
  void TendReserve();
  bool CarryOut(const FileRequests& requests);
  bool Save(FileRequests requests);
  int Write(const FileRequests& requests);
  int WriteBeside(const std::string& path, const std::string& beside, const std::string& bytes);
  int WriteList(const FileRequests& requests);
  int PutInPlace(const FileRequests& requests);
  int PutInPlace(const std::string& path, Files::Previous previous);
  bool TakeProtected(const std::string& path);
  int Delete(const std::string& path);
  int DeleteFolder(const std::string& path);
  int Fault(Files::Step step, const std::string& path);

  std::mutex m_mutex;
  std::condition_variable m_changed;
  std::deque<Waiting> m_requests;
  std::vector<FileRequests> m_failed;  // saves that wait for the next try; older than the requests
  std::size_t m_inWork = 0;            // the first of them
  int m_togethers = 0;                 // that live
  Waiting m_together;                  // what was saved meanwhile
  bool m_isClosed = false;
  std::set<std::string> m_protected;  // files that couldn't be read
  std::function<void()> m_makeRoom;
  std::function<void()> m_tellRefused;
  std::function<int()> m_flushFirst;
  std::atomic<bool> m_isFirstRefused = false;
  std::function<bool(const std::string&, const std::string&)> m_writeOtherwise;
  std::function<int(Files::Step, const std::string&)> m_fault;
  const std::string m_reserve;  // 8 MB that make room for saves when the disk is full
  ListedFiles m_listed;         // of saves that reach the disk together
  std::thread m_thread;
};

bool IsInside(std::string_view path, std::string_view folder);

}  // namespace engine
