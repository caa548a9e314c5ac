#include "paintview/NumberController.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/SceneObject.h"
#include "framework/events/Paint.h"
#include "paint/PaintTextureData.h"
#include "paintview/HintFollower.h"

namespace vessa {

static constexpr float digitHeight = 0.27f;  // in world units, at scale 1
// With RoomNumberShowType::AlwaysShowBigNumber, a picture opens with at least this many numbers that are
// visible at every zoom.
static constexpr int alwaysShown = 6;

void NumberController::OnCreated()
{
  m_drawnDigits = Font::Get("semibold")->DrawFieldAtlas(U"0123456789");
  Subscribe(GameResponse::Paint::onPaintRoom, &NumberController::OnPaintRoom);
  Subscribe(GameResponse::Paint::onHighlightRoomGroupChanged, &NumberController::OnHighlightChanged);
}

// Creates the texture of the digits on first use. A background thread has drawn its image since OnCreated().
void NumberController::TakeDigits()
{
  if (!m_drawnDigits.valid())
    return;
  m_digits = m_drawnDigits.get();
  const auto material = std::make_shared<Material>("numbers");
  material->SetTexture("_MainTex", std::make_shared<Texture>(std::move(m_digits.pixels),
                                                             TextureOptions{.isPremultiplied = true}));
  m_renderer->SetMaterial(material);
}

void NumberController::Show()
{
  m_renderer->GetObject().SetActive(true);
}

void NumberController::Hide()
{
  m_renderer->GetObject().SetActive(false);
  m_hintEffect->Stop();
}

void NumberController::HideAll()
{
  m_labels.clear();
  m_mesh = nullptr;
  m_renderer->SetMesh(nullptr);
  m_highlightedGroup = -1;
  m_hintEffect->Stop();
}

NumberController::Label* NumberController::FindLabel(int roomID)
{
  const auto label = std::ranges::find(m_labels, roomID, &Label::roomID);
  return label == m_labels.end() || label->threshold == hidden ? nullptr : &*label;
}

void NumberController::PlayHintEffect(int roomID)
{
  const Label* const label = FindLabel(roomID);
  if (!label)
    return;
  m_hintEffect->Play(label->place, label->size);
  if (auto* const follower = GetObject().Get<HintFollower>())
    follower->Follow(roomID);
}

void NumberController::RefreshData(const std::vector<AreaGroupData>& groups, const PaintTextureData& data)
{
  HideAll();
  for (const AreaGroupData& group : groups) {
    const float shrink = group.groupID > 99 && data.scaleNumWhenOver100 > 0 ? data.scaleNumWhenOver100 : 1;
    for (const AreaData& area : group.areas) {
      const float size = 0.0175f + 1.9825f * std::clamp(area.numSize / 120, 0.0f, 1.0f);
      if (!area.isAlreadyFill)
        m_labels.push_back({.roomID = area.roomID,
                            .groupID = group.groupID,
                            .gridCount = area.gridCount,
                            .place = Vec2(area.numPos),
                            .size = std::min(size * shrink, 0.752f)});
    }
  }
  if (m_labels.empty())
    return;
  SetThresholds(data.GetWidth() > 1600);
  MakeMesh();
}

// Sets the zoom from which each number is visible. Large numbers are visible at a smaller zoom than small
// ones.
void NumberController::SetThresholds(bool isWidePicture)
{
  const auto [smallest, largest] = std::ranges::minmax(m_labels, {}, &Label::size);
  const float range = largest.size - smallest.size;
  const bool showsBig = PaintSetting::Get().roomNumberShowType == RoomNumberShowType::AlwaysShowBigNumber;
  int big = 0;
  for (Label& label : m_labels) {
    const float share = range > 0 ? (label.size - smallest.size) / range : 0;
    label.threshold = 0.35f - 0.33f * std::pow(share, 0.3f);
    if (showsBig && label.gridCount > (isWidePicture ? 80'000 : 30'000)) {
      label.threshold = 0;
      ++big;
    }
  }
  if (!showsBig)
    return;
  std::vector<Label*> rest;
  for (Label& label : m_labels) {
    if (label.threshold > 0)
      rest.push_back(&label);
  }
  std::ranges::stable_sort(rest, std::greater(), &Label::size);
  for (int i = 0; i < alwaysShown - big && i < int(rest.size()); ++i)
    rest[i]->threshold = 0;
}

void NumberController::MakeMesh()
{
  TakeDigits();
  m_mesh = std::make_shared<Mesh>();
  for (Label& label : m_labels)
    AddDigits(label);
  m_renderer->SetMesh(m_mesh);
}

void NumberController::AddDigits(Label& label)
{
  const std::string text = std::to_string(label.groupID);
  const auto glyph = [&](char digit) -> const Font::FieldGlyph& { return m_digits.glyphs[digit - '0']; };
  // The boxes of the glyphs include a margin for the distance field, so "range" is subtracted from their
  // height.
  const Rect nought = glyph('0').box;
  const float scale = digitHeight / (nought.height - m_digits.range) * label.size;
  float width = 0;
  for (char digit : text)
    width += glyph(digit).advance;
  Vec2 pen = label.place - Vec2{width / 2, nought.Center().y} * scale;
  label.firstVertex = int(m_mesh->vertices.size());
  for (char digit : text) {
    const Font::FieldGlyph& shape = glyph(digit);
    const Vec2 corner = pen + shape.box.Min() * scale, size = shape.box.Size() * scale;
    m_mesh->AddQuad(Rect{corner.x, corner.y, size.x, size.y}, shape.uv, Color32());
    pen.x += shape.advance * scale;
  }
  label.vertexCount = int(m_mesh->vertices.size()) - label.firstVertex;
  SetThreshold(label, label.threshold);
}

void NumberController::SetThreshold(const Label& label, float threshold)
{
  for (int i = label.firstVertex; i < label.firstVertex + label.vertexCount; ++i)
    m_mesh->vertices[i].extra.w = threshold;
  m_mesh->MarkChanged(label.firstVertex, label.vertexCount);
}

void NumberController::OnPaintRoom(const PaintRoomArgs& args)
{
  Label* const label = args.result == PaintResultType::Success ? FindLabel(args.roomID) : nullptr;
  if (!label)
    return;
  label->threshold = hidden;
  SetThreshold(*label, hidden);
}

void NumberController::OnHighlightChanged(const HighlightRoomGroupChangedArgs& args)
{
  const bool shows = args.type == HighlightRoomGroupChangedArgs::ChangeType::Show;
  ShowGroup(std::exchange(m_highlightedGroup, shows ? args.groupID : -1), false);
  ShowGroup(m_highlightedGroup, true);
}

void NumberController::ShowGroup(int groupID, bool always)
{
  for (const Label& label : std::ranges::equal_range(m_labels, groupID, {}, &Label::groupID)) {
    if (label.threshold != hidden)
      SetThreshold(label, always ? 0 : label.threshold);
  }
}

}  // namespace vessa
