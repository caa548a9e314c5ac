#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/Ref.h"
#include "engine/base/Routine.h"
#include "paint/ImageData.h"
#include "paint/PaintTextureData.h"

namespace vessa {

// What is wrong with a picture's file, or with the player's.
struct PictureDamage {
  bool lines = false;   // the image can't be read, or is nothing but line
  bool colors = false;  // the same, or it is black all over
  bool rooms = false;
  bool record = false;  // what was painted can't be read now

  bool HasBackup() const { return lines || colors; }
};

// Makes a picture into what can be painted: decodes the images of its file, finds its rooms and numbers their
// colours. The work is done beside the main thread; only the textures are made there.
class TextureProcessTask : public Tracked {
public:
  TextureProcessTask(std::shared_ptr<const ImageData> imageData, std::string picNameID,
                     bool extrudeRoomOutline);
  // A picture without a file: in its colours, and its lines alone, whose strength is their alpha.
  TextureProcessTask(std::shared_ptr<const Pixels> colorTex, std::shared_ptr<const Pixels> lineTex,
                     std::string picNameID);
  ~TextureProcessTask() override { ForceStop(); }

  void SetRoomGroupCountLimit(int limitCount) { m_roomGroupCountLimit = limitCount; }  // -1: none

  // For repairs, which nobody waits for: one after the other, while nobody paints or waits for a picture.
  void SetGivesWay() { m_givesWay = true; }

  // Otherwise the rooms' own colours serve where the picture's can't be read.
  void SetNeedsColors(bool needsColors) { m_needsColors = needsColors; }
  const PictureDamage& GetDamage() const { return m_damage; }  // known by the time of the answer

  // The answer comes once, in a later frame, unless the task is stopped or gone; null: the file is no picture
  // that can be painted.
  using Done = std::function<void(PaintTextureDataPtr)>;
  void Start(Done onComplete);
  void ForceStop();

private:
  struct Made;
  struct Job;

  explicit TextureProcessTask(Job job);
  static Routine WaitForTurn(Ref<TextureProcessTask> self);
  bool IsMyTurn() const;
  void Process();
  void StopWork();  // a repair begins anew later
  void Finish(Made made);

  std::shared_ptr<const Job> m_job;           // shared with the worker
  std::shared_ptr<std::atomic<bool>> m_stop;  // of the worker; null: it isn't at work
  int m_roomGroupCountLimit = -1;
  bool m_givesWay = false;
  bool m_needsColors = false;
  PictureDamage m_damage;
  Done m_onComplete;
};

}  // namespace vessa
