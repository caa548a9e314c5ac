#include "activities/cards/CardBoard.h"
#include "activities/cards/Panel_CardView.h"
#include "engine/Templates.h"
#include "ui/UIManager.h"

namespace vessa {

void RegisterCards()
{
  Templates::Register<CardBoard>();
  Templates::Register<PlayingCard>();
  UIManager::RegisterWindow<Panel_CardView>();
}

}  // namespace vessa
