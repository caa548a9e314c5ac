#include <filesystem>
#include <fstream>

#include "app/photos/PhotoItem.h"
#include "app/photos/PhotoPicker.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"
#include "sdk/SDKManager.h"
#include "tests/play/Player.h"

using namespace vessa;
namespace fs = std::filesystem;

namespace {

void Write(const fs::path& path, const std::string& bytes)
{
  fs::create_directories(path.parent_path());
  std::ofstream(path, std::ios::binary) << bytes;
}

// Returns a JPEG file whose upper half is red and whose lower half is blue.
std::string MakePhoto(Vec2Int size)
{
  Pixels photo(size.x, size.y);
  for (int y = 0; y < size.y; ++y) {
    for (int x = 0; x < size.x; ++x) {
      std::uint8_t* const pixel = photo.At(x, y);
      pixel[y < size.y / 2 ? 2 : 0] = 230;
      pixel[3] = 255;
    }
  }
  return EncodeJpeg(photo, 90);
}

struct PhotoPickerTest : testing::Test, Tracked {
  PhotoPickerTest()
  {
    Write(photos.path + "/2024/summer.JPG", MakePhoto({1200, 800}));
    Write(photos.path + "/2024/broken.jpg", "no picture");
    Write(photos.path + "/large.jpeg", MakePhoto({64, 64}));
    fs::resize_file(photos.path + "/large.jpeg", (20 << 20) + 1);
    Write(photos.path + "/.trash/thrown-away.jpg", MakePhoto({64, 64}));
    Write(photos.path + "/letter.txt", "text");
    Settings::Set("photo-folder", photos.path);
    SDKManager::Instance()->onImagePickResult.Subscribe(this, &PhotoPickerTest::OnPicked);
  }
  void OnPicked(const ImagePickItemInfo& info) { picked.push_back(info); }

  void Ask()
  {
    SDKManager::Instance()->ShowImagePicker(110, 110, Files::DataFolder() + "Picked");
    ASSERT_TRUE(player.WaitForWindow("PhotoPicker"));
    ASSERT_TRUE(player.WaitFor([&] { return Find("summer.JPG") != nullptr; }));
    player.Wait(1);
  }
  PhotoItem* Find(const std::string& name)
  {
    for (PhotoItem* const item : player.App().Find("PhotoPicker")->GetAllBelow<PhotoItem>()) {
      if (item->GetObject().IsActiveInTree() && item->GetPhoto().path.ends_with(name))
        return item;
    }
    return nullptr;
  }
  void Touch(const std::string& name)
  {
    PhotoItem* const item = Find(name);
    ASSERT_TRUE(item) << name;
    player.App().Tap(Player::MiddleOf(item->GetObject()));
    player.Wait(1);
  }

  const LastingFolder photos;
  Player player;
  std::vector<ImagePickItemInfo> picked;
};

}  // namespace

TEST_F(PhotoPickerTest, ReturnsTheTouchedPhotoUnlessBrokenOrTooLarge)
{
  Ask();
  EXPECT_FALSE(Find("thrown-away.jpg"));
  EXPECT_FALSE(Find("letter.txt"));
  for (const char* const useless : {"broken.jpg", "large.jpeg"}) {
    Touch(useless);
    EXPECT_TRUE(UIManager::Instance()->IsWindowShown("PhotoPicker")) << useless;
  }
  Touch("summer.JPG");
  ASSERT_TRUE(player.WaitFor([&] { return !picked.empty(); }));
  const ImagePickItemInfo& photo = picked[0];
  EXPECT_EQ(photo.resultType, ImagePickResultType::Success);
  EXPECT_EQ(fs::path(photo.filePath).parent_path().parent_path(), Files::DataFolder() + "Picked");
  EXPECT_TRUE(Files::Read(photo.filePath) == Files::Read(photos.path + "/2024/summer.JPG"));
  const auto thumbnail = DecodeImage(Files::Read(photo.thumbnailFilePath));
  ASSERT_TRUE(thumbnail);
  EXPECT_EQ(thumbnail->width, 110);
  EXPECT_EQ(thumbnail->height, 110);
  EXPECT_GT(thumbnail->At(5, 100)[0], 200) << "red is above";
  EXPECT_GT(thumbnail->At(100, 5)[2], 200);
}

TEST_F(PhotoPickerTest, CanBeClosedWithoutChoosing)
{
  Ask();
  player.GoBack();
  ASSERT_TRUE(player.WaitFor([&] { return !picked.empty(); }));
  EXPECT_EQ(picked[0].resultType, ImagePickResultType::Cancel);

  fs::remove_all(photos.path + "/2024");
  fs::remove(photos.path + "/large.jpeg");
  SDKManager::Instance()->ShowImagePicker(110, 110, Files::DataFolder() + "Picked");
  ASSERT_TRUE(player.WaitForWindow("PhotoPicker"));
  EXPECT_TRUE(player.WaitFor([&] { return player.App().Find("PhotoPicker/empty")->IsActiveInTree(); }));
  player.Touch("PhotoPicker/closeBtn");
  ASSERT_TRUE(player.WaitFor([&] { return picked.size() == 2; }));
  EXPECT_EQ(picked[1].resultType, ImagePickResultType::Cancel);
}
