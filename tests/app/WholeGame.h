#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/app/Application.h"
#include "framework/events/Opening.h"
#include "sample/SampleServer.h"

namespace vessa {

// The game as it is started, with the sample server, in front of its main window.
struct WholeGame : Tracked {
  static inline std::function<void()> beforeStart;  // for clock and settings
  // With a count the server has so many pictures, and lists them at once. It has the fault from the start.
  // The function changes what the server has.
  explicit WholeGame(const RunOptions& options = {}, int pictureCount = 0, const SampleFault& fault = {},
                     const std::function<void(SampleContent&)>& change = {});

  void Pass(float seconds);
  bool WaitFor(const std::string& window, float seconds = 10);
  bool IsShown(const std::string& window) const;
  bool IsVisible(const char* path) const;
  void GoBack();
  // As the lists tell it.
  static void Touch(const std::string& picture, PicViewType type = PicViewType::Gallery);
  // In a list that shows it.
  static Rect FindThumbnail(IPictureWindowAgent& list, const std::string& picture);
  bool ShowsThumbnail(IPictureWindowAgent& list, const std::string& picture);  // waits for it
  void TapThumbnail(IPictureWindowAgent& list, const std::string& picture);
  // Waits for the painting screen with this picture, and nothing of the lists behind it.
  bool IsPainting(const std::string& picture);
  // Chooses a colour and touches one of its rooms.
  bool TakesPaint();
  void PaintAll();
  void Finish();  // paints all, and lets the finish screen show its gift

  std::shared_ptr<SampleServer> server;
  Application app;
  std::vector<std::string> open, locked;  // pictures that only the server has, as the lists have them
};

}  // namespace vessa
