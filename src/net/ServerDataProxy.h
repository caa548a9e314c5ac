#pragma once

#include <string>

#include "data/DataProxy.h"
#include "data/GamePrefs.h"
#include "engine/base/Pool.h"
#include "net/NetLoadTypes.h"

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
