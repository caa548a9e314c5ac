#pragma once

#include <condition_variable>
#include <deque>
#include <mutex>
#include <optional>
#include <thread>

#include "engine/Files.h"

namespace engine {

// What a file will hold. A function makes the bytes when somebody needs them: the writing thread or a reader.
class FileContent {
public:
  explicit FileContent(std::string bytes) : m_bytes(std::move(bytes)) {}
  explicit FileContent(std::function<std::string()> make) : m_make(std::move(make)) {}

  const std::string* Get();  // null: making them has failed

private:
  std::once_flag m_isMade;
  std::function<std::string()> m_make;
  std::optional<std::string> m_bytes;
};

struct FileRequest {
  enum class Kind : std::uint8_t { Save, Delete, DeleteFolder, SetAside, Reserve };

  Kind kind;
  std::string path;  // absolute
  std::shared_ptr<FileContent> content = nullptr;
  Files::Previous previous = Files::Previous::Drop;
};

// The thread behind Files, with its queue.
class FileWriter {
public:
  // The reserve is a file of 8 MB that makes room for saves when the disk is full.
  explicit FileWriter(std::string reserve) : m_reserve(std::move(reserve)), m_thread([this] { WorkOn(); }) {}
  ~FileWriter();  // does first what still waits

  using Answer = std::function<void(bool isHeld)>;  // called on the writing thread
  void Add(FileRequest request, Answer answer = {});
  std::vector<FileRequest> GetWaiting();  // also the one that is being carried out
  // The last of them that changes what this path holds.
  std::optional<FileRequest> FindWaiting(const std::string& path);
  bool IsIdle();
  void WaitForAll();
  void TryAgain();

  void SetDiskFullHook(std::function<void()> makeRoom);
  void SetFault(std::function<int(Files::Step, const std::string&)> fault);

private:
  struct Waiting {
    FileRequest request;
    std::vector<Answer> answers;
    std::uint64_t order;
  };

  void Enqueue(FileRequest request, Answer answer);  // these two with the lock
  void EnqueueFailed();
  void WorkOn();
  void KeepForLater(const FileRequest& request);
  bool MakeRoom(bool forSave);
  void RenewReserve();
  bool CarryOut(const FileRequest& request);
  bool Save(const FileRequest& request);
  int Write(const std::string& path, const std::string& bytes, Files::Previous previous);
  int WriteBeside(const std::string& path, const std::string& next, const std::string& bytes);
  int Replace(const std::string& path, const std::string& next, Files::Previous previous);
  int Delete(const std::string& path);
  int DeleteFolder(const std::string& path);
  int Fault(Files::Step step, const std::string& path);

  std::mutex m_mutex;
  std::condition_variable m_changed;
  std::deque<Waiting> m_requests;
  std::vector<FileRequest> m_failed;  // saves that wait for the next try; older than the requests
  bool m_isWorking = false;           // on the first of them
  bool m_isClosed = false;
  std::function<void()> m_makeRoom;
  std::function<int(Files::Step, const std::string&)> m_fault;
  const std::string m_reserve;
  std::thread m_thread;
};

class OpenFile {
public:
  OpenFile(const std::string& path, int flags);  // as the system's open takes them
  ~OpenFile();
  OpenFile(const OpenFile&) = delete;
  operator int() const { return m_file; }  // negative: it can't be opened

private:
  int m_file;
};

bool IsInside(std::string_view path, std::string_view folder);
// False: there is no such file.
bool ReadWholeFile(const std::string& path, std::string& bytes);

}  // namespace engine
