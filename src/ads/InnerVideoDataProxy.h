#pragma once

#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "framework/DataSets.h"

namespace vessa {

struct NetLoadRequest;

// One of our own videos, which advertises another app.
struct InnerVideo {
  std::string name;
  std::string jumpUrl;     // page that a click on the video opens
  bool isInstall = false;  // whether the player has installed the app
  std::string path = {};   // empty if the video isn't on this device
};

// Keeps our own videos, which are played if the phone has no ad. Until the server's catalogue arrives, these
// are the videos that ship with the game. After that, the missing videos of the catalogue are downloaded.
// Videos for apps that aren't installed are played first, then the one that was watched longest ago.
class InnerVideoDataProxy : public IDataSet, public Tracked {
public:
  static InnerVideoDataProxy* Get();  // null until the data set is created

  void Init() override;
  void Load() override;

  bool HasWaitVideo() const { return !m_waiting.empty(); }
  // returns the next video, or nothing; the video is available again after PutBack()
  std::optional<InnerVideo> Take();
  void PutBack(const std::string& name);
  // Removes a video that can't be played. A downloaded one is downloaded again when the next catalogue
  // arrives.
  void Drop(const std::string& name);

private:
  void OnRefreshNetGlobalConfig();
  void SetCatalogue(const std::string& text);
  void DeleteUnlisted() const;
  InnerVideo* Find(const std::string& name);
  void Announce();
  void DownloadNext();
  void OnDownloaded(const std::string& name, const NetLoadRequest& request);

  std::vector<InnerVideo> m_catalogue;
  // names of the videos that can be played; new ones come first, watched ones last
  std::deque<std::string> m_waiting;
  std::deque<std::string> m_missing;
  std::string m_loading;  // name of the video that is being downloaded; empty if there is none
  bool m_wasReady = false;
};

}  // namespace vessa
