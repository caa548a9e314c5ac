#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "sdk/PhoneCalls.h"
#include "sdk/SDKRecords.h"

namespace vessa {

// Listeners for changes of cloud documents or of single keys in them, found by name.
class DocumentListeners {
public:
  using Owner = Ref<const Tracked>;
  using Answer = std::function<void(const JsonValue&)>;

  // Returns true if this is the first listener with this name.
  bool Add(const std::string& name, Owner owner, Answer answer)
  {
    const bool isFirst = !Has(name);
    m_listeners.push_back({name, std::move(owner), std::move(answer)});
    return isFirst;
  }
  // Returns true if the last listener with this name was removed.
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

// Pending requests and listeners for the player's cloud account.
struct CloudCalls {
  PhoneCalls<GetAccountResultInfo> fetches{{AccountResultType::Failed}};
  PhoneCalls<UpdateAccountResultInfo> writes{{AccountResultType::Failed}};
  PhoneCalls<DeleteAccountResultInfo> deletions{{.success = false}, {.success = false, .isKnown = false}};
  PhoneCalls<LoginPlatformResultInfo> players{{.result = LoginPlatformResult::Failed},
                                              {.result = LoginPlatformResult::Failed, .isKnown = false}};
  DocumentListeners documents, keys;

  // Ends all requests and listeners, because another player has signed in or nobody is signed in any more.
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
