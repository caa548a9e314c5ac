#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/app/Application.h"
#include "framework/events/Opening.h"
#include "sample/SampleServer.h"

namespace vessa {

// Calls a function before each start of a WholeGame, for example to set the clock or settings, as long as
// this object exists.
class BeforeStart {
public:
  explicit BeforeStart(std::function<void()> prepare) { m_prepare = std::move(prepare); }
  ~BeforeStart() { m_prepare = nullptr; }

private:
  friend struct WholeGame;
  static inline std::function<void()> m_prepare;
};

// Starts the complete game with a sample server and waits for the main window. Most tests of the app use it.
struct WholeGame : Tracked {
  // If pictureCount isn't 0, the server has that many pictures and sends them all at once. The fault applies
  // from the start. "change" can modify the server's content.
  explicit WholeGame(const RunOptions& options = {}, int pictureCount = 0, const SampleFault& fault = {},
                     const std::function<void(SampleContent&)>& change = {});

  void Pass(float seconds);
  bool WaitFor(const std::string& window, float seconds = 10);
  bool IsShown(const std::string& window) const;
  bool IsVisible(const char* path) const;
  void GoBack();
  // Opens a picture by the same event as a touch in a list.
  static void Touch(const std::string& picture, PicViewType type = PicViewType::Gallery);
  // Returns the place of a picture's thumbnail on the screen.
  static Rect FindThumbnail(IPictureWindowAgent& list, const std::string& picture);
  // Waits up to 5 seconds for the picture's thumbnail. Returns whether it is shown.
  bool ShowsThumbnail(IPictureWindowAgent& list, const std::string& picture);
  void TapThumbnail(IPictureWindowAgent& list, const std::string& picture);
  // Waits for the painting screen. Returns whether it shows this picture and the main window is hidden.
  bool IsPainting(const std::string& picture);
  // Chooses a colour and touches one of its unpainted areas. Returns whether the area was painted.
  bool TakesPaint();
  void PaintAll();
  void Finish();  // paints all areas and waits for the finish screen and its animations

  std::shared_ptr<SampleServer> server;
  Application app;
  // names of the gallery's downloadable pictures: those that can be opened at once, and those that must be
  // unlocked
  std::vector<std::string> open, locked;
};

}  // namespace vessa
