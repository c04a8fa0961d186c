#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// The two steps of saving that fail on real machines. A test derives from this and lets them fail.
class Disk {
public:
    virtual ~Disk() = default;

    /// Fills a file that only its owner may read, and waits until the disk has it. The file may be
    /// left half written when this fails.
    virtual bool Write(const std::string& path, std::string_view bytes);

    /// Replaces `to`.
    virtual bool Rename(const std::string& from, const std::string& to);
};

/// Whole files, of bytes as of text. What fails to change the disk is false, and a warning says
/// why.
class File {
public:
    /// True also for one that nobody may look at: reading it tells why.
    static bool Exists(const std::string& path);

    /// More is no text, table or picture of ours, and would only fill the memory.
    static constexpr size_t maxSize = 256 << 20;

    /// Nothing when there is no such file. One that is there but can't be read, or is longer than
    /// it may be, raises an `Error`: who took it for missing would write a new one in its place.
    static std::optional<std::string> Read(const std::string& path, size_t longest = maxSize);
    /// For a file that must be there: that there is none is an `Error` too.
    static std::string Load(const std::string& path, size_t longest = maxSize);

    /// Puts the bytes in place of the file at once: whatever happens meanwhile, either the old or
    /// the new content is there, also when several programs write it. Its folder must exist. A
    /// symbolic link stays, and what it points to is replaced.
    static bool Write(const std::string& path, std::string_view bytes);
    /// The old content stays as well, under a name as `MoveAside` gives it.
    static bool WriteBesideOld(const std::string& path, std::string_view bytes);
    /// Tries it beside the file, with as many bytes as a game saves, and takes them away again.
    static bool CanWrite(const std::string& path);
    /// Deletes what programs left that were killed while they wrote this file. Nobody else may be
    /// writing it now.
    static void DeleteUnfinished(const std::string& path);

    /// True also when there was none.
    static bool Delete(const std::string& path);

    /// Renames a file that is of no use to the first free of `path.1`, `path.2` ..., so that a new
    /// one doesn't replace it.
    static bool MoveAside(const std::string& path);

    /// With all parents; true also when it exists.
    static bool CreateDirectories(const std::string& path);

    static void SetDisk(std::unique_ptr<Disk> disk);

private:
    static bool Replace(const std::string& path, std::string_view bytes, bool keepsOld);
};

}  // namespace engine
