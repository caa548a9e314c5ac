#pragma once

#include "engine/widgets/Button.h"
#include "engine/widgets/ScrollArea.h"
#include "engine/widgets/Text.h"

namespace engine {

// Kind of on-screen keyboard on a device without keys.
enum class KeyboardKind : std::int32_t { Text, Address, Number };
REFLECT_ENUM(KeyboardKind, Text, Address, Number)

// Text field of one or several lines. Only one field is edited at a time. Editing starts with a tap on the
// field and ends with a touch elsewhere, Escape or, in a single line, Return. A finger scrolls the text, a
// mouse selects text, and a double tap selects a word. The templates are ui/TextField and ui/TextArea.
class TextField : public ScrollArea, public TakesPointerClick {
public:
  // Returns the text without the word that an input method is still composing.
  const std::string& GetText() const { return m_written; }
  void SetText(std::string text);  // raises onChanged if the text changes
  void SetEditable(bool editable);
  void SetWrong(bool wrong);  // marks the text as wrong by the colour of the frame

  void Edit();
  void EndEditing();
  bool IsEdited() const { return GetEdited() == this; }
  static TextField* GetEdited();  // null if no field is edited

  Event<std::string> onChanged;
  Event<bool> onFocused;  // true when editing begins, false when it ends

  // Input from the keyboard while the field is edited. TakeKey() returns false if the field doesn't use the
  // key.
  bool TakeKey(std::string_view key);
  void TakeText(const std::string& text);
  void TakeUnfinishedText(std::string text);
  // Lower and upper end of the caret, beside which the input method shows its suggestions.
  std::array<Vec2, 2> GetCaretOnScreen();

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
  // Replaces a range of bytes; the caret moves behind the new text.
  void Change(int first, int end, std::string_view text);
  void Insert(std::string text);
  void EraseBefore();
  void EraseAfter();
  bool UseClipboard(std::string_view key);
  bool HasMark() const { return m_caret != m_markStart; }
  int MarkFirst() const { return std::min(m_caret, m_markStart); }
  int MarkEnd() const { return std::max(m_caret, m_markStart); }

  const std::vector<Place>& GetPlaces();
  // The Find functions return a caret position as an index in m_places.
  int FindPlace(int byte);
  int FindCaret();
  int FindNeighbor(int place, int step);
  int FindInLine(int line, float x);
  int FindPlaceAt(Vec2 screenPoint);
  int FindGoal(std::string_view key);  // returns where a key moves the caret; -1 for keys that don't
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
  Maybe<SceneObject> m_disabled;  // shown while the field can't be edited
  Maybe<Button> m_clear;
  Maybe<SceneObject> m_bar;  // scroll bar of a long text
  bool m_isLong = false;     // whether the field has several lines
  bool m_editable = true;
  KeyboardKind m_keyboard = KeyboardKind::Text;

  std::string m_written;
  std::string m_unfinished;  // text that an input method is still composing, shown at the caret
  // Positions in bytes. The text between them is selected.
  int m_caret = 0, m_markStart = 0;
  // True if the caret is at the end of a wrapped line; false if it is at the start of the next line, which
  // has the same byte.
  bool m_isAtLineEnd = false;
  float m_column = -1;  // horizontal position that the caret keeps while it moves up and down; -1: none
  bool m_isWrong = false;
  Drag m_drag = Drag::Scrolls;
  double m_lastClickTime = -1;
  Vec2 m_lastClick;

  std::vector<Place> m_places;
  bool m_isMeasured = false;
  bool m_isShown = false;
  bool m_followsCaret = false;  // whether the caret has moved and must be scrolled into view
  Vec2 m_shownSize, m_shownPosition;
  // Marks behind the selected text and underlines of the unfinished text, one for each line.
  std::vector<Ref<SceneObject>> m_marks, m_underlines;

  REFLECT_FIELDS_FROM(TextField, ScrollArea, m_text, m_caretBar, m_mark, m_underline, m_frame, m_placeholder,
                      m_disabled, m_clear, m_bar, m_isLong, m_editable, m_keyboard)
};

}  // namespace engine
