#pragma once

#include <deque>
#include <functional>
#include <string>
#include <unordered_set>

#include "data/PicData.h"
#include "framework/SceneSingleton.h"
#include "loading/DataManager.h"

namespace vessa {

// Downloads thumbnails, images and picture files that the player will probably see soon. There is one queue
// for each kind, which loads one file at a time. A failed download goes to the end of its queue and is
// retried as long as the game runs.
class GameAssetBackgroundLoader : public SceneSingleton<GameAssetBackgroundLoader> {
public:
  void LoadImageIcon(const std::string& picNameID);  // loads the unpainted thumbnail
  void LoadNetUIImage(const std::string& imageNameID, PicSourceType sType);
  void LoadImageData(const std::string& picNameID);  // The same picture can be in the queue several times.
  Event<std::string> act_onUIImageLoadSuccess;

  // Loads the scene of the open animated picture (its moving parts) and keeps it until the scene of another
  // picture is requested or StopLoadAPSceneBundleAndRelease() is called. Failed downloads are retried. A
  // second call for the same picture does nothing.
  void StartLoadAPSceneBundle(const std::string& picNameID);
  void StopLoadAPSceneBundleAndRelease();
  // null unless this picture's scene is loaded
  HeldAssetbundle GetAPSceneBundle(const std::string& picNameID) const;
  Event<std::string> onAPSceneBundle;  // raised with the picture's name when its scene is loaded

protected:
  void OnInit() override {}

private:
  struct Item {
    std::string nameID;
    PicSourceType sType = PicSourceType::Default;
  };
  struct Queue {
    void (*const fetch)(Ref<const Tracked> owner, const Item& item, std::function<void(bool)> onFinish);
    const float pause;  // seconds to wait after a failed download
    std::deque<Item> items = {};
    // queued names, to avoid loading a file twice; not used for picture files
    std::unordered_set<std::string> names = {};
    Routine routine = {};
  };

  void Add(Queue& queue, Item item);
  static Routine Fetch(GameAssetBackgroundLoader* self, Queue* queue);
  static Routine FetchScene(GameAssetBackgroundLoader* self);

  Queue m_imageIcons{[](auto owner, const Item& item, auto onFinish) {
                       DataManager::LoadImageIconFromNetInBackground(owner, item.nameID, onFinish);
                     },
                     3};
  Queue m_netUIImages{[](auto owner, const Item& item, auto onFinish) {
                        DataManager::LoadNetUIImageFromNetInBackground(owner, item.nameID, item.sType,
                                                                       onFinish);
                      },
                      3};
  Queue m_imageDatas{[](auto owner, const Item& item, auto onFinish) {
                       DataManager::LoadImageDataFromNetInBackground(owner, item.nameID, onFinish);
                     },
                     5};

  std::string m_picNameID;  // animated picture whose scene is being loaded or is kept; empty: none
  HeldAssetbundle m_apSceneBundleCache;
  Routine m_sceneRoutine;
};

}  // namespace vessa
