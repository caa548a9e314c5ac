#pragma once

#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "framework/RoutineRunner.h"
#include "sdk/LateAnswers.h"

namespace vessa {

// Questions to the phone that it answers later. Those with the same key go one after the other, since nothing
// else tells whose answer it is. Each is answered once: a phone that says nothing for too long has failed.
template <class T>
class PhoneCalls : public Tracked {
public:
  using Owner = Ref<const Tracked>;
  using Answer = std::function<void(const T&)>;
  using Send = std::function<bool()>;  // false: the phone refuses

  static constexpr float longestWait = 20;  // seconds
  static constexpr float longestForgotten = 60;

  explicit PhoneCalls(T failure) : m_failure(std::move(failure)) {}

  void Ask(const std::string& key, Owner owner, Answer answer, Send send)
  {
    std::deque<Call>& calls = m_calls[key];
    calls.push_back({std::move(send), {{std::move(owner), std::move(answer)}}});
    if (calls.size() == 1)
      Begin(key);
  }
  // What is on its way already answers this one too.
  void Join(const std::string& key, Owner owner, Answer answer, Send send)
  {
    std::deque<Call>& calls = m_calls[key];
    if (calls.empty() || calls.back().isForgotten)
      return Ask(key, std::move(owner), std::move(answer), std::move(send));
    calls.back().listeners.push_back({std::move(owner), std::move(answer)});
  }
  // The phone's answer to the first of them.
  void Give(const std::string& key, const T& answer)
  {
    const bool isLate = m_lateAnswers[key].Skip();
    if (!isLate && m_calls.contains(key))
      End(key, answer);
  }
  // Another player: all of these have failed, and no answer that is still on its way is taken for his.
  void Forget()
  {
    std::vector<Call> forgotten;
    for (auto& [key, calls] : m_calls) {
      for (Call& call : calls)
        forgotten.push_back(call);
      calls.resize(1);
      calls.front().listeners.clear();
      calls.front().isForgotten = true;
      EndAfter(longestForgotten, key);
    }
    for (const Call& call : forgotten)
      Tell(call, m_failure);
  }

private:
  struct Listener {
    Owner owner;
    Answer answer;
  };
  struct Call {
    Send send;
    std::vector<Listener> listeners;
    bool isForgotten = false;
    Routine timer = {};
  };

  void Begin(const std::string& key)
  {
    const Send send = m_calls[key].front().send;
    m_lateAnswers[key].OnAsk();
    EndAfter(send() ? longestWait : 0, key);
  }
  void EndAfter(float seconds, const std::string& key)
  {
    Routine& timer = m_calls[key].front().timer;
    timer.Stop();
    timer = RoutineRunner::DelayDoAction(this, seconds, true, [=, this] {
      if (seconds > 0)
        m_lateAnswers[key].OnGiveUp();
      End(key, m_failure);
    });
  }
  void End(const std::string& key, const T& answer)
  {
    const auto calls = m_calls.find(key);
    Call call = std::move(calls->second.front());
    calls->second.pop_front();
    call.timer.Stop();
    if (calls->second.empty())
      m_calls.erase(calls);
    else
      Begin(key);
    Tell(call, answer);
  }
  static void Tell(const Call& call, const T& answer)
  {
    for (const Listener& listener : call.listeners) {
      if (listener.answer && listener.owner)
        listener.answer(answer);
    }
  }

  const T m_failure;
  std::map<std::string, std::deque<Call>> m_calls;  // the first of each key is on its way
  std::map<std::string, LateAnswers> m_lateAnswers;
};

}  // namespace vessa
