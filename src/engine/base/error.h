#pragma once

#include <stdexcept>

namespace engine {

/// What went wrong is a fault of the code or the content; the guard round each callback logs it.
class Error : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// The caller passed a value that the function can't work with.
class ArgumentError : public Error {
public:
    using Error::Error;
};

}  // namespace engine
