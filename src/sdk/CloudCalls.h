#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "sdk/PhoneCalls.h"
#include "sdk/SDKRecords.h"

namespace vessa {

// Who hears of each change of a document, by its name.
class DocumentListeners {
public:
  using Owner = Ref<const Tracked>;
  using Answer = std::function<void(const JsonValue&)>;

  // False: others listen to this document already.
  bool Add(const std::string& name, Owner owner, Answer answer)
  {
    const bool isFirst = !Has(name);
    m_listeners.push_back({name, std::move(owner), std::move(answer)});
    return isFirst;
  }
  // False: others are left, or there was none.
  bool Remove(const std::string& name, const Owner& owner)
  {
    const auto removed = std::erase_if(m_listeners, [&](const Listener& listener) {
      return listener.name == name && listener.owner == owner;
    });
    return removed > 0 && !Has(name);
  }
  void Tell(const std::string& name, const JsonValue& content) const
  {
    for (const Listener& listener : std::vector(m_listeners)) {
      if (listener.name == name && listener.owner)
        listener.answer(content);
    }
  }

private:
  struct Listener {
    std::string name;
    Owner owner;
    Answer answer;
  };
  bool Has(const std::string& name) const
  {
    return std::ranges::any_of(
        m_listeners, [&](const Listener& listener) { return listener.name == name && listener.owner; });
  }

  std::vector<Listener> m_listeners;
};

// What the game has asked of the player's account and waits for.
struct CloudCalls {
  PhoneCalls<GetAccountResultInfo> fetches{{AccountResultType::Failed}};
  PhoneCalls<UpdateAccountResultInfo> writes{{AccountResultType::Failed}};
  PhoneCalls<DeleteAccountResultInfo> deletions{{.success = false}, {.success = false, .isKnown = false}};
  PhoneCalls<LoginPlatformResultInfo> players{{.result = LoginPlatformResult::Failed},
                                              {.result = LoginPlatformResult::Failed, .isKnown = false}};
  DocumentListeners documents, keys;

  // Another player, or none.
  void Forget()
  {
    fetches.Forget();
    writes.Forget();
    deletions.Forget();
    players.Forget();
    documents = {};
    keys = {};
  }
};

}  // namespace vessa
