#pragma once

#include <functional>
#include <memory>
#include <utility>

#include "data/PictureSaveData.h"
#include "engine/base/Ref.h"
#include "engine/drawing/Texture.h"
#include "paint/PaintTextureData.h"

namespace vessa {

enum class ColorChannel : std::int32_t { R, G, B, A };

// Owns the two textures of the open picture: the painted colours, and a mask with four channels of four bits
// each. Mask channel R marks rooms of the selected colour; G, B and A are for fill animations.
//
// A pixel with alpha 0 isn't painted yet, but already has its colour. If the picture has original colours,
// the first texture has a single channel, which marks the painted pixels.
class PaintProcessor : public Tracked {
public:
  // Fills the textures on a background thread. onFinish is called in a later frame; Reset() cancels it.
  // hasMask: false for replays, which need no mask.
  void Create(PaintTextureDataPtr data, std::function<void()> onFinish, bool hasMask = true);
  void Reset();
  // Returns the pixels of the paint texture as they are after the given steps. Thread-safe.
  static Pixels Paint(const PaintTextureData& data, const std::vector<StepInfo>& steps);

  void PaintRoom(const Room& room);  // includes sub-rooms, unless the picture has original colours
  void PaintRoomAndPaintMaskWithChannel(const Room& room, std::uint8_t maskValue, ColorChannel channel);
  void ClearRoomMaskWithChannel(const Room& room, ColorChannel channel);
  void RestartToInitialColor();

  void ShowHighlightRoomGroup(int groupID);
  void HideHighlightRoomGroup();
  int GetHighlightGroupID() const { return m_highlightGroupID; }  // last highlighted group; -1: none yet

  // Returns a box around all pixels that have changed since the last call, or an empty box.
  RectInt TakeChanges() { return std::exchange(m_changed, {}); }
  bool IsUploaded() const;

  const std::shared_ptr<Texture>& GetPaintTexture() const { return m_paintTex; }
  const std::shared_ptr<Texture>& GetSpecialMaskTexture() const { return m_specialMaskTex; }

private:
  void NoteChange(Texture& texture, const RectInt& box);
  void FillRoom(const Room& room, Color32 color);
  void SetMask(const Room& room, ColorChannel channel, std::uint8_t value);
  void SetHighlight(int groupID, std::uint8_t value);

  PaintTextureDataPtr m_data;
  std::shared_ptr<Texture> m_paintTex;
  std::shared_ptr<Texture> m_specialMaskTex;
  bool m_isHighlight = false;
  int m_highlightGroupID = -1;
  RectInt m_changed;
  int m_creation = 0;  // changed by Reset(); results of an older Create() are ignored
};

}  // namespace vessa
