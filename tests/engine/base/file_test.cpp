#include "engine/base/file.h"

#include <gtest/gtest.h>

#include "engine/base/temporary_folder.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

TEST(File, KeepsBytesForItsOwnerOnly) {
    TemporaryFolder folder;
    auto path = folder / "deep/er/save";
    const std::string bytes("\0\r\n\xFF bytes", 10);
    EXPECT_FALSE(File::Write(path, bytes));

    ASSERT_TRUE(File::CreateDirectories(folder / "deep/er"));
    ASSERT_TRUE(File::Write(path, "a longer text from before"));
    ASSERT_TRUE(File::Write(path, bytes));

    EXPECT_EQ(File::Read(path), bytes);
    EXPECT_EQ(fs::status(path).permissions(), fs::perms::owner_read | fs::perms::owner_write);

    EXPECT_TRUE(File::Delete(path));
    EXPECT_TRUE(File::Delete(path));
    EXPECT_FALSE(File::Exists(path));
    EXPECT_EQ(File::Read(path), std::nullopt);
    EXPECT_EQ(File::Read(folder.path), std::nullopt);
}

TEST(File, LeavesTheOldContentWhenSavingFails) {
    struct DiskThatFills : Disk {
        bool Write(const std::string& path, std::string_view bytes) override {
            Disk::Write(path, bytes.substr(0, bytes.size() / 2));
            return false;
        }
    };
    struct DiskWithoutRename : Disk {
        bool Rename(const std::string&, const std::string&) override { return false; }
    };
    TemporaryFolder folder;
    auto path = folder / "save";
    ASSERT_TRUE(File::Write(path, "old"));

    auto expectFailure = [&](std::unique_ptr<Disk> disk) {
        File::SetDisk(std::move(disk));
        EXPECT_FALSE(File::Write(path, "new content"));
        EXPECT_EQ(File::Read(path), "old");
        EXPECT_EQ(std::distance(fs::directory_iterator(folder.path), {}), 1);
    };
    expectFailure(std::make_unique<DiskThatFills>());
    expectFailure(std::make_unique<DiskWithoutRename>());
}

TEST(File, NoticesAFullDisk) {
    if (!fs::exists("/dev/full")) GTEST_SKIP();
    EXPECT_FALSE(Disk().Write("/dev/full", "bytes"));
}

TEST(File, MovesUnreadableFilesAsideWithoutLosingOne) {
    TemporaryFolder folder;
    auto path = folder / "save";
    for (auto content : {"first", "second"}) {
        ASSERT_TRUE(File::Write(path, content));
        ASSERT_TRUE(File::MoveAside(path));
    }
    EXPECT_FALSE(File::Exists(path));
    EXPECT_EQ(File::Read(path + ".1"), "first");
    EXPECT_EQ(File::Read(path + ".2"), "second");
    EXPECT_FALSE(File::MoveAside(path));
}

}  // namespace
}  // namespace engine
