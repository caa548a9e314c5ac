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

// The thread behind Files, with its queue of requests. An entry of the queue can hold several requests, whose
// saves reach the disk together.
class FileWriter {
public:
  // The folder is the data folder, where the writer also stores files of its own.
  FileWriter(const std::string& folder, const FileHooks& hooks)
      : m_hooks(hooks),
        m_reserve(folder + "reserve"),
        m_listed(folder + "together", hooks),
        m_thread([this] { WorkOn(); })
  {
  }
  ~FileWriter();  // carries out all waiting requests before it returns

  // Called on the writing thread. isHeld is true if the file now has this content or a newer one.
  using Answer = std::function<void(bool isHeld)>;
  void Add(FileRequest request, Answer answer = {});
  std::vector<FileRequest> GetWaiting();  // returns all requests that aren't finished, also those in progress
  // Returns the newest waiting request that changes the file at this path.
  std::optional<FileRequest> FindWaiting(const std::string& path);
  bool IsIdle();
  void WaitForAll();
  void TryAgain();
  bool HasFailed();
  int CountFailed();

  void BeginTogether();
  void EndTogether();
  // HasUnfinished() returns whether the last run ended before all its files were in place. Finish() then
  // moves them there, which must happen before any file is read.
  bool HasUnfinished() const { return m_listed.IsThere(); }
  void Finish();
  // Notes whether a file is unreadable. The next save renames an unreadable file to .bad instead of
  // overwriting it.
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
    // Whether writing one of these files, or an older version of it, has failed before.
    bool wasRefused = false;
  };

  // Callers of Enqueue() and EnqueueFailed() must hold m_mutex.
  void Enqueue(FileRequests requests, std::vector<Asker> askers);
  void EnqueueFailed();
  void WorkOn();
  std::size_t CountNext() const;  // the caller must hold m_mutex
  void CarryOut(Waiting& waiting);
  void KeepForLater(FileRequests requests);
  int FlushFirst();
  void TendReserve();
  bool CarryOut(const FileRequests& requests);
  void MoveAway(const FileRequest& request);
  // Writes the saves of a group. "others" are the deletions of the same group, which follow afterwards.
  bool Save(FileRequests requests, const FileRequests& others);
  bool MakeRoom(const FileRequests& others);
  bool TryOnceMore(const FileRequests& requests, bool isFull, const FileRequests& others);
  int Write(const FileRequests& requests);

  std::mutex m_mutex;
  std::condition_variable m_changed;
  std::deque<Waiting> m_requests;
  // Saves that couldn't be written and are tried again later; older than those in m_requests.
  std::vector<FileRequests> m_failed;
  std::size_t m_inWork = 0;  // how many entries at the front of m_requests are being carried out
  int m_togethers = 0;       // number of open Files::Together scopes
  Waiting m_together;        // requests that were made in the open Files::Together scopes
  bool m_isClosed = false;
  const FileHooks& m_hooks;
  std::atomic<bool> m_isFirstRefused = false;  // whether the last call of Hooks::flushFirst has failed
  // Path of a reserve file of 8 MB, which is deleted to make room when the disk is full.
  const std::string m_reserve;
  ListedFiles m_listed;
  std::thread m_thread;
};

bool IsInside(std::string_view path, std::string_view folder);

}  // namespace engine
