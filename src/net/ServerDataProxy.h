#pragma once

#include "data/DataProxy.h"
#include "data/GamePrefs.h"
#include "engine/base/Pool.h"
#include "net/NetLoadTypes.h"

namespace vessa {

// A set of server data. It can be large, so other threads read and write its archives.
class ServerDataProxy : public VitalDataProxy {
public:
  using Answer = std::function<void(NetLoadResponseType result)>;

protected:
  using VitalDataProxy::VitalDataProxy;

  // What an answer has changed, see NetDataManager::SaveSoon.
  void SaveSoon();
  // What needs no request is answered in the next frame all the same. Empty: nobody waits for it.
  void AnswerSoon(Answer onFinish, NetLoadResponseType result);

  // "read" runs beside the main thread and is told whether an older version has stored the data.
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
  // Older versions kept their text enciphered, some as a preference. Nothing there: the record's defaults.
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
  // Written anew, it is of the present version.
  bool DoPatch(int, int) override
  {
    MarkDirty();
    WriteToFile();
    return true;
  }
};

}  // namespace vessa
