#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <string>

#include "engine/base/Json.h"
#include "framework/Engine.h"

namespace vessa {

// An account, as a folder of this machine with a file for each document. The games of several data folders,
// which stand for a player's devices, use it at once: each change is made under a lock. For workers.
class CloudAccount {
public:
  explicit CloudAccount(std::string folder) : m_folder(std::move(folder)) {}
  // Where the accounts of this game lie; on the main thread.
  static std::string GetPlace();

  bool Create();        // unless it is there already
  bool Exists() const;  // one that was deleted takes no changes any more
  bool Delete();

  // Empty where nobody has written yet, or the file was damaged and is set aside. False: it can't be read.
  bool Read(const std::string& document, JsonValue& content);
  // Also notes the time, in Unix seconds, in the document to which this one belongs: "users" for
  // "users.picList".
  bool Change(const std::string& document, std::int64_t time,
              const std::function<bool(JsonValue& content)>& change);
  // Whether another device has changed it since it was last read here, or has deleted the account.
  bool HasNews(const std::string& document);

private:
  std::string PathOf(const std::string& document) const { return m_folder + "/" + document + ".json"; }
  std::string GetState(const std::string& document) const;
  bool ReadFile(const std::string& document, JsonValue& content) const;
  bool WriteFile(const std::string& document, const JsonValue& content) const;

  const std::string m_folder;
  std::mutex m_mutex;
  std::string m_known;  // the state of the main document that this device has seen
};

}  // namespace vessa
