#pragma once

#include <string>

#include "data/BaseSaveData.h"
#include "data/PlayerRecords.h"
#include "engine/base/Json.h"
#include "engine/base/Ref.h"
#include "engine/files/Files.h"
#include "framework/DataSets.h"

namespace vessa {

// Base class of the player's data sets. It stores a format version and updates older saves step by step.
class VitalDataProxy : public IDataSet, public Tracked {
public:
  void MarkDirty() { m_isDirty = true; }
  bool IsDirty() const { return m_isDirty; }
  bool IsDone() const override { return m_isDone; }

protected:
  // The name is part of a preference key on the players' devices, so it must never change, even if the class
  // is renamed.
  explicit VitalDataProxy(std::string name, int defineVersion = 1)
      : m_name(std::move(name)), m_defineVersion(defineVersion)
  {
  }
  void ClearDirty() { m_isDirty = false; }
  void SetDone();

  bool IsOldVersion() const { return GetDataVersion() < m_defineVersion; }
  // Returns the version of the stored data, from 1 on, or the current version if nothing was ever stored.
  int GetDataVersion() const;
  void SetDataVersion(int version);
  // Updates the data from one version to the next. Return false after logging the reason if this isn't
  // possible now; the update is tried again at the next start.
  virtual bool DoPatch(int oldVersion, int newVersion) { return (void)oldVersion, (void)newVersion, true; }
  void CheckVersion();

  // Reads an archive: a JSON text, which may be encrypted. Some archives that are plain now were encrypted in
  // their first version, so both forms are accepted. A damaged file is set aside and its last good copy is
  // read. A record derived from BaseSaveData is updated to its current version. Returns false and leaves
  // "record" unchanged if there is no valid file.
  template <class Record>
  static bool LoadArchive(const std::string& path, Record& record, bool isEncrypted = false)
  {
    const auto use = [&](const std::string& bytes) {
      const std::string text = isEncrypted || !bytes.starts_with('{') ? DecryptArchive(bytes) : bytes;
      Record read;
      if (text.empty() || !FromJson(text, read))
        return false;
      if constexpr (std::derived_from<Record, BaseSaveData>) {
        read.OnDeSerialize();
        read.Check();
      }
      record = std::move(read);
      return true;
    };
    return PlayerRecords::Holds(path) ? Files::Load(path, use)
                                      : Files::TryLoad(path, use) == Files::Found::There;
  }
  template <class Record>
  static void SaveArchive(const std::string& path, Record record, bool isEncrypted = false)
  {
    Files::Save(
        path,
        [record = std::move(record), isEncrypted] {
          const std::string text = ToJson(record);
          return isEncrypted ? EncryptArchive(text) : text;
        },
        Files::Previous::Keep);
  }

  static std::string DecryptArchive(const std::string& text);
  static std::string EncryptArchive(const std::string& text);

private:
  std::string m_name;
  int m_defineVersion;
  bool m_isDirty = false;
  bool m_isDone = false;
};

}  // namespace vessa
