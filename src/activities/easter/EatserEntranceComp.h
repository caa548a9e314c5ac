#pragma once

#include "activities/common/CountDownComp.h"
#include "activities/easter/EggPicture.h"

namespace vessa {

// Beside a text on a way to Easter week: how long it still lasts.
class EatserEntranceComp : public CountDownComp {
public:
  static void AddPlaces();  // an entrance and a banner in the gallery, and the link

  void OnEnabled() override;

private:
  bool m_reports = false;  // when it is seen for the first time

  REFLECT_FIELDS_FROM(EatserEntranceComp, CountDownComp, m_reports)
};

// Beside an EggPicture that only explains something: an egg that nobody has made.
class EggSample : public Component {
public:
  void OnCreated() override;

private:
  int m_scene = 0, m_color = -1, m_pattern = -1, m_face = -1, m_sticker = -1;
  Vec2 m_place;  // of the sticker

  REFLECT_FIELDS(EggSample, m_scene, m_color, m_pattern, m_face, m_sticker, m_place)
};

}  // namespace vessa
