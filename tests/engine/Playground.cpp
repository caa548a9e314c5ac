/*
 * Builds a scene with a scrolling list of twelve buttons, whose clicks start work that ends in a
 * later callback. Screen and rows add their events to one shared text, each with the number of its
 * frame, so two runs only have equal notes if everything happened in the same frames. Prepare has
 * to come before the scene is started, since it registers the components, the scene's text and a
 * server inside the process. TakeNotes hands the text over and leaves it empty.
 */
#include "tests/engine/Playground.h"

#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Pool.h"
#include "engine/base/Random.h"
#include "engine/files/Files.h"
#include "engine/net/HttpClient.h"
#include "engine/net/InProcessTransport.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Templates.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/ScrollArea.h"
#include "engine/widgets/Text.h"

using namespace engine;

namespace {

// Lives outside the scene, so that components can still add to it while they are destroyed.
std::string notes;

void Note(const Component& who, const std::string& text)
{
  notes += std::to_string(Clock::FrameNumber()) + " " + who.GetObject().name + ": " + text + "\n";
}

// A button. Each click starts one of five things that end later, such as a save or a request.
class PlayRow : public Component {
public:
  void OnCreated() override { Subscribe(GetObject().Get<Button>()->onClick, &PlayRow::OnClick); }
  void OnDestroyed() override { Note(*this, "destroyed"); }

private:
  void OnClick();
  // The note is added only when the routine is resumed after the pause, not during the click.
  static Routine Wait(PlayRow* self)
  {
    co_yield Seconds{0.1};
    Note(*self, "waited");
  }

  Ref<Text> m_label;

  REFLECT_FIELDS(PlayRow, m_label)
};

void PlayRow::OnClick()
{
  // The number is the label, the choice and the data at once. 42, for example, gives 42 % 5 = 2,
  // so the row sends a request that ends in 42.
  const int number = Random::Range(0, 1000);
  m_label->SetText(std::to_string(number));
  Note(*this, "clicked");
  switch (number % 5) {
    case 0:
      // The number is captured by value because the work can run after OnClick has returned. Only
      // the second function touches the row.
      return Pool::Run(
          this, [number] { return number * 2; },
          [this](int twice) { Note(*this, "worker says " + std::to_string(twice)); });
    case 1:
      // All rows save to the same file, so the note tells what the file holds when the callback
      // runs, which can be the number of another row.
      return Files::Save(
          this, "note", [number] { return std::to_string(number); }, Files::Previous::Keep,
          [this](bool) { Note(*this, "saved " + Files::Read("note")); });
    case 2:
      HttpClient::Send(this, HttpRequest::Get("http://play.test/" + std::to_string(number)),
                       [this](const HttpAnswer& answer) { Note(*this, "server says " + answer.body); });
      return;
    case 3:
      Run(Wait(this));
      return;
    default:
      Tween().Append(FadeTo(*m_label, 0.2f, 0.3f)).Append(FadeTo(*m_label, 1, 0.3f)).OnComplete([this] {
        Note(*this, "faded");
      });
  }
}

// The screen itself, which notes each event that it receives.
class Playground : public Component {
public:
  void OnCreated() override;
  void OnEnabled() override { Note(*this, "enabled"); }
  void OnFirstFrame() override { Note(*this, "first frame"); }
  void OnDisabled() override { Note(*this, "disabled"); }
  void OnDestroyed() override { Note(*this, "destroyed"); }

private:
  void OnPause(bool isPaused) { Note(*this, isPaused ? "paused" : "goes on"); }
  void OnBackKey() { Note(*this, "back"); }
  void OnMoved(Vec2 position) { Note(*this, "moved to " + std::to_string(position.y)); }

  Ref<ScrollArea> m_list;
  Ref<PlayRow> m_row;

  REFLECT_FIELDS(Playground, m_list, m_row)
};

void Playground::OnCreated()
{
  Note(*this, "created");
  Subscribe(Application::onPause, &Playground::OnPause);
  Subscribe(Application::onBackKey, &Playground::OnBackKey);
  Subscribe(m_list->onMoved, &Playground::OnMoved);
  for (int i = 1; i < 12; ++i) {
    SceneObject& copy = m_row->GetObject().CopyTo(m_list->GetContent());
    // The number in the name tells the rows apart in the notes.
    copy.name += std::to_string(i);
    // The first row's middle is at -10 - 220 / 2 = -120, and each row takes 240. The last copy
    // lies at -120 - 11 * 240 = -2760.
    copy.SetPosition({0, -120.0f - i * 240});
  }
}

// Only the first row is written here. The height of 2880 leaves room for 12 rows of 240, the other
// 11 of which OnCreated copies.
constexpr const char* scene = R"(<object name="playground">
  <object name="screen"><Canvas/><Playground list="list"/>
    <object name="background" rect="fill 0 0, fill 0 0"><Image color="#faf7f2"/></object>
    <object name="list" rect="fill 60 60, fill 60 60"><Image color="#ffffff" radius="32"/><ClipArea/>
      <ScrollArea content="rows"/>
      <object name="rows" rect="fill 0 0, top 0 2880">
        <object name="row" rect="fill 30 30, top 10 220"><Image color="#ff7a59" radius="32"/><Button/><PlayRow/>
          <object name="label" rect="fill 0 0, fill 0 0"><Text text="Touch me"/></object>
        </object>
      </object>
    </object>
  </object>
</object>)";

}  // namespace

void playground::Prepare()
{
  notes.clear();
  Templates::Register<Playground>();
  Templates::Register<PlayRow>();
  Templates::SetText("scenes/playground", scene);
  // Answers each request with its own address after a fixed delay, so the notes don't depend on a
  // network.
  HttpClient::SetTransport(".test", std::make_shared<InProcessTransport>([](const HttpRequest& request) {
                             return InProcessAnswer{{.status = 200, .body = request.url}, 0.05};
                           }));
}

std::string playground::TakeNotes()
{
  return std::exchange(notes, {});
}
