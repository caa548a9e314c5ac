#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <string>

#include "engine/base/Json.h"
#include "framework/Engine.h"

namespace vessa {

// Simulates a cloud account with a folder on this machine, which has one file per document. Games with
// different data folders act as the player's devices and can use the account at the same time, since changes
// are made under a lock. Slow, so use background threads.
class CloudAccount {
public:
  explicit CloudAccount(std::string folder) : m_folder(std::move(folder)) {}
  // Returns the folder that contains the accounts. Main thread only.
  static std::string GetPlace();

  bool Create();        // creates the folder if it is missing
  bool Exists() const;  // false before Create() and after a deletion; changes are refused then
  bool Delete();

  // "content" is empty if the document doesn't exist or is damaged. A damaged file is renamed. Returns false
  // if the file can't be read or the account was deleted.
  bool Read(const std::string& document, JsonValue& content);
  // Changes a document, unless "change" returns false. Also stores "time" (in seconds since 1970) in the main
  // document, which is "users" for "users.picList". Returns false if "change" does, if the account was
  // deleted or if a file can't be read or written.
  bool Change(const std::string& document, std::int64_t time,
              const std::function<bool(JsonValue& content)>& change);
  // Whether this device hasn't read the present version of the main document yet. Also true if another device
  // has just deleted the account.
  bool HasNews(const std::string& document);

private:
  std::string PathOf(const std::string& document) const { return m_folder + "/" + document + ".json"; }
  std::string GetState(const std::string& document) const;
  bool ReadFile(const std::string& document, JsonValue& content) const;
  bool WriteFile(const std::string& document, const JsonValue& content) const;

  const std::string m_folder;
  std::mutex m_mutex;
  // last version of the main document that this device has read, including its own changes since then; see
  // GetState()
  std::string m_known;
};

}  // namespace vessa
