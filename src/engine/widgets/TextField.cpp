/*
 * Edits UTF-8 text with keys, an input method, the clipboard and the pointer. After OnCreated(),
 * edits to m_written go through Change(), which places the caret and raises onChanged. Edits and
 * caret moves clear flags instead of drawing: GetPlaces() lays the text out again when
 * m_isMeasured is false, and OnLateFrame() calls Show() when m_isShown is false. Caret and mark
 * are kept as bytes of m_written, while movement works with indices into m_places, and MoveTo()
 * turns an index back into a byte.
 */
#include "engine/widgets/TextField.h"

#include <algorithm>

#include "engine/app/Application.h"
#include "engine/app/Device.h"
#include "engine/base/Clock.h"
#include "engine/base/PerRun.h"
#include "engine/base/Utf8.h"
#include "engine/input/Input.h"
#include "engine/scene/Canvas.h"
#include "engine/text/WordBounds.h"

namespace engine {

static PerRun<Ref<TextField>> edited;

TextField* TextField::GetEdited()
{
  return edited->Get();
}

namespace {

bool IsCtrlHeld()
{
  return Input::IsKeyHeld("Left Ctrl") || Input::IsKeyHeld("Right Ctrl");
}

bool IsShiftHeld()
{
  return Input::IsKeyHeld("Left Shift") || Input::IsKeyHeld("Right Shift");
}

// Repairs broken UTF-8 and removes control characters, since pasted text can contain anything. In a field of
// one line, line breaks become spaces.
std::string Clean(std::string_view text, bool isLong)
{
  const std::string sound = utf8::Mend(text);
  std::string clean;
  clean.reserve(sound.size());
  for (std::size_t i = 0; i < sound.size(); ++i) {
    const char c = sound[i];
    // Of a pair \r\n only the \n counts, so "a\r\nb" gets one break, not two. At the last byte,
    // sound[i + 1] reads the terminating null, which std::string guarantees.
    const bool endsLine = c == '\n' || (c == '\r' && sound[i + 1] != '\n');
    if (endsLine)
      clean += isLong ? '\n' : ' ';
    else if (c == '\t')
      clean += ' ';
    else if ((unsigned char)c >= ' ' && c != 0x7F)
      clean += c;
  }
  return clean;
}

// Whether a combining mark is typed with a key of its own, as in Hebrew, Arabic and the scripts of India and
// Southeast Asia. Backspace then erases only the mark.
bool HasOwnKey(char32_t mark)
{
  return mark >= 0x0590 && mark < 0x10A0;
}

// Shows the object in each of the boxes, with copies if there are several boxes.
void ShowBoxes(SceneObject& object, std::vector<Ref<SceneObject>>& shown, const std::vector<Rect>& boxes)
{
  // The first entry is the object itself. Copies are kept for later calls and only hidden when
  // there are fewer boxes, so an empty list of boxes hides everything.
  if (shown.empty())
    shown.push_back(&object);
  while (shown.size() < boxes.size()) {
    SceneObject& copy = object.CopyTo(*object.GetParent());
    copy.SetSiblingIndex(object.GetSiblingIndex());
    shown.push_back(&copy);
  }
  for (std::size_t i = 0; i < shown.size(); ++i) {
    shown[i]->SetActive(i < boxes.size());
    if (i < boxes.size()) {
      shown[i]->SetPosition(boxes[i].Center());
      shown[i]->SetWidth(boxes[i].width);
    }
  }
}

}  // namespace

void TextField::OnCreated()
{
  m_horizontal = !m_isLong;
  m_vertical = m_isLong;
  m_content->SetPlace(
      {.anchorMin = {0, 1}, .anchorMax = {0, 1}, .pivot = {0, 1}, .size = GetViewport().GetRect().Size()});
  m_written = Clean(m_text->GetText(), m_isLong);
  m_caret = m_markStart = int(m_written.size());
  Subscribe(Application::onPause, &TextField::OnPause);
  if (m_clear)
    Subscribe(m_clear->onClick, &TextField::OnClear);
}

void TextField::SetText(std::string text)
{
  text = Clean(text, m_isLong);
  m_unfinished.clear();
  m_isMeasured = m_isShown = false;
  if (text != m_written)
    Change(0, int(m_written.size()), text);
}

void TextField::SetEditable(bool editable)
{
  if (!editable)
    EndEditing();
  m_editable = editable;
  m_isShown = false;
}

void TextField::SetWrong(bool wrong)
{
  m_isWrong = wrong;
  m_isShown = false;
}

void TextField::Edit()
{
  if (!m_editable || IsEdited() || !IsActive())
    return;
  if (TextField* const former = GetEdited())
    former->EndEditing();
  *edited = this;
  m_isShown = false;
  m_followsCaret = true;
  onFocused.Raise(true);
}

void TextField::EndEditing()
{
  if (IsEdited())
    FinishWord();
  // FinishWord() raises onChanged, and a handler may have ended the editing already. Without this
  // second check onFocused(false) would be raised twice.
  if (!IsEdited())
    return;
  *edited = {};
  m_markStart = m_caret;
  m_isShown = false;
  onFocused.Raise(false);
}

void TextField::OnDisabled()
{
  ScrollArea::OnDisabled();
  EndEditing();
}

// Adds the unfinished word of an input method to the text, since the input method starts anew after the
// pause.
void TextField::OnPause(bool paused)
{
  if (paused)
    FinishWord();
}

void TextField::OnClear()
{
  SetText("");
}

void TextField::FinishWord()
{
  // The word is emptied before Insert() raises onChanged, so a handler that gets back here doesn't
  // insert it twice.
  if (!m_unfinished.empty())
    Insert(std::exchange(m_unfinished, ""));
}

void TextField::Change(int first, int end, std::string_view text)
{
  if (first == end && text.empty())
    return;
  // Needs 0 <= first <= end <= size. Replacing bytes 1 to 3 of "abcd" with "x" gives "axd" and
  // puts the caret at 1 + 1 = 2.
  m_written.replace(first, end - first, text);
  m_caret = m_markStart = first + int(text.size());
  m_isAtLineEnd = m_isMeasured = m_isShown = false;
  m_followsCaret = true;
  m_column = -1;
  onChanged.Raise(m_written);
}

void TextField::Insert(std::string text)
{
  Change(MarkFirst(), MarkEnd(), Clean(text, m_isLong));
}

void TextField::TakeText(const std::string& text)
{
  m_unfinished.clear();
  // Change() does nothing for empty text without a mark, so the flags are cleared here to make the
  // unfinished word disappear.
  m_isMeasured = m_isShown = false;
  Insert(text);
}

void TextField::TakeUnfinishedText(std::string text)
{
  if (!text.empty() && HasMark())
    Change(MarkFirst(), MarkEnd(), "");
  m_unfinished = Clean(text, false);
  m_isMeasured = m_isShown = false;
  m_followsCaret = true;
}

void TextField::EraseBefore()
{
  const int first =
      IsCtrlHeld() ? FindWordBefore(m_written, m_caret) : GetPlaces()[FindNeighbor(FindCaret(), -1)].byte;
  // Steps back over UTF-8 continuation bytes, which have the form 10xxxxxx. For "e" with a
  // separate accent (65 CC 81) and the caret at 3, last stops at 1. HasOwnKey() is false for this
  // accent, so erasing starts at first and takes the letter too.
  int last = m_caret;  // becomes the start of the character before the caret
  while (last > first && (m_written[--last] & 0xC0) == 0x80) {
  }
  const bool erasesMark =
      !IsCtrlHeld() && last > first && HasOwnKey(utf8::ReadCharacter(m_written.substr(last)).code);
  Change(erasesMark ? last : first, m_caret, "");
}

void TextField::EraseAfter()
{
  const int end =
      IsCtrlHeld() ? FindWordAfter(m_written, m_caret) : GetPlaces()[FindNeighbor(FindCaret(), 1)].byte;
  Change(m_caret, end, "");
}

bool TextField::UseClipboard(std::string_view key)
{
  if (key == "V") {
    Insert(Device::GetClipboard());
    return true;
  }
  if (key != "C" && key != "X")
    return false;
  if (HasMark())
    Device::SetClipboard(m_written.substr(MarkFirst(), MarkEnd() - MarkFirst()));
  if (key == "X")
    Change(MarkFirst(), MarkEnd(), "");
  return true;
}

bool TextField::TakeKey(std::string_view key)
{
  // The keys below work with bytes of m_written, so the composed word must become part of it
  // first.
  FinishWord();
  const bool isReturn = key == "Return" || key == "Keypad Enter";
  if (key != "Up" && key != "Down")
    m_column = -1;
  // FindGoal() is asked first and returns -1 for keys that don't move the caret. The last case
  // claims keys that write a character: "B" is one character long and counts, while "Tab" returns
  // false.
  if (const int goal = FindGoal(key); goal >= 0)
    MoveTo(goal, IsShiftHeld());
  else if (key == "Escape" || (isReturn && !m_isLong))
    EndEditing();
  else if (isReturn)
    Insert("\n");
  else if ((key == "Backspace" || key == "Delete") && HasMark())
    Change(MarkFirst(), MarkEnd(), "");
  else if (key == "Backspace")
    EraseBefore();
  else if (key == "Delete")
    EraseAfter();
  else if (IsCtrlHeld() && key == "A")
    MoveTo(0, false), MoveTo(int(GetPlaces().size()) - 1, true);
  else if (!IsCtrlHeld() || !UseClipboard(key))
    // These keys write text, which arrives as a separate event.
    return key == "Space" || key.starts_with("Keypad") || utf8::CharacterLength(key) == key.size();
  return true;
}

const std::vector<TextField::Place>& TextField::GetPlaces()
{
  if (std::exchange(m_isMeasured, true))
    return m_places;
  // While a word is composed, places count its bytes too. They match bytes of m_written only up to
  // the caret.
  std::string shown = m_written;
  shown.insert(m_caret, m_unfinished);
  m_text->SetText(std::move(shown));
  const Vec2 room = GetViewport().GetRect().Size();
  // The content first gets the size of the viewport, so the text is measured for that width, and
  // grows afterwards. With room for 100 and the last bottom at y -240, a long field becomes 240
  // high.
  m_content->SetSize(room);
  m_places = m_text->GetCaretPlaces();
  const Vec2 end = m_places.back().bottom;
  m_content->SetSize(m_isLong ? Vec2{room.x, std::max(room.y, -end.y)}
                              : Vec2{std::max(room.x, end.x), room.y});
  // Two characters may have become one, such as a letter and a new mark. The caret must not stand within that
  // character.
  if (m_unfinished.empty()) {
    for (int* const byte : {&m_caret, &m_markStart})
      *byte = std::ranges::lower_bound(m_places, *byte, {}, &Place::byte)->byte;
  }
  return m_places;
}

// Returns the caret position at this byte, or else the nearest position before the byte. Where a line is
// wrapped, two positions have the same byte: the end of the line and the start of the next line. The start is
// returned.
int TextField::FindPlace(int byte)
{
  // With places at bytes 0, 1, 2, 2, 3, byte 2 gives index 3, the start of the second line.
  const auto behind = std::ranges::upper_bound(GetPlaces(), byte, {}, &Place::byte);
  return std::max(0, int(behind - m_places.begin()) - 1);
}

int TextField::FindCaret()
{
  // The caret is shown behind the unfinished word. At the end of a wrapped line it belongs one
  // place before the one FindPlace() prefers.
  const int place = FindPlace(m_caret + int(m_unfinished.size()));
  return m_isAtLineEnd && place > 0 ? place - 1 : place;
}

// Returns the nearest caret position with another byte, before "place" (step -1) or after it (step 1). At the
// ends of the text, returns "place" itself.
int TextField::FindNeighbor(int place, int step)
{
  const std::vector<Place>& places = GetPlaces();
  int next = place;
  while (next + step >= 0 && next + step < int(places.size())) {
    // Going forward, the first of two places with the same byte is met first, so FindPlace() picks
    // the second, the start of the next line. Going back, the second is met first anyway.
    next += step;
    if (places[next].byte != places[place].byte)
      return step > 0 ? FindPlace(places[next].byte) : next;
  }
  return place;
}

int TextField::FindInLine(int line, float x)
{
  const auto [first, end] = std::ranges::equal_range(GetPlaces(), line, {}, &Place::line);
  const auto nearest = std::ranges::min_element(
      first, end, {}, [x](const Place& place) { return std::abs(place.bottom.x - x); });
  return int(nearest - m_places.begin());
}

int TextField::FindPlaceAt(Vec2 screenPoint)
{
  const SceneObject& object = m_text->GetObject();
  const Canvas* const canvas = object.GetAbove<Canvas>();
  const Rect rect = object.GetRect();
  const Vec2 point =
      (canvas ? canvas->ScreenToLocal(screenPoint, object) : screenPoint) - Vec2{rect.x, rect.Max().y};
  // y falls down the text, so this finds the first line whose lower edge is below the point: with
  // edges at -30 and -60, y -40 is on the second line. Below all lines, the last one is taken.
  const auto line =
      std::ranges::find_if(GetPlaces(), [&](const Place& place) { return place.bottom.y < point.y; });
  return FindInLine(line == m_places.end() ? m_places.back().line : line->line, point.x);
}

int TextField::FindGoal(std::string_view key)
{
  const bool byWords = IsCtrlHeld(), leavesMark = HasMark() && !IsShiftHeld();
  const int caret = FindCaret(), line = GetPlaces()[caret].line, last = int(m_places.size()) - 1;
  if (key == "Left")
    return leavesMark ? FindPlace(MarkFirst())
           : byWords  ? FindPlace(FindWordBefore(m_written, m_caret))
                      : FindNeighbor(caret, -1);
  if (key == "Right")
    return leavesMark ? FindPlace(MarkEnd())
           : byWords  ? FindPlace(FindWordAfter(m_written, m_caret))
                      : FindNeighbor(caret, 1);
  const auto [lineStart, lineEnd] = std::ranges::equal_range(m_places, line, {}, &Place::line);
  if (key == "Home")
    return byWords ? 0 : int(lineStart - m_places.begin());
  if (key == "End")
    return byWords ? last : int(lineEnd - m_places.begin()) - 1;
  if (key != "Up" && key != "Down")
    return -1;
  // Taken at the first Up or Down and kept until an edit, a click or another key, so the caret can
  // pass a short line and return to its old column.
  if (m_column < 0)
    m_column = m_places[caret].bottom.x;
  const int goal = key == "Up" ? line - 1 : line + 1;
  return goal < 0 ? 0 : goal > m_places.back().line ? last : FindInLine(goal, m_column);
}

void TextField::MoveTo(int place, bool marks)
{
  const std::vector<Place>& places = GetPlaces();
  m_caret = places[place].byte;
  // If the next place has the same byte, this is the end of a wrapped line. The byte alone can't
  // tell, so FindCaret() needs the flag.
  m_isAtLineEnd = place < int(places.size()) - 1 && places[place + 1].byte == m_caret;
  if (!marks)
    m_markStart = m_caret;
  m_isShown = false;
  m_followsCaret = true;
}

void TextField::OnPointerClick(PointerEvent& event)
{
  Edit();
  if (!IsEdited())
    return;
  FinishWord();
  m_column = -1;
  MoveTo(FindPlaceAt(event.position), IsShiftHeld());
  constexpr double doubleTime = 0.35;
  // Largest distance between the two taps of a double tap, in logical pixels.
  constexpr float doubleDistance = 60;
  const bool isDouble = Clock::RealTime() - m_lastClickTime < doubleTime &&
                        (event.position - m_lastClick).Length() < doubleDistance;
  // The -1 after a double tap keeps a quick third tap from counting as another one.
  m_lastClickTime = isDouble ? -1 : Clock::RealTime();
  m_lastClick = event.position;
  if (isDouble) {
    const WordBounds word = FindWordAt(m_written, m_caret);
    MoveTo(FindPlace(word.first), false);
    MoveTo(FindPlace(word.end), true);
  }
}

void TextField::OnBeginDrag(PointerEvent& event)
{
  const Vec2 way = event.position - event.pressPosition;
  const bool isAlong = (std::abs(way.x) > std::abs(way.y)) == m_horizontal;
  // The choice stays for the whole drag, so one receiver gets its begin, moves and end. A mouse
  // marks text in an editable field; other drags scroll if they run along the field's direction
  // and it can move, or else go to the parent.
  m_drag = event.kind == TouchKind::Mouse && m_editable ? Drag::Marks
           : isAlong && CanMove()                       ? Drag::Scrolls
                                                        : Drag::Passes;
  if (m_drag == Drag::Scrolls) {
    ScrollArea::OnBeginDrag(event);
  } else if (m_drag == Drag::Passes) {
    PassToParent<TakesDrag>(GetObject(), event, &TakesDrag::OnBeginDrag);
  } else {
    Edit();
    FinishWord();
    MoveTo(FindPlaceAt(event.pressPosition), false);
  }
}

void TextField::OnDrag(PointerEvent& event)
{
  if (m_drag == Drag::Scrolls)
    ScrollArea::OnDrag(event);
  else if (m_drag == Drag::Passes)
    PassToParent<TakesDrag>(GetObject(), event, &TakesDrag::OnDrag);
  else if (IsEdited())
    MoveTo(FindPlaceAt(event.position), true);
}

void TextField::OnEndDrag(PointerEvent& event)
{
  if (m_drag == Drag::Scrolls)
    ScrollArea::OnEndDrag(event);
  else if (m_drag == Drag::Passes)
    PassToParent<TakesDrag>(GetObject(), event, &TakesDrag::OnEndDrag);
}

bool TextField::IsTouchedElsewhere() const
{
  return std::ranges::any_of(Input::GetTouches(), [this](const Touch& touch) {
    // Only touches that began now are looked up; the others count as on the field. A touch that
    // hits nothing is elsewhere, and one on an object inside the field is not.
    const SceneObject* const touched =
        touch.phase == TouchPhase::Began ? Input::FindTouched(touch.position) : &GetObject();
    return !touched || touched->GetAbove<TextField>() != this;
  });
}

void TextField::OnLateFrame()
{
  if (IsEdited() && IsTouchedElsewhere())
    EndEditing();
  ScrollArea::OnLateFrame();
  const Vec2 size = GetViewport().GetRect().Size();
  if (std::exchange(m_shownSize, size) != size)
    m_isMeasured = m_isShown = false;
  if (std::exchange(m_shownPosition, GetContentPosition()) != m_shownPosition)
    m_isShown = false;
  if (!std::exchange(m_isShown, true))
    Show();
}

void TextField::Show()
{
  m_frame->GetObject().SetActive(m_editable);
  m_frame->SetStyleColor(m_isWrong ? "warningText" : IsEdited() ? "second" : "line");
  m_text->SetStyleColor(m_editable ? "text" : "quietText");
  if (m_disabled)
    m_disabled->SetActive(!m_editable);
  if (m_clear)
    m_clear->GetObject().SetActive(m_editable && !m_written.empty());
  // Puts the text with the unfinished word into m_text, so the placeholder below vanishes as soon
  // as a word is being composed.
  GetPlaces();
  if (m_placeholder)
    m_placeholder->SetActive(m_text->GetText().empty());
  // Scrolls before ShowCaret(), because the boxes are made only for lines visible at the content
  // position.
  if (std::exchange(m_followsCaret, false) && IsEdited())
    BringCaretIntoView();
  ShowCaret();
  ShowBar();
}

void TextField::ShowCaret()
{
  m_caretBar->SetActive(IsEdited() && !HasMark());
  const Place& place = GetPlaces()[FindCaret()];
  // Spaces may stick out beyond the end of a line. The caret must not.
  const float x = std::min(place.bottom.x, m_content->GetRect().width);
  m_caretBar->SetPosition({x, place.bottom.y + place.height / 2});
  ShowBoxes(*m_mark, m_marks, GetLineBoxes(MarkFirst(), MarkEnd()));
  std::vector<Rect> words = GetLineBoxes(m_caret, m_caret + int(m_unfinished.size()));
  for (Rect& word : words)
    word.height = 0;
  ShowBoxes(*m_underline, m_underlines, words);
}

// Returns the boxes around a range of the text, for its visible lines only. A line break in the range counts
// as a narrow space.
std::vector<Rect> TextField::GetLineBoxes(int firstByte, int endByte)
{
  constexpr float lineEnd = 12;
  const float top = -GetContentPosition().y, bottom = top - GetViewport().GetRect().height;
  std::vector<Rect> boxes;
  const Place* former = nullptr;
  for (int i = FindPlace(firstByte); i < int(m_places.size()) && m_places[i].byte <= endByte; ++i) {
    const Place& place = m_places[i];
    const bool isNew = !former || former->line != place.line;
    // Two lines with different bytes have a line break between them, which gets width. At a wrap
    // both places have the same byte and nothing is added.
    if (isNew && former && former->byte != place.byte && !boxes.empty())
      boxes.back().width += lineEnd;
    if (isNew)
      boxes.push_back({place.bottom.x, place.bottom.y, 0, place.height});
    boxes.back().width = std::max(boxes.back().width, place.bottom.x - boxes.back().x);
    former = &place;
  }
  std::erase_if(boxes,
                [&](const Rect& box) { return box.width <= 0 || box.y > top || box.Max().y < bottom; });
  return boxes;
}

void TextField::ShowBar()
{
  if (!m_bar)
    return;
  m_bar->SetActive(CanMove());
  const float room = m_bar->GetParent()->GetRect().height;
  // A viewport 100 high over content of 400 gives a bar of 50 in a room of 200; its y then runs
  // from -75 to 75. The clamp keeps it inside while the content overshoots.
  const float height = room * GetViewport().GetRect().height / m_content->GetRect().height;
  m_bar->SetHeight(height);
  m_bar->SetPosition({0, (room - height) * (std::clamp(GetNormalizedPosition().y, 0.0f, 1.0f) - 0.5f)});
}

void TextField::BringCaretIntoView()
{
  StopMovement();
  const Vec2 room = GetViewport().GetRect().Size(), position = GetContentPosition() - GetOvershoot();
  const Place& place = GetPlaces()[FindCaret()];
  // Lower end of the caret, from the upper left corner of the viewport.
  const Vec2 bottom = position + place.bottom;
  // Shortest way to bring a span within the limits, or 0 if it is inside. A caret at x 320 in a
  // room of 300 moves the content by -20.
  const auto getWay = [](float low, float high, float min, float max) {
    return low < min ? min - low : high > max ? max - high : 0;
  };
  SetContentPosition(position + Vec2{getWay(bottom.x, bottom.x, 0, room.x),
                                     getWay(bottom.y, bottom.y + place.height, -room.y, 0)});
  // Keeps the next OnLateFrame() from taking this scroll for a new movement.
  m_shownPosition = GetContentPosition();
}

std::array<Vec2, 2> TextField::GetCaretOnScreen()
{
  const Canvas* const canvas = GetObject().GetAbove<Canvas>();
  // The bar stands where the last Show() put it, so later changes count only after the next
  // OnLateFrame().
  const auto corners = m_caretBar->GetWorldCorners();
  const auto toScreen = [&](Vec3 point) { return canvas ? canvas->WorldToScreen(point) : Vec2(point); };
  return {toScreen(corners[0]), toScreen(corners[1])};
}

}  // namespace engine
