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

// The pixels of the open picture: its colours, and a mask of four channels with four bits each. Channel R
// marks the rooms of the highlighted colour; fills use the others.
//
// A pixel of the colours with alpha 0 is not painted yet and already holds its colour. Where the picture has
// its original colours, the paint texture has one channel and says only what is painted.
class PaintProcessor : public Tracked {
public:
  // The textures are filled beside the main thread. The answer comes in a later frame, unless Reset comes
  // first. A replay needs no mask.
  void Create(PaintTextureDataPtr data, std::function<void()> onFinish, bool hasMask = true);
  void Reset();
  // What the colours are after these steps. For any thread.
  static Pixels Paint(const PaintTextureData& data, const std::vector<StepInfo>& steps);

  void PaintRoom(const Room& room);  // with its sub-rooms, unless the picture has its original colours
  void PaintRoomAndPaintMaskWithChannel(const Room& room, std::uint8_t maskValue, ColorChannel channel);
  void ClearRoomMaskWithChannel(const Room& room, ColorChannel channel);
  void RestartToInitialColor();

  void ShowHighlightRoomGroup(int groupID);
  void HideHighlightRoomGroup();
  int GetHighlightGroupID() const { return m_highlightGroupID; }  // -1: none so far

  // Where something was painted since it was last asked, in pixels; empty: nowhere.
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
  int m_creation = 0;  // what an older one has made comes too late
};

}  // namespace vessa
