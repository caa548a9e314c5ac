#pragma once

#include <algorithm>
#include <iterator>
#include <string>
#include <vector>

#include "data/DataProxy.h"
#include "data/GamePrefs.h"
#include "engine/base/DateTime.h"
#include "engine/base/Pool.h"
#include "net/NetLoadTypes.h"
#include "net/RecordStore.h"

namespace vessa {

// Base class for data that comes from the server. Archives are written on a background thread. LoadBeside()
// also reads large ones there.
class ServerDataProxy : public VitalDataProxy {
public:
  using Answer = std::function<void(NetLoadResponseType result)>;

protected:
  using VitalDataProxy::VitalDataProxy;

  // Marks the data as changed and saves it soon, see NetDataManager::SaveSoon().
  void SaveSoon();
  // Reports a result in a later frame, although no request was sent. onFinish may be empty.
  void AnswerSoon(Answer onFinish, NetLoadResponseType result);

  // Calls "read" on a background thread, then "take" with its result on the main thread. The argument of
  // "read" is true if an older version of the game has saved the data.
  template <class Read, class Take>
  void LoadBeside(Read read, Take take)
  {
    Pool::Run(
        this, [read, isOld = IsOldVersion()] { return read(isOld); },
        [this, take](auto stored) {
          take(std::move(stored));
          SetDone();
          CheckVersion();
        });
  }
  // Reads an archive. Older versions saved it encrypted, and some saved it as a preference. Returns a default
  // record if nothing is stored.
  template <class Record>
  static Record ReadArchive(const std::string& path, bool isOldVersion, const std::string& oldKey)
  {
    Record record;
    const std::string text = isOldVersion ? GamePrefs::GetString(oldKey) : "";
    if (text.empty() || !FromJson(DecryptArchive(text), record))
      LoadArchive(path, record, isOldVersion);
    return record;
  }

  // Adds the older pictures of the previous list to "names", the newly loaded first page of the same list.
  // "newest" is the last day of the previous list. Pages contain whole days. If days are missing between both
  // lists, nothing is added, and the next pages bring the older pictures again. They also bring pictures
  // whose date is unknown.
  template <class Picture>
  static void AddOlder(std::vector<std::string>& names, const std::vector<std::string>& previous,
                       DateTime newest, const RecordStore<Picture>& pictures)
  {
    const DateTime oldest =
        names.empty() ? newest.AddDays(1) : pictures.Find(names.back())->unlockDate.Date();
    if (newest.AddDays(1) < oldest)
      return;
    std::ranges::copy_if(previous, std::back_inserter(names), [&](const std::string& name) {
      const auto picture = pictures.Find(name);
      return picture && picture->unlockDate < oldest && picture->unlockDate > DateTime();
    });
  }

private:
  // Converts the data of an older version by saving it again.
  bool DoPatch(int, int) override
  {
    MarkDirty();
    WriteToFile();
    return true;
  }
};

}  // namespace vessa
