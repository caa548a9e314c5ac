#pragma once

// What is going on right now, for those who must keep still meanwhile.
namespace vessa::GameStatus {

inline bool isInPainting = false;  // a picture is open; the painting controller says so
inline bool isPlayingPaintBucketEffect = false;
inline bool isNowPaintintByTestTools = false;

}  // namespace vessa::GameStatus
