/*
 * Drives text fields the way a user does, with taps, keys, pasted text, input method events and
 * drags, and checks the text, caret, selection and scrolling that result. The fixture creates a
 * field on its canvas and turns a fraction of the field's width into a screen position for
 * touches. Input is queued first and takes effect when the app steps, so the helpers for typing
 * and pressing end with a step. Fields that would lie in the same place are destroyed before the
 * next one is made.
 */
#include "engine/app/Device.h"
#include "engine/base/Log.h"
#include "engine/input/InputQueue.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/TextField.h"
#include "tests/ui/WindowTest.h"

using namespace vessa;

namespace {

struct TextFieldTest : WindowTest {
  struct Listener : Tracked {
    std::string heard;
    // The brackets make a change to empty text visible in the log, as "[]".
    void OnChanged(const std::string& text) { heard += "[" + text + "]"; }
    void OnFocused(bool isEdited) { heard += isEdited ? "(edited)" : "(left)"; }
  };

  TextFieldTest() { canvas.Add<Canvas>(); }

  TextField& Make(const char* path, float y = 0)
  {
    SceneObject* const object = Templates::Make(path, canvas);
    EXPECT_TRUE(object) << Log::LastError();
    object->SetPosition({0, y});
    return *object->Get<TextField>();
  }
  // Steps once between making the field and tapping it, and returns it with editing already
  // started, as most tests need it.
  TextField& MakeEdited(const char* path)
  {
    TextField& field = Make(path);
    app.Step();
    TouchText(field, 0.5f);
    EXPECT_TRUE(field.IsEdited());
    return field;
  }
  // Returns the screen position at this fraction of the field's visible width.
  static Vec2 PointIn(const TextField& field, float share)
  {
    const SceneObject& view = field.GetViewport();
    // The point lies 30 units from the Max().y edge, or at half height if the view is lower than
    // 60, so in a tall area a touch hits near that edge and not the middle. A share above 1 gives
    // a point beyond the field, which the mouse test uses.
    const Rect rect = view.GetRect();
    return view.GetAbove<Canvas>()->WorldToScreen(
        view.GetToWorld() *
        Vec3(rect.x + rect.width * share, rect.Max().y - std::min(rect.height / 2, 30.0f)));
  }
  void TouchText(const TextField& field, float share) { app.Tap(PointIn(field, share)); }
  void Type(const std::string& text)
  {
    inputqueue::Add({.kind = inputqueue::Event::Kind::Text, .text = text});
    app.Step();
  }
  // Sends all the keys before a single step, so a sequence has to work even if it arrives within
  // one frame.
  void Press(std::initializer_list<const char*> keys)
  {
    for (const char* key : keys)
      app.SendKey(key);
    app.Step();
  }
  // Checks that the caret is within the visible part of the text.
  static void ExpectCaretSeen(const TextField& field)
  {
    // Brings the middle of the caret into the coordinates of the viewport. The checked area is one
    // unit wider on both sides, so a caret exactly at the left or right edge still counts as seen.
    const SceneObject &caret = *field.GetObject().Find("caretBar"), &view = field.GetViewport();
    EXPECT_TRUE(caret.IsActiveInTree());
    const Vec2 middle(view.GetToWorld().Inverse() * (caret.GetToWorld() * Vec3(caret.GetRect().Center())));
    const Rect rect = view.GetRect();
    EXPECT_TRUE((Rect{rect.x - 1, rect.y, rect.width + 2, rect.height}.Contains(middle)))
        << middle.x << " " << middle.y;
  }

  SceneObject& canvas = Scenes::Current().AddChild("canvas");
};

}  // namespace

TEST_F(TextFieldTest, KeysEditAndSelectText)
{
  // In the second case Home and Delete leave "ood day", Ctrl+Right moves behind the space and
  // Ctrl+Delete removes "day". In the seventh, Left after selecting "day" puts the caret at the
  // start of the selection, so Backspace removes the space before it.
  const struct {
    const char* typed;
    std::initializer_list<const char*> keys;
    const char* text;
  } cases[] = {
      {"Good day", {"Backspace", "Left", "Backspace"}, "Good a"},
      {"Good day", {"Home", "Delete", "Ctrl+Right", "Ctrl+Delete"}, "ood "},
      {"Good day", {"Home", "End", "Backspace"}, "Good da"},
      {"Good day", {"Ctrl+Backspace", "Left", "Shift+Home", "Delete"}, " "},
      {"Good day", {"Ctrl+A", "Ctrl+X", "Ctrl+V", "Ctrl+V"}, "Good dayGood day"},
      {"Good day", {"Shift+Left", "Shift+Left", "Ctrl+C", "Home", "Ctrl+V"}, "ayGood day"},
      {"Good day", {"Shift+Ctrl+Left", "Left", "Backspace"}, "Goodday"},
      // Characters that consist of several code points are deleted as a whole. Only Backspace deletes single
      // Thai marks, as each of them has its own key.
      {"Zoe\u0308\u0301", {"Left", "Right", "Backspace"}, "Zo"},
      {"\U0001F469\u200D\U0001F33E!", {"Left", "Backspace"}, "!"},
      {"ที่นี่", {"Backspace"}, "ที่นี"},
      {"ที่นี่", {"Home", "Delete"}, "นี่"},
      {"office", {"Left", "Left", "Left", "Backspace"}, "ofice"},
      {"直す", {"Left", "Backspace"}, "す"},
  };
  TextField& field = MakeEdited("ui/TextField");
  for (const auto& [typed, keys, text] : cases) {
    // The same field stays in editing for all cases, so the text of the previous one has to go
    // first.
    field.SetText("");
    Type(typed);
    Press(keys);
    EXPECT_EQ(field.GetText(), text) << typed;
  }
}

TEST_F(TextFieldTest, CleansPastedText)
{
  TextField& line = MakeEdited("ui/TextField");
  // Holds a tab, a Windows line break, two control characters and a byte that isn't valid UTF-8.
  // The tab becomes a space, the control characters vanish and the bad byte turns into U+FFFD. The
  // line break becomes one space in the field but stays a line break in the area.
  Device::SetClipboard("a\tb\r\nc\x01\x7F\xFF");
  Press({"Ctrl+V"});
  EXPECT_EQ(line.GetText(), "a b c\uFFFD");
  // Both fields are made at the same position, so the first has to be gone before the second is
  // tapped.
  line.GetObject().DestroyNow();
  TextField& area = MakeEdited("ui/TextArea");
  Press({"Ctrl+V", "Return"});
  EXPECT_EQ(area.GetText(), "a b\nc\uFFFD\n");
}

TEST_F(TextFieldTest, ReportsChangesAndFocus)
{
  TextField &first = Make("ui/TextField", 300), &second = Make("ui/TextField", -300);
  app.Step();
  Listener listener;
  first.onChanged.Subscribe(&listener, &Listener::OnChanged);
  first.onFocused.Subscribe(&listener, &Listener::OnFocused);
  TouchText(first, 0.5f);
  Type("a");
  // The first Delete removes "a" and is reported as "[]". The second finds nothing to delete and
  // adds no report, just as setting "b" a second time doesn't.
  Press({"Left", "Delete", "Delete"});
  first.SetText("b");
  first.SetText("b");
  TouchText(second, 0.5f);
  EXPECT_TRUE(second.IsEdited());
  EXPECT_EQ(listener.heard, "(edited)[a][][b](left)");

  // The first Escape ends typing. Only the next one counts as the back key.
  struct Back : Tracked {
    int count = 0;
    void OnBack() { ++count; }
  } back;
  Application::onBackKey.Subscribe(&back, &Back::OnBack);
  Press({"Escape"});
  EXPECT_FALSE(second.IsEdited());
  EXPECT_EQ(back.count, 0);
  Press({"Escape"});
  EXPECT_EQ(back.count, 1);

  // Editing is switched off while the field is in use. Neither the text typed afterwards nor
  // another tap may bring input back.
  TouchText(second, 0.5f);
  second.SetEditable(false);
  TouchText(second, 0.5f);
  Type("c");
  EXPECT_EQ(second.GetText(), "");
}

TEST_F(TextFieldTest, ShowsUnfinishedWordsOfInputMethods)
{
  TextField& field = MakeEdited("ui/TextField");
  const auto shown = [&] { return field.GetObject().Find("text")->Get<Text>()->GetText(); };
  const auto compose = [&](const char* text) {
    inputqueue::Add({.kind = inputqueue::Event::Kind::UnfinishedText, .text = text});
    app.Step();
  };
  Type("「」");
  // Moves the caret between the brackets, so the test also shows that the unfinished word appears
  // at the caret and not at the end.
  Press({"Left"});
  compose("にほ");
  EXPECT_EQ(field.GetText(), "「」");
  EXPECT_EQ(shown(), "「にほ」");
  EXPECT_TRUE(field.GetObject().Find("underline")->IsActive());
  // An empty unfinished text removes the shown word before the final one is typed. Until then the
  // word is displayed and underlined but isn't part of GetText().
  compose("");
  Type("日本");
  EXPECT_EQ(field.GetText(), "「日本」");
  EXPECT_FALSE(field.GetObject().Find("underline")->IsActive());

  // New input replaces the selected text. If the game is paused, an unfinished word is kept as it is.
  Press({"Ctrl+A"});
  compose("ご");
  app.SetPaused(true);
  app.SetPaused(false);
  app.Step();
  EXPECT_EQ(field.GetText(), "ご");
  // The field is destroyed while it shows an unfinished word. The events that follow have no
  // expectation of their own; they just have to pass without a field to receive them.
  compose("か");
  field.GetObject().DestroyNow();
  compose("");
  Type("nobody hears it");
}

TEST_F(TextFieldTest, KeepsTheCaretVisible)
{
  std::string many;
  for (int i = 0; i < 1000; ++i)
    many += i % 7 == 3 ? "Zeile\n" : "เก้าอี้ 日本語 ";
  for (const char* path : {"ui/TextField", "ui/TextArea"}) {
    TextField& field = MakeEdited(path);
    Type(many);
    ExpectCaretSeen(field);
    for (const char* key :
         {"Up", "Home", "Left", "Ctrl+Home", "End", "Right", "Down", "Down", "Ctrl+End", "Backspace"}) {
      Press({key});
      ExpectCaretSeen(field);
    }
    // Shift+Left takes one character out of the full selection, so Delete shortens a very long
    // text to almost nothing. The content was scrolled far and has to come back for the caret to
    // be visible.
    Press({"Ctrl+A", "Shift+Left", "Delete"});
    ExpectCaretSeen(field);
    field.GetObject().DestroyNow();
  }
}

TEST_F(TextFieldTest, DragsScrollWithFingersAndSelectWithTheMouse)
{
  TextField& field = MakeEdited("ui/TextField");
  Type("one two three four five six seven eight nine ten eleven twelve");
  // Typing has scrolled the text towards its end, which leaves room to drag it to the right
  // afterwards. At the start of the text the drag would have nothing to reveal.
  TouchText(field, 0.02f);
  Wait(1);
  const float before = field.GetContentPosition().x;
  app.Drag(PointIn(field, 0.1f), PointIn(field, 0.6f));
  EXPECT_GT(field.GetContentPosition().x, before + 100);
  EXPECT_TRUE(field.IsEdited());

  Press({"Home"});
  Wait(1);
  // Two taps without a wait in between select the word "one", so Delete leaves the space that
  // followed it at the front.
  TouchText(field, 0.02f);
  TouchText(field, 0.02f);
  Press({"Delete"});
  EXPECT_EQ(field.GetText().substr(0, 5), " two ");

  const auto move = [&](TouchPhase phase, float share) {
    app.SendTouch(0, phase, PointIn(field, share), TouchKind::Mouse);
    app.Step();
  };
  move(TouchPhase::Began, 0);
  move(TouchPhase::Moved, 0.5f);
  move(TouchPhase::Moved, 2);  // the text scrolls so that the end of the selection is visible
  move(TouchPhase::Moved, 2.1f);
  move(TouchPhase::Ended, 2.1f);
  EXPECT_LT(field.GetContentPosition().x, -100);
  // The text had 62 characters and 59 without "one". Fewer than 30 may be left, so the selection
  // must have covered at least 30, well past what was dragged over at first.
  Press({"Backspace"});
  EXPECT_LT(field.GetText().size(), 30u);
}
