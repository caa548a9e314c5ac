#pragma once

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <optional>
#include <thread>

#include "engine/files/FileRequest.h"
#include "engine/files/ListedFiles.h"

namespace engine {

// The thread behind Files, with its queue. Where a request has several parts, they are saves that reach the
// disk together.
class FileWriter {
public:
  FileWriter(const std::string& folder, const FileHooks& hooks)  // the data folder, for files of its own
      : m_hooks(hooks),
        m_reserve(folder + "reserve"),
        m_listed(folder + "together", hooks),
        m_thread([this] { WorkOn(); })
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
  int CountFailed();

  void BeginTogether();
  void EndTogether();
  // What the last run was about to put into place when it ended; before anybody reads.
  bool HasUnfinished() const { return m_listed.IsThere(); }
  void Finish();
  // A file that can't be read is set aside by the next save.
  void Protect(const std::string& path, bool isUnreadable) { m_listed.Protect(path, isUnreadable); }

private:
  struct Asker {
    Answer answer;
    std::shared_ptr<const FileContent> content;
  };
  struct Waiting {
    FileRequests requests;
    std::vector<Asker> askers;
    std::uint64_t order = 0;
    bool wasRefused = false;  // it, or an older save of the same files
  };

  void Enqueue(FileRequests requests, std::vector<Asker> askers);  // these two with the lock
  void EnqueueFailed();
  void WorkOn();
  std::size_t CountNext() const;  // with the lock
  void CarryOut(Waiting& waiting);
  void KeepForLater(FileRequests requests);
  int FlushFirst();
  void TendReserve();
  bool CarryOut(const FileRequests& requests);
  void MoveAway(const FileRequest& request);
  bool Save(FileRequests requests, const FileRequests& others);  // those go when these are there
  bool MakeRoom(const FileRequests& others);
  bool TryOnceMore(const FileRequests& requests, bool isFull, const FileRequests& others);
  int Write(const FileRequests& requests);

  std::mutex m_mutex;
  std::condition_variable m_changed;
  std::deque<Waiting> m_requests;
  std::vector<FileRequests> m_failed;  // saves that wait for the next try; older than the requests
  std::size_t m_inWork = 0;            // the first of them
  int m_togethers = 0;                 // that live
  Waiting m_together;                  // what was saved meanwhile
  bool m_isClosed = false;
  const FileHooks& m_hooks;
  std::atomic<bool> m_isFirstRefused = false;  // what must be on the disk before the player's work
  const std::string m_reserve;                 // 8 MB that make room for saves when the disk is full
  ListedFiles m_listed;
  std::thread m_thread;
};

bool IsInside(std::string_view path, std::string_view folder);

}  // namespace engine
