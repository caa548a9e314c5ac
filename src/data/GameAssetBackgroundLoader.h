#pragma once

#include <deque>
#include <functional>
#include <string>
#include <unordered_set>

#include "data/DataManager.h"
#include "data/PicData.h"
#include "framework/SceneSingleton.h"

namespace vessa {

// Fetches what the player is about to see, one thing of each kind at a time and in the order in which they
// were asked for. What fails goes to the end of its queue, and is tried again as long as the game runs.
class GameAssetBackgroundLoader : public SceneSingleton<GameAssetBackgroundLoader> {
public:
  void LoadImageIcon(const std::string& picNameID);  // the unpainted thumbnail
  void LoadNetUIImage(const std::string& imageNameID, PicSourceType sType);
  void LoadImageData(const std::string& picNameID);  // as often as it is asked for
  Event<std::string> act_onUIImageLoadSuccess;

  // The scene of the animated picture that is open. It is held until another one is wanted, or none.
  void StartLoadAPSceneBundle(const std::string& picNameID);
  void StopLoadAPSceneBundleAndRelease();
  HeldAssetbundle GetAPSceneBundle(const std::string& picNameID) const;  // null: it isn't here
  Event<std::string> onAPSceneBundle;                                    // it has come

protected:
  void OnInit() override {}

private:
  struct Item {
    std::string nameID;
    PicSourceType sType = PicSourceType::Default;
  };
  struct Queue {
    void (*const fetch)(Ref<const Tracked> owner, const Item& item, std::function<void(bool)> onFinish);
    const float pause;  // in seconds, after a failure
    std::deque<Item> items = {};
    std::unordered_set<std::string> names = {};  // of those that are fetched only once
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

  std::string m_picNameID;  // whose scene is wanted
  HeldAssetbundle m_apSceneBundleCache;
  Routine m_sceneRoutine;
};

}  // namespace vessa
