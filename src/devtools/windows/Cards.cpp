#include "activities/cards/FlipCardActivityProxy.h"
#include "activities/cards/Panel_ActvityFlipDetailView.h"
#include "activities/cards/Panel_CardView.h"
#include "devtools/WindowSamples.h"
#include "engine/drawing/Resources.h"
#include "engine/scene/Templates.h"
#include "ui/windows/UIManager.h"

namespace vessa {

// Shows a card large. The card is created on the main window and destroyed when the view closes.
static void ShowCard()
{
  SceneObject& main = UIManager::Instance()->GetWindow("GameMainWindow")->GetObject();
  PlayingCard* const card = Templates::Make("ui/FlipCard", main)->Get<PlayingCard>();
  card->ShowPicture("cat");
  Panel_CardView::ShowView(
      card, {.card = card, .button = "Paint", .sound = "UI_Card_Turn", .onClose = [card](bool) {
               card->GetObject().Destroy();
             }});
}

void AddCardWindows()
{
  const WindowSample::Event flipCards{
      "FlipCards", [] { return FlipCardActivityProxy::Get()->GetRunningActivity() != nullptr; }};
  const auto showTable = [] {
    Panel_ActvityFlipDetailView::Enter(FlipCardActivityProxy::Get()->GetRunningActivity()->id);
  };
  // Loads the card's template first. In the game, the window with all cards has done that already.
  const auto showCard = [] { Resources::Preload({"ui/FlipCard"}, UIManager::Instance(), &ShowCard); };
  WindowSamples::Add({{.window = "Panel_ActvityFlipDetailView", .open = showTable, .event = flipCards},
                      {.window = "Panel_CardView", .open = showCard, .event = flipCards}});
}

}  // namespace vessa
