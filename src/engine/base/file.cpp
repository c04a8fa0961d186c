#include "engine/base/file.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <filesystem>
#include <fstream>

#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/base/state.h"

namespace engine {

namespace {

struct FileState {
    std::unique_ptr<Disk> disk = std::make_unique<Disk>();
};

bool WriteAll(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        auto written = write(file, bytes.data(), bytes.size());
        if (written < 0 && errno != EINTR) return false;
        if (written > 0) bytes.remove_prefix(written);
    }
    return true;
}

/// Logs why a step failed.
bool Check(bool succeeded, const char* step, const std::string& path, const std::string& reason) {
    if (!succeeded) Log::Warning("{0} can't be {1}: {2}", path, step, reason);
    return succeeded;
}

}  // namespace

bool Disk::Write(const std::string& path, std::string_view bytes) {
    int file = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, S_IRUSR | S_IWUSR);
    if (file < 0) return false;
    bool written = WriteAll(file, bytes) && fsync(file) == 0;
    int error = errno;
    bool closed = close(file) == 0;
    if (!written) errno = error;
    return written && closed;
}

bool Disk::Rename(const std::string& from, const std::string& to) {
    return std::rename(from.c_str(), to.c_str()) == 0;
}

bool File::Exists(const std::string& path) {
    std::error_code error;
    return std::filesystem::is_regular_file(path, error);
}

std::optional<std::string> File::Read(const std::string& path, size_t longest) {
    if (!Exists(path)) return std::nullopt;
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    const size_t size = file ? size_t(file.tellg()) : 0;
    if (!Check(size <= longest, "read", path, "it is too long")) return std::nullopt;
    std::string bytes(size, '\0');
    file.seekg(0);
    file.read(bytes.data(), bytes.size());
    if (!Check(file.good(), "read", path, std::strerror(errno))) return std::nullopt;
    return bytes;
}

std::string File::Load(const std::string& path, size_t longest) {
    auto bytes = Read(path, longest);
    if (!bytes) throw Error(Format("{0} can't be read", path));
    return std::move(*bytes);
}

bool File::Write(const std::string& path, std::string_view bytes) {
    auto& disk = *State<FileState>().disk;
    std::string unfinished = path + ".new";
    bool written = disk.Write(unfinished, bytes) && disk.Rename(unfinished, path);
    Check(written, "written", path, std::strerror(errno));
    if (!written) unlink(unfinished.c_str());
    return written;
}

bool File::Delete(const std::string& path) {
    std::error_code error;
    std::filesystem::remove(path, error);
    return Check(!error, "deleted", path, error.message());
}

bool File::MoveAside(const std::string& path) {
    int number = 1;
    while (Exists(Format("{0}.{1}", path, number))) ++number;
    bool renamed = State<FileState>().disk->Rename(path, Format("{0}.{1}", path, number));
    return Check(renamed, "moved aside", path, std::strerror(errno));
}

bool File::CreateDirectories(const std::string& path) {
    std::error_code error;
    std::filesystem::create_directories(path, error);
    return Check(!error, "created", path, error.message());
}

void File::SetDisk(std::unique_ptr<Disk> disk) { State<FileState>().disk = std::move(disk); }

}  // namespace engine
