#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/app/Application.h"
#include "engine/kit/LastingFolder.h"

namespace engine {

inline std::atomic<bool> skipsFlushes = false;  // for thousands of files, which would take minutes

// What the program asks of the disk below a folder, step by step, and what a power cut leaves of it.
class RecordedDisk {
public:
  explicit RecordedDisk(std::string folder);  // what lies there already is safe
  ~RecordedDisk();
  RecordedDisk(const RecordedDisk&) = delete;

  std::size_t CountSteps() const;
  // The folder as it can be after a cut behind so many steps. Of what was not flushed, names and bytes are
  // all gone with the luck 0, and the bytes alone with 1; with others each is gone, half there or there.
  void Restore(std::size_t steps, unsigned luck, const std::string& folder) const;

  struct Step {
    enum class Kind : std::uint8_t { Open, Write, Flush, FlushFolder, Rename, Exchange, Remove, MakeFolder };
    Kind kind;
    std::string path, to;  // from the folder
    int file = 0;          // as it was opened
    bool isCut = false;    // to no bytes
    std::string bytes;
  };

private:
  const std::string m_folder;
  const std::unique_ptr<const class DiskTree> m_start;
};

// Plays once, and cuts the power at many of its steps. As KillRuns, which is for kills.
class PowerCuts {
public:
  struct Options {
    int lastConfirmed = 5;  // there the playing ends
    int cuts = 40;          // the steps are shared out evenly among them; 0: one at each step
  };
  class Child {
  public:
    int Confirmed() const { return int(m_steps.size()) - 1; }
    void Confirm(int number);

  private:
    friend class PowerCuts;
    struct End {};
    const RecordedDisk* m_disk = nullptr;
    int m_last = 0;
    std::vector<std::size_t> m_steps{0};  // after which each number was confirmed
  };

  explicit PowerCuts(const Options& options) : m_options(options) {}
  void Play(const std::function<void(Application&, Child&)>& play);
  void Check(const std::function<void(Application&, int confirmed)>& check);

private:
  const Options m_options;
  const LastingFolder m_folder;
  std::unique_ptr<RecordedDisk> m_disk;
  Child m_child;
};

}  // namespace engine
