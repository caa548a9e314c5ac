#include "picture/SavePicRenderController.h"

#include "app/Panel_LoadingMask.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Templates.h"
#include "framework/OwnedCallback.h"
#include "picture/PaintRecoverTools.h"
#include "ui/pictures/IRenderImageObject.h"

namespace vessa {

using ScreenOpeners::Card;

static constexpr float longestWait = 10;

Vec2Int SavePicRenderController::CalcRenderSize(Vec2 size, bool useHighResolution)
{
  const int width = useHighResolution ? 1024 : 512;
  return {width, int(size.y / size.x * float(width))};
}

void SavePicRenderController::RenderPic(const Card& card, OnFinish onFinish)
{
  if (m_isRenderingPic) {
    Log::Error("SavePicRenderController: another card is being drawn");
    return onFinish(nullptr);
  }
  Run(Render(card, std::move(onFinish)));
}

namespace {

// A canvas that only its own camera draws. It is destroyed with the rendering, even if that is cancelled.
struct Stage {
  SceneObject& top = Scenes::Root().AddChild("card");
  Camera& camera = top.Add<Camera>();
  SceneObject& canvas = top.AddChild("canvas");

  Stage()
  {
    camera.SetEnabled(false);  // draws only in Draw()
    camera.m_layers = 0;
    canvas.Add<Canvas>().SetCamera(&camera);
  }
  ~Stage() { top.Destroy(); }
  Stage(const Stage&) = delete;

  // Draws the card so that it fills an image of the given size in pixels.
  void Draw(SceneObject& card, Vec2 size, Vec2Int pixels)
  {
    camera.SetTarget(RenderTarget::Make(pixels.x, pixels.y));
    canvas.Get<Canvas>()->SetCamera(&camera);
    Place place = card.GetPlace();
    place.anchorMin = place.anchorMax = place.pivot = {0.5f, 0.5f};
    place.position = {};
    const float scale = canvas.GetRect().width / size.x;
    place.scale = {scale, scale, 1};
    card.SetPlace(place);
    camera.GetTarget()->Clear();
    camera.Draw();
  }
};

}  // namespace

// Converts the premultiplied alpha of drawn images into the plain alpha that image files have.
static Pixels Unmultiply(Pixels image)
{
  for (std::size_t i = 0; i < image.bytes.size(); i += 4) {
    const int alpha = image.bytes[i + 3];
    for (int channel = 0; alpha > 0 && alpha < 255 && channel < 3; ++channel)
      image.bytes[i + channel] = std::uint8_t(std::min(255, image.bytes[i + channel] * 255 / alpha));
  }
  return image;
}

Routine SavePicRenderController::Render(Card card, OnFinish onFinish)
{
  m_isRenderingPic = true;
  std::shared_ptr<const Pixels> image;
  {
    Stage stage;
    SceneObject* const object = Templates::Make(card.templateName, stage.canvas);
    auto* const content = object ? object->Get<IRenderImageObject>() : nullptr;
    const double end = Clock::GameTime() + longestWait;
    if (content)
      content->SetData(card.data, true);
    while (content && !content->IsPictureLoadFinish() && Clock::GameTime() < end)
      co_yield Frames{1};
    if (content && content->IsPictureLoadFinish()) {
      Canvas::SolveLayout(*object);
      const Vec2 size = content->GetSize();
      stage.Draw(*object, size, CalcRenderSize(size, card.useHighResolution));
      co_yield Frames{1};
      image = std::make_shared<const Pixels>(Unmultiply(stage.camera.GetTarget()->Read()));
    }
  }
  m_isRenderingPic = false;
  onFinish(std::move(image));
}

void RenderAndSendCard(const Tracked* owner, ScreenOpeners::ImagePlace place, const Card& card,
                       const ScreenOpeners::Answer& onFinish)
{
  const int mask = Panel_LoadingMask::ShowView(
      {.closeBtnInterval = 1, .closeViewInterval = longestWait, .closewhenAppResume = true});
  const auto finish = [mask, onFinish = OwnedBy(owner, onFinish)](bool success) {
    Panel_LoadingMask::HideView(mask);
    onFinish(success);
  };
  SavePicRenderController* const controller = SavePicRenderController::Instance();
  const auto send = [=, fileName = card.fileName](const std::shared_ptr<const Pixels>& image) {
    const auto make = [image] { return image ? EncodePng(*image) : std::string(); };
    ScreenOpeners::SendImage(controller, place, {fileName, make}, finish);
  };
  PaintRecoverTools::MendPics(controller, card.works, [=] { controller->RenderPic(card, send); });
}

}  // namespace vessa
