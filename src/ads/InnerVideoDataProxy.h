#pragma once

#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "framework/DataSets.h"

namespace vessa {

struct NetLoadRequest;
struct RefreshNetGlobalConfigArgs;

// A film of our own, which advertises an app.
struct InnerVideo {
  std::string name;
  std::string jumpUrl;     // where its touch leads
  bool isInstall = false;  // the player has the app
  std::string path = {};   // empty: it isn't here
};

// The films that can play where the phone has no video: those that ship with the game until the server's list
// comes, then the listed ones, which are downloaded. Apps that the player doesn't have go first, then what
// was seen longest ago.
class InnerVideoDataProxy : public IDataSet, public Tracked {
public:
  static InnerVideoDataProxy* Get();  // null before its data set was made

  void Init() override;
  void Load() override;

  bool HasWaitVideo() const { return !m_waiting.empty(); }
  std::optional<InnerVideo> Take();  // nothing: there is none. It is asked for again only after PutBack
  void PutBack(const std::string& name);
  // It can't be played: a downloaded one is loaded again with the next list.
  void Drop(const std::string& name);

private:
  void OnRefreshNetGlobalConfig(const RefreshNetGlobalConfigArgs& args);
  void SetCatalogue(const std::string& text);
  void DeleteUnlisted() const;
  InnerVideo* Find(const std::string& name);
  void Announce();
  void DownloadNext();
  void OnDownloaded(const std::string& name, const NetLoadRequest& request);

  std::vector<InnerVideo> m_catalogue;
  std::deque<std::string> m_waiting;  // the next to play first
  std::deque<std::string> m_missing;
  std::string m_loading;  // empty: none
  bool m_wasReady = false;
};

}  // namespace vessa
