#pragma once

#include <string>

#include "data/BaseSaveData.h"
#include "data/PlayerRecords.h"
#include "engine/base/Json.h"
#include "engine/base/Ref.h"
#include "engine/files/Files.h"
#include "framework/DataSets.h"

namespace vessa {

// A data set of the player, with a version that older saves are brought up to.
class VitalDataProxy : public IDataSet, public Tracked {
public:
  void MarkDirty() { m_isDirty = true; }
  bool IsDirty() const { return m_isDirty; }
  bool IsDone() const override { return m_isDone; }

protected:
  // The name stands in the players' preferences and never changes, whatever the class is called.
  explicit VitalDataProxy(std::string name, int defineVersion = 1)
      : m_name(std::move(name)), m_defineVersion(defineVersion)
  {
  }
  void ClearDirty() { m_isDirty = false; }
  void SetDone();

  bool IsOldVersion() const { return GetDataVersion() < m_defineVersion; }
  int GetDataVersion() const;  // of what is stored, from 1 on; what was never stored has the present one
  void SetDataVersion(int version);
  // One step from an old version to the next. False: the reason is logged, and the step comes again at the
  // next start.
  virtual bool DoPatch(int oldVersion, int newVersion) { return (void)oldVersion, (void)newVersion, true; }
  void CheckVersion();

  // Archives are JSON, enciphered where a pass phrase is used; some of the plain ones were so in their first
  // version. A damaged one is set aside and its last good copy read. A BaseSaveData is brought up to its
  // present version.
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
