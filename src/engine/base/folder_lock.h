#pragma once

#include <string>

namespace engine {

/// Has all others who ask for the lock of the same folder wait, in this program and in others,
/// until it goes. It also goes with its program, however that ends.
class FolderLock {
public:
    /// Whoever holds it for longer than so many seconds hangs, and is waited for no more.
    explicit FolderLock(const std::string& folder, float patience = 5.0f);
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;
    ~FolderLock();

    /// False when others may be at work in the folder all the same.
    bool isHeld() const { return isHeld_; }

private:
    int folder_;
    bool isHeld_ = false;
};

}  // namespace engine
