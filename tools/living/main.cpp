// make_living_frames NAME.npic NAME.aba WHATEVER_DRAWS_IT... fa_line_NAME.aba fa_color_NAME.aba
// Draws the moving thumbnails of an animated picture, one without and one with colours. Fails if the first
// frame differs from the still picture, or if something moves outside of its area. The program doesn't read
// the files WHATEVER_DRAWS_IT; as its inputs, they make the build run it again after they have changed.

#include <filesystem>

#include "common/Maker.h"
#include "engine/app/Application.h"
#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/base/Polygon.h"
#include "engine/base/Random.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "paint/APAnimationController.h"
#include "paint/APScene.h"
#include "paint/APTextureAnimAgent.h"
#include "paint/PaintController.h"

using namespace vessa;

namespace vessa {
void RegisterPaint();
}

namespace {

constexpr int frames = 24, thumbnail = 400, large = 1024;
constexpr float step = 0.15f;  // seconds of the animation between two frames

// Opens an animated picture in the game's own painting code and records its frames.
class Studio {
public:
  // Opens the picture in two stages. The animation shares the texture data of the opened painting,
  // so the first Wait has to end before LoadAPScene is called. Throws if either stage doesn't
  // finish in time, or if an area isn't awake once the scene is there.
  Studio(const std::string& name, const std::string& picture, const std::string& scene)
      : m_name(name), m_app({.drawing = Drawing::Headless})
  {
    RegisterPaint();
    Templates::SetText("studio", R"(<object name="studio">
      <object name="camera" tag="MainCamera"><Camera size="8.8889"/></object>
      <object name="PictureRoot">
        <PaintController root="root" picRenderer="quad"/>
        <object name="root"><object name="quad"><MeshRenderer/></object></object>
      </object>
    </object>)");
    Templates::Make("studio", Scenes::Root());
    Controller().SetConfig(std::make_shared<ImageData>(ImageDataParser::ToImageData(picture).value()), name);
    Controller().StartPaint();
    Wait([&] { return Controller().GetCurrentState() == PaintController::State::Ready; });
    Scene().LoadAPScene(
        Controller().ShareCurrentPaintTextureData(), [](int) { return true; },
        Bundle::Read(AssetbundleDataParser::DecodeBundleBytes(scene).value()));
    Wait([&] { return Scene().HasScene(); });
    if (std::ranges::any_of(Scene().GetAreas(), [](const APAreaMark* area) { return !area->IsAwake(); }))
      throw std::runtime_error(name + ": an animated area contains no room");
  }

  // Returns the packed bundle: its name, the JPEG frames and frames.json, which lists them in
  // order. Call it once per Studio, because it paints the picture or shows the paper, and nothing
  // here undoes that.
  std::string MakeBundle(bool isColored)
  {
    if (isColored) {
      for (const RoomGroupPtr& group : Controller().GetCurrentPaintTextureData()->roomGroups)
        Controller().PaintRoomGroup(group->groupID, false, {});
      m_app.StepUntil([&] { return Controller().GetCurrentState() == PaintController::State::Finished; });
    } else {
      Scene().GetAreas()[0]->GetObject().GetAbove<APRoot>()->ShowPaper();
    }
    Random::Seed(1);  // a fixed seed, so that each build makes the same frames
    Scene().ResetDataToInit();
    // Taken after the reset and before OnPaintRoom is called for the rooms, so that Check can
    // compare each coloured frame with the unmoved painting.
    const Pixels still = Controller().MakePicture({large, large})->Read();
    for (const RoomPtr& room : Controller().GetCurrentPaintTextureData()->rooms)
      Scene().OnPaintRoom(room->roomID);

    APFrameAnimData data;
    std::vector<Zip::Entry> entries{{"name", (isColored ? "fa_color_" : "fa_line_") + m_name + ".aba"}};
    const auto living = Controller().GetLivePicture({large, large});  // drawn again in each frame
    for (int i = 0; i < frames; ++i) {
      // The first step has length 0, so that frame 0 shows the start. Frame i shows the animation
      // after i * 0.15 seconds, up to 3.45 for frame 23.
      m_app.Step(i == 0 ? 0 : step);
      const Pixels picture = living->Read();
      if (isColored)
        Check(still, picture, i == 0);
      data.textures.push_back("frames/" + std::to_string(i) + ".jpg");
      entries.push_back({data.textures.back(), EncodeJpeg(Resize(picture, thumbnail, thumbnail), 82)});
    }
    // Watches the coloured animation for about 12 more seconds in steps of 0.6 without recording
    // it, so that something leaving its area after the last frame is found too.
    for (float rest = 12; isColored && rest > 0; rest -= 4 * step) {
      m_app.Step(4 * step);
      Check(still, living->Read(), false);
    }
    entries.push_back({"frames.json", ToJson(data)});
    return Zip::Pack(entries);
  }

private:
  PaintController& Controller() { return *PaintController::Instance(); }
  APAnimationController& Scene() { return *APAnimationController::Instance(); }
  // Turns a timeout into an error, so that a picture that never opens makes the program fail
  // instead of wait.
  template <class Condition>
  void Wait(Condition condition)
  {
    if (!m_app.StepUntil(condition, 30))
      throw std::runtime_error(m_name + " doesn't open");
  }

  // Compares the second of the four bytes of each pixel. Outside the areas, a difference of 24 is
  // tolerated and 25 throws. Inside, only the first frame is judged, by its mean: differences that
  // add up to 50,000 over 50,000 pixels give 1 and are refused.
  void Check(const Pixels& still, const Pixels& living, bool isFirst)
  {
    if (m_areas.empty())
      MarkAreas();
    double inside = 0, count = 0;
    for (std::size_t i = 0; i < m_areas.size(); ++i) {
      const int difference = std::abs(still.bytes[4 * i + 1] - living.bytes[4 * i + 1]);
      if (m_areas[i])
        ++count, inside += difference;
      else if (difference > 24)
        throw std::runtime_error(m_name + ": something moves outside its area at " +
                                 std::to_string(i % large) + " " + std::to_string(large - 1 - i / large) +
                                 " of " + std::to_string(large));
    }
    if (isFirst && inside / count >= 1)
      throw std::runtime_error(m_name + ": the animation doesn't begin in the pose of the painting");
  }
  void MarkAreas()
  {
    m_areas.resize(std::size_t(large) * large);
    for (const APAreaMark* area : Scene().GetAreas()) {
      std::vector<Vec2> outline;
      // Corners from -500 to 500 around the centre become pixels: (250, -250) turns into (0.75,
      // 0.25) and then into (768, 256).
      for (const Vec2 corner : area->GetOutline())
        outline.push_back((corner / 1000 + Vec2{0.5f, 0.5f}) * float(large));
      for (int i = 0; i < large * large; ++i) {
        // Tests the 3 x 3 pixels around this one, which gives each area a margin of about one
        // pixel.
        const Rect pixel{float(i % large) - 1, float(i / large) - 1, 3, 3};
        m_areas[i] = m_areas[i] || Polygon::Overlaps(outline, pixel);
      }
    }
  }

  const std::string m_name;
  Application m_app;
  std::vector<bool> m_areas;
};

void MakeFrames(const std::vector<std::string>& files)
{
  const std::string name = std::filesystem::path(files[0]).stem();
  const std::string picture = maker::ReadFile(files[0]), scene = maker::ReadFile(files[1]);
  // Each version needs a fresh Studio, as painting can't be taken back. The results go to the last
  // two files: of five, index 3 gets the lines and index 4 the colours.
  for (const bool isColored : {false, true})
    maker::WriteFile(files[files.size() - (isColored ? 1 : 2)],
                     Studio(name, picture, scene).MakeBundle(isColored));
}

}  // namespace

int main(int count, char** arguments)
{
  return maker::Run("NAME.npic NAME.aba WHATEVER_DRAWS_IT... fa_line_NAME.aba fa_color_NAME.aba", 4, count,
                    arguments, MakeFrames);
}
