#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Ref.h"

namespace engine {
struct ByteSource;
}

// Whole files, written by one thread in the order of the requests. Also after a kill or a power cut,
// - a file is old or new, never half, and no older than those that were saved before it;
// - what was told as written, or waited for, is there;
// - of saves made Together all are there, or none;
// - what is damaged is never written over: it is set aside, and the previous copy stands in for it;
// - what can't be read is never taken for missing;
// - the player's work that the disk refuses can be read, and is tried again until it is written.
// Whoever reads sees what still waits to be written, so nobody has to wait. Relative paths lie in the data
// folder. Any thread may call.
namespace engine::Files {

const std::string& DataFolder();  // of this run; ends with a slash
// Keeps other programs out of it until the end of the run. False: one is in it already.
bool LockDataFolder();

// A file that can't be read is still there: its rights may change, or the device recover.
enum class Found : std::uint8_t { There, Missing, Unreadable };

std::string Read(const std::string& path);  // empty where there is none; for what can be had again
Found Read(const std::string& path, std::string& bytes);
Found LookInto(const std::string& folder);
bool CanWriteInto(const std::string& folder);  // also where it has to be made first
bool Exists(const std::string& path);
std::int64_t GetSize(const std::string& path);  // -1: there is no file
// For reading parts of a large file. It stays as it is now, though the path gets another one.
ByteSource Open(const std::string& path);
// Open only while a part is read: for files that are many at a time, and that nobody replaces or deletes.
ByteSource OpenEachTime(const std::string& path);
// Names in alphabetical order; of files only those with this ending, as ".png".
std::vector<std::string> List(const std::string& folder, std::string_view ending = {});
std::vector<std::string> ListFolders(const std::string& folder);

// What becomes of the copy that is there, and what the new one is worth. Drop is for what can be had again:
// its save is tried once. The others are tried until they are written, the player's work first.
enum class Previous : std::uint8_t {
  Drop,
  Keep,     // it stays, as PATH.old: the player's work, and whatever else would be lost
  Derived,  // it goes; the new one can be made again from the player's work, as an image of it
  Spare,    // it stays, too, but the server can send the new one again
};

// Missing folders are made. A request is left out when the next one is for the same path. A function makes
// the bytes when they are needed: on the writing thread, or for a reader. Where it throws, the file stays as
// it is.
void Save(const std::string& path, std::string bytes, Previous previous = Previous::Drop);
void Save(const std::string& path, std::function<std::string()> make, Previous previous = Previous::Drop);
// Tells in a later frame whether the file holds these bytes, or newer ones.
void Save(Ref<const Tracked> owner, const std::string& path, std::function<std::string()> make,
          Previous previous, std::function<void(bool)> done);

// Saves made while one lives reach the disk together, when the last one has ended: after a kill, or on a full
// disk, all of the files are new or none. For what must not be torn apart, such as a claim and its reward.
// Files that are deleted meanwhile go in that order when the others are there, and stay where the disk
// refuses those: a painting goes with its entry. A kill between the two can leave some.
class Together {
public:
  Together();
  ~Together();
  Together(const Together&) = delete;
};

// The newest good copy. The function says whether it can use the bytes; a file that it refuses is set aside
// as PATH.bad, and the previous copy is tried. Missing: there is no good one.
using Use = std::function<bool(const std::string& bytes)>;
Found TryLoad(const std::string& path, const Use& use);
// The same for what the game can't begin without. False: there is none, and it begins anew.
bool Load(const std::string& path, const Use& use);
// What Load does where a file can't be read: Hooks::endUnreadable. Without it, the next save sets the file
// aside.
void TellUnreadable(const std::string& path);

// A file, with its copies. One that is Derived may go before what is saved Together with it, where the disk
// is full.
void Delete(const std::string& path, Previous previous = Previous::Drop);
void DeleteFolder(const std::string& path);

bool IsIdle();      // nothing waits to be written
void WaitForAll();  // the end of a run does so too
// For now and then, and for moments at which everything is saved: what could not be written is tried again,
// and some room is set aside for the next time. Until then readers see it. Only the first try is reported.
void TryAgain();
bool HasRefusedWork();  // waits for the next try, and would be lost: an image can be drawn anew
int CountRefused();     // files of any kind that wait for it, in memory

// Before each of them tests can put in a fault.
enum class Step : std::uint8_t { Write, Flush, KeepPrevious, Replace, Delete };

// What others do for files, each set by one of them. They run on the writing thread, but for the last.
struct Hooks {
  // The disk is full, or refuses the player's work for another reason.
  std::function<void(bool isFull)> tellRefused;
  // For what must be on the disk before the player's work is put into place. 0, or the system's error.
  std::function<int()> flushFirst;
  // For when the usual way to write a file fails though the disk isn't full.
  std::function<bool(const std::string& path, const std::string& bytes)> writeOtherwise;
  // For tests. It returns the step's error (ENOSPC: the disk is full), 0 lets it go on, and ending the
  // process there leaves a half-finished write.
  std::function<int(Step step, const std::string& path)> fault;
  // Ends the program, on any thread: whatever followed would be written as if there had been nothing.
  std::function<void(const std::string& path)> endUnreadable;
};
void ChangeHooks(const std::function<void(Hooks& hooks)>& change);
void SetFault(std::function<int(Step step, const std::string& path)> fault);

// A name from outside that can be used as a file's name: not empty, no path, nothing that a file system
// refuses. It comes back as it is; empty: refused.
std::string SafeName(std::string_view name);

}  // namespace engine::Files

namespace engine {
using Files::SafeName;
}
