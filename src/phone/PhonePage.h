#pragma once

#include <memory>
#include <string>

#include "engine/drawing/Texture.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace video {
class Decoder;
}

namespace vessa {

// A page that covers the game while a phone would show its own page, such as an ad. Otherwise the paused game
// would look like a crash. If the page has an object "film", a video that ships with the game plays there.
// The page decodes the video itself, because the game is paused.
class PhonePage {
public:
  PhonePage();
  ~PhonePage();

  void Show(const std::string& templateName, float seconds);
  void Step();  // must be called in each frame
  void Hide();

private:
  void OpenFilm(SceneObject& place);
  void PlayFilm(double seconds);  // shows the picture that belongs to this time of the video
  void ShowPicture();

  Ref<SceneObject> m_object;
  std::unique_ptr<video::Decoder> m_film;  // null if there is no video
  std::shared_ptr<Texture> m_picture;
  double m_start = 0, m_end = 0;
};

}  // namespace vessa
