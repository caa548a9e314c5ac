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

// Reads and writes whole files. One thread writes them, in the order of the requests. Even after a crash or a
// power cut,
// - a file has its complete old or new content, and saves reach the disk in their order unless one fails;
// - a file is on the disk if its save was reported as done, or if WaitForAll() returned and no save failed;
// - of the saves in a Together scope, either all are on the disk or none.
// A damaged file is never overwritten: it is renamed to .bad, and its previous copy is used if there is one.
// A file that can't be read isn't treated as missing. If the disk refuses the player's work, the work stays
// in memory and is tried again until it is written. Readers always get the newest content, even if it isn't
// written yet. Relative paths start in the data folder. Any thread may call.
namespace engine::Files {

const std::string& DataFolder();  // data folder of this run, with a slash at the end
// Keeps other programs out of the data folder until the end of the run. Returns false if another program may
// be using it.
bool LockDataFolder();

// Unreadable means that the file exists but can't be read, for example because of its permissions or a disk
// error.
enum class Found : std::uint8_t { There, Missing, Unreadable };

// Returns "" if the file can't be read. Only for files that can be downloaded or made again.
std::string Read(const std::string& path);
Found Read(const std::string& path, std::string& bytes);
Found LookInto(const std::string& folder);
bool CanWriteInto(const std::string& folder);  // also returns true if the folder doesn't exist yet
bool Exists(const std::string& path);
std::int64_t GetSize(const std::string& path);  // returns the size in bytes, or -1 if there is no file
// Opens a large file to read parts of it. The content stays the same even if the file is later replaced or
// deleted.
ByteSource Open(const std::string& path);
// Like Open(), but keeps the file open only while a part is read. For large numbers of files. They must not
// be replaced or deleted as long as the result is used.
ByteSource OpenEachTime(const std::string& path);
// Returns the sorted names of the files with this ending, such as ".png".
std::vector<std::string> List(const std::string& folder, std::string_view ending = {});
std::vector<std::string> ListFolders(const std::string& folder);

// What happens to the old version of a file when a new one is saved, and how important the new one is. A save
// with Drop is tried only once. Other saves are tried until they are written, those with Keep first.
enum class Previous : std::uint8_t {
  Drop,
  Keep,  // the old version stays as PATH.old; for the player's work and other data that can't be replaced
  // The old version is deleted; the new one can be made again from the player's work, such as an image.
  Derived,
  Spare,  // the old version stays as PATH.old; the server can send the new one again
};

// Saves a file, and creates missing folders. If the same file is saved again before it was written, only the
// newest version is written. The function "make" creates the bytes when they are needed, on the writing
// thread or for a reader. If it throws, the file isn't changed.
void Save(const std::string& path, std::string bytes, Previous previous = Previous::Drop);
void Save(const std::string& path, std::function<std::string()> make, Previous previous = Previous::Drop);
// Also calls "done" in a later frame, unless the owner is null or destroyed, with true if the file holds
// these bytes or newer ones.
void Save(Ref<const Tracked> owner, const std::string& path, std::function<std::string()> make,
          Previous previous, std::function<void(bool)> done);

// Saves that are made while an object of this class exists reach the disk together, when the last such object
// is destroyed: after a crash or on a full disk, either all files are new or none. For changes that belong
// together, such as a reward and the note that it was claimed. Files that are deleted in the same scope are
// removed after the saves, and stay if the saves fail (see Delete() for an exception). A crash in between can
// leave some of them.
class Together {
public:
  Together();
  ~Together();
  Together(const Together&) = delete;
};

// Receives the bytes of a file and returns whether they are valid.
using Use = std::function<bool(const std::string& bytes)>;
// Loads the newest valid version of a file. If "use" rejects the newest one, renames it to PATH.bad and tries
// the previous version. Returns Missing if there is no valid version.
Found TryLoad(const std::string& path, const Use& use);
// Like TryLoad(), for files without which the game can't start. If the file is unreadable, calls
// TellUnreadable(). Returns false if there is no valid version, so that the game starts with new data.
bool Load(const std::string& path, const Use& use);
// Calls Hooks::endUnreadable. Without that hook, the next save renames the unreadable file to .bad.
void TellUnreadable(const std::string& path);

// Deletes a file and its copies. On a full disk, a file with Previous::Derived can be deleted before the
// saves of the same Together scope, to make room for them.
void Delete(const std::string& path, Previous previous = Previous::Drop);
void DeleteFolder(const std::string& path);

bool IsIdle();      // returns whether all requests are finished or have failed
void WaitForAll();  // blocks until all requests are finished; the end of the program waits for them, too
// Tries again to write all saves that have failed, and reserves some space for the next time that the disk is
// full. Called regularly, and when everything is to be saved. Only the first failure of a save is reported.
void TryAgain();
bool HasRefusedWork();  // whether some of the player's work couldn't be written yet; images don't count
int CountRefused();     // number of saves of any kind that have failed and are kept in memory

// Steps before which a test can simulate an error, see Hooks::fault.
enum class Step : std::uint8_t { Write, Flush, KeepPrevious, Replace, Delete };

// Functions that other parts of the program provide. All except endUnreadable run on the writing thread.
struct Hooks {
  // Called when the disk is full, or when it refuses the player's work for another reason.
  std::function<void(bool isFull)> tellRefused;
  // Writes data that must be on the disk before the player's work. Returns 0 or the system's error number.
  std::function<int()> flushFirst;
  // Writes a file in another way, if the usual way fails although the disk isn't full. Returns whether that
  // worked.
  std::function<bool(const std::string& path, const std::string& bytes)> writeOtherwise;
  // For tests. Returns an error number for this step (ENOSPC: the disk is full), or 0 to continue. A test can
  // also end the process here, to leave a half-finished write.
  std::function<int(Step step, const std::string& path)> fault;
  // Ends the program, because it would otherwise start with new data and overwrite what can't be read. Can be
  // called on any thread.
  std::function<void(const std::string& path)> endUnreadable;
};
void ChangeHooks(const std::function<void(Hooks& hooks)>& change);
void SetFault(std::function<int(Step step, const std::string& path)> fault);

// Checks a name that comes from outside. Returns it unchanged if it can be used as a file name, or "" if it
// is a path, is too long or contains characters that file systems refuse.
std::string SafeName(std::string_view name);

}  // namespace engine::Files

namespace engine {
using Files::SafeName;
}
