#pragma once

#include <functional>
#include <string>
#include <vector>

#include "data/PictureSaveData.h"
#include "engine/base/Ref.h"
#include "framework/Engine.h"

namespace vessa {

struct PaintTextureData;

// Repairs saved paintings: missing steps of finished pictures, lost records, and thumbnails. The player's own
// steps keep their order.
namespace PaintRecoverTools {

// Returns the steps of a finished picture. Rooms without a step are added at the end, and the completed
// record is saved, unless the old one can't be read.
std::vector<StepInfo> GetCompleteSteps(const std::string& picNameID, const PaintTextureData& data);

// Draws both thumbnails again from the record while the player waits. onFinish gets true if thumbnails and
// record are written. If the disk is full, the thumbnails can still be shown, and
// DataHelper::IsPicShouldRecover() returns false.
void RecoverPic(Ref<const Tracked> owner, const std::string& picNameID, std::function<void(bool)> onFinish);
using OnEach = std::function<void(const std::string& picNameID, bool success)>;
// Repairs several pictures, one after another. After a first network timeout, the remaining pictures are
// loaded only from this device. onFinish is called after the last picture, even if some can't be repaired.
void RecoverPics(Ref<const Tracked> owner, std::vector<std::string> picNames, OnEach onEach,
                 std::function<void()> onFinish);
// Repairs only those pictures whose thumbnails don't match the saved painting. Calls onFinish even if some
// can't be repaired.
void MendPics(Ref<const Tracked> owner, const std::vector<std::string>& picNames,
              std::function<void()> onFinish);

// Registers a repair that runs in the background at each start of the game, while no picture is open. It
// draws thumbnails again that don't match the saved painting, for example after a crash or with a full disk.
void MendWorksAtStart();

}  // namespace PaintRecoverTools
}  // namespace vessa
