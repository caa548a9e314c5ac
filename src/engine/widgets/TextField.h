#pragma once

#include "engine/widgets/Button.h"
#include "engine/widgets/ScrollArea.h"
#include "engine/widgets/Text.h"

namespace engine {

// What keyboard a device without keys shows.
enum class KeyboardKind : std::int32_t { Text, Address, Number };
REFLECT_ENUM(KeyboardKind, Text, Address, Number)

// A line to type into, or several. One field is edited at a time: from a touch on it until one elsewhere,
// Escape or, in a single line, Return. A finger scrolls its text, a mouse marks it, a double touch marks a
// word. The templates are ui/TextField and ui/TextArea.
class TextField : public ScrollArea, public TakesPointerClick {
public:
  // Without the word that an input method still works at.
  const std::string& GetText() const { return m_written; }
  void SetText(std::string text);  // raises onChanged, as typing does
  void SetEditable(bool editable);
  void SetWrong(bool wrong);  // shown by the colour of its frame

  void Edit();
  void EndEditing();
  bool IsEdited() const { return GetEdited() == this; }
  static TextField* GetEdited();  // null: nobody takes what is typed

  Event<std::string> onChanged;
  Event<bool> onFocused;  // whether it is edited from now on

  // From the keyboard, while it is edited. False: the key is for others.
  bool TakeKey(std::string_view key);
  void TakeText(const std::string& text);
  void TakeUnfinishedText(std::string text);
  std::array<Vec2, 2> GetCaretOnScreen();  // its lower and its upper end, for the input method's choices

  void OnCreated() override;
  void OnLateFrame() override;
  void OnDisabled() override;
  void OnPointerClick(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;

private:
  using Place = Text::CaretPlace;
  enum class Drag : std::int8_t { Scrolls, Marks, Passes };

  void OnPause(bool paused);
  void OnClear();
  void FinishWord();
  void Change(int first, int end, std::string_view text);  // bytes that are replaced; the caret goes behind
  void Insert(std::string text);
  void EraseBefore();
  void EraseAfter();
  bool UseClipboard(std::string_view key);
  bool HasMark() const { return m_caret != m_markStart; }
  int MarkFirst() const { return std::min(m_caret, m_markStart); }
  int MarkEnd() const { return std::max(m_caret, m_markStart); }

  // Where the caret can stand, in indices of m_places.
  const std::vector<Place>& GetPlaces();
  int FindPlace(int byte);
  int FindCaret();
  int FindNeighbor(int place, int step);
  int FindInLine(int line, float x);
  int FindPlaceAt(Vec2 screenPoint);
  int FindGoal(std::string_view key);  // of the keys that move the caret; -1: it is another one
  void MoveTo(int place, bool marks);
  bool IsTouchedElsewhere() const;

  void Show();
  void ShowCaret();
  void ShowBar();
  std::vector<Rect> GetLineBoxes(int firstByte, int endByte);
  void BringCaretIntoView();

  Ref<Text> m_text;
  Ref<SceneObject> m_caretBar, m_mark, m_underline;
  Ref<Graphic> m_frame;
  Maybe<SceneObject> m_placeholder;
  Maybe<SceneObject> m_disabled;  // shown while it can't be edited
  Maybe<Button> m_clear;
  Maybe<SceneObject> m_bar;  // where one is in a long text
  bool m_isLong = false;     // of several lines
  bool m_editable = true;
  KeyboardKind m_keyboard = KeyboardKind::Text;

  std::string m_written;
  std::string m_unfinished;  // shown at the caret
  // Bytes. What lies between them is marked.
  int m_caret = 0, m_markStart = 0;
  bool m_isAtLineEnd = false;  // and not where the next line begins, at the same byte
  float m_column = -1;         // that the caret keeps on its way up and down
  bool m_isWrong = false;
  Drag m_drag = Drag::Scrolls;
  double m_lastClickTime = -1;
  Vec2 m_lastClick;

  std::vector<Place> m_places;
  bool m_isMeasured = false;
  bool m_isShown = false;
  bool m_followsCaret = false;  // it has moved, and must be seen
  Vec2 m_shownSize, m_shownPosition;
  std::vector<Ref<SceneObject>> m_marks, m_underlines;  // one for each line

  REFLECT_FIELDS_FROM(TextField, ScrollArea, m_text, m_caretBar, m_mark, m_underline, m_frame, m_placeholder,
                      m_disabled, m_clear, m_bar, m_isLong, m_editable, m_keyboard)
};

}  // namespace engine
