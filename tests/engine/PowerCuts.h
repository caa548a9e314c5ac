#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/app/Application.h"
#include "engine/kit/LastingFolder.h"

namespace engine {

// Whether flushes to the disk do nothing. For thousands of files they would take minutes.
inline std::atomic<bool> skipsFlushes = false;

// Records each step by which the program changes files below a folder. Can then restore what a power cut
// after any step would leave.
class RecordedDisk {
public:
  explicit RecordedDisk(std::string folder);  // files that exist already would survive a power cut
  ~RecordedDisk();
  RecordedDisk(const RecordedDisk&) = delete;

  std::size_t CountSteps() const;
  // Writes the folder as a power cut after this many steps could leave it. With luck 0, all names and bytes
  // that weren't flushed are lost; with luck 1, only the bytes. Every other number chooses at random what is
  // lost, half written or complete.
  void Restore(std::size_t steps, unsigned luck, const std::string& folder) const;

  struct Step {
    enum class Kind : std::uint8_t { Open, Write, Flush, FlushFolder, Rename, Exchange, Remove, MakeFolder };
    Kind kind;
    std::string path, to;  // relative to the recorded folder
    int file = 0;          // number of the open file in the recording
    bool isCut = false;    // whether opening the file has emptied it
    std::string bytes;
  };

private:
  const std::string m_folder;
  const std::unique_ptr<const class DiskTree> m_start;
};

// Tests that the game loses no data when the power fails. Plays once and records all steps. Then checks, for
// many of them, what a power cut right after the step would leave. Used like KillRuns.
class PowerCuts {
public:
  struct Options {
    int lastConfirmed = 5;  // playing ends when this number is confirmed
    int cuts = 40;          // number of power cuts, spread evenly over the steps; 0: one after each step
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
    std::vector<std::size_t> m_steps{0};  // for each confirmed number, how many steps were done by then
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
