#pragma once

#include <stdexcept>

namespace engine {

/// Thrown if something fails, for example because of a fault in code or content. If a component's
/// callback throws an error, the engine logs it and continues with the next callback.
class Error : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// Thrown if an argument has a value that the function doesn't support.
class ArgumentError : public Error {
public:
    using Error::Error;
};

}  // namespace engine
