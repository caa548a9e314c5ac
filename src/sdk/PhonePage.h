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

// What lies over the game where a phone shows a page of its own: a game that only stands still looks like a
// crash. On a page with a place for it, a film that ships with the game plays: as the game stands still
// meanwhile, it is read here, picture by picture.
class PhonePage {
public:
  PhonePage();
  ~PhonePage();

  void Show(const std::string& templateName, float seconds);
  void Step();  // in each frame
  void Hide();

private:
  void OpenFilm(SceneObject& place);
  void PlayFilm(double seconds);  // up to this place
  void ShowPicture();

  Ref<SceneObject> m_object;
  std::unique_ptr<video::Decoder> m_film;  // null: there is none
  std::shared_ptr<Texture> m_picture;
  double m_start = 0, m_end = 0;
};

}  // namespace vessa
