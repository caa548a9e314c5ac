#pragma once

#include "engine/app/Application.h"
#include "engine/kit/PictureSheet.h"

namespace engine {

// Steps the game and collects screenshots in one picture, at fixed intervals of game time.
class FilmStrip {
public:
  explicit FilmStrip(Application& app, float everySeconds = 0.05f, int columns = 8, int cellWidth = 270)
      : m_app(app), m_every(everySeconds), m_sheet(columns, cellWidth)
  {
  }
  void Record(float seconds);
  bool Save(const std::string& path) const { return m_sheet.Save(path); }

private:
  Application& m_app;
  float m_every;
  float m_time = 0;
  PictureSheet m_sheet;
};

}  // namespace engine
