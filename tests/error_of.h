#pragma once

#include "engine/base/error.h"

namespace engine {

/// What the call says in the `Error` that it raises; "none" when it raises none.
template <class Call>
std::string ErrorOf(Call call) {
    try {
        call();
        return "none";
    } catch (const Error& error) {
        return error.what();
    }
}

}  // namespace engine
