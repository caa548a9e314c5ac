#pragma once

#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "framework/tasks/RoutineRunner.h"
#include "sdk/LateAnswers.h"

namespace vessa {

// Requests to the phone, which answers them later. Requests with the same key are sent one after the other,
// since nothing else shows which request an answer belongs to. Each request is answered once, even if the
// phone refuses it or doesn't answer in time, unless its owner is null or destroyed.
template <class T>
class PhoneCalls : public Tracked {
public:
  using Owner = Ref<const Tracked>;
  using Answer = std::function<void(const T&)>;
  using Send = std::function<bool()>;  // returns false if the phone refuses the request

  static constexpr float longestWait = 20;  // timeout in seconds
  static constexpr float longestForgotten = 60;

  // "refusal" is the answer to refused requests, "silence" the answer after a timeout. With one argument,
  // both are the same.
  explicit PhoneCalls(T refusal) : PhoneCalls(refusal, refusal) {}
  PhoneCalls(T refusal, T silence) : m_refusal(std::move(refusal)), m_silence(std::move(silence)) {}

  void Ask(const std::string& key, Owner owner, Answer answer, Send send)
  {
    std::deque<Call>& calls = m_lines[key].calls;
    calls.push_back({std::move(send), {{std::move(owner), std::move(answer)}}});
    if (calls.size() == 1)
      Begin(key);
  }
  // Like Ask(), but shares the answer to the last pending request with this key, if there is one.
  void Join(const std::string& key, Owner owner, Answer answer, Send send)
  {
    std::deque<Call>& calls = m_lines[key].calls;
    if (calls.empty() || calls.back().isForgotten)
      return Ask(key, std::move(owner), std::move(answer), std::move(send));
    calls.back().listeners.push_back({std::move(owner), std::move(answer)});
  }
  // Passes the phone's answer to the oldest request with this key. After a timeout the next answer is
  // dropped, since it may belong to the request that has timed out.
  void Give(const std::string& key, const T& answer)
  {
    const auto line = m_lines.find(key);
    if (line == m_lines.end())
      return;
    const bool isLate = line->second.lateAnswers.Skip();
    if (!isLate && !line->second.calls.empty())
      End(key, answer);
    else
      DropUnneeded(key);
  }
  // Ends all requests as if they had timed out, because another player has signed in or nobody is signed in
  // any more. Answers that arrive later are ignored.
  void Forget()
  {
    std::vector<Call> forgotten;
    for (auto& [key, line] : m_lines) {
      if (line.calls.empty())
        continue;
      forgotten.insert(forgotten.end(), line.calls.begin(), line.calls.end());
      line.calls.resize(1);
      line.calls.front().listeners.clear();
      line.calls.front().isForgotten = true;
      EndAfter(longestForgotten, key);
    }
    for (const Call& call : forgotten)
      Tell(call, m_silence);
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
  // The requests with the same key.
  struct Line {
    std::deque<Call> calls;  // the first one has been sent, the others wait
    LateAnswers lateAnswers;
  };

  void Begin(const std::string& key)
  {
    Line& line = m_lines[key];
    const Send send = line.calls.front().send;
    line.lateAnswers.OnAsk();
    EndAfter(longestWait, key);  // started before sending, since the phone may answer immediately
    if (!send())
      EndAfter(0, key);
  }
  void EndAfter(float seconds, const std::string& key)
  {
    Routine& timer = m_lines[key].calls.front().timer;
    timer.Stop();
    timer = RoutineRunner::DelayDoAction(this, seconds, true, [=, this] {
      if (seconds > 0)
        m_lines[key].lateAnswers.OnGiveUp();
      End(key, seconds > 0 ? m_silence : m_refusal);
    });
  }
  void End(const std::string& key, const T& answer)
  {
    std::deque<Call>& calls = m_lines[key].calls;
    Call call = std::move(calls.front());
    calls.pop_front();
    call.timer.Stop();
    if (calls.empty())
      DropUnneeded(key);
    else
      Begin(key);
    Tell(call, answer);
  }
  // Removes the key if it has no requests and no late answer is expected. Each batch of changes has a new
  // key, so unused ones would pile up.
  void DropUnneeded(const std::string& key)
  {
    const auto line = m_lines.find(key);
    if (line->second.calls.empty() && !line->second.lateAnswers.AreOwed())
      m_lines.erase(line);
  }
  static void Tell(const Call& call, const T& answer)
  {
    for (const Listener& listener : call.listeners) {
      if (listener.answer && listener.owner)
        listener.answer(answer);
    }
  }

  const T m_refusal, m_silence;
  std::map<std::string, Line> m_lines;  // pending requests by their key
};

}  // namespace vessa
