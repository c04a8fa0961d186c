#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// A date and time of day, to the second. It carries no time zone: whoever holds it knows the
/// clock it was read from.
struct DateTime {
    int year = 1970;
    int month = 1;
    int day = 1;
    int hour = 0;
    int minute = 0;
    int second = 0;

    /// Seconds since the start of 1970 on the same clock.
    static DateTime FromSeconds(int64_t seconds);
    int64_t ToSeconds() const;

    /// The local time of this UTC time.
    DateTime ToLocalTime() const;

    /// Writes each run of one of the letters in `yyyy`, `MM`, `dd`, `HH`, `mm` and `ss` as that
    /// part of the time, with at least as many digits, and everything else as it stands.
    std::string ToText(std::string_view pattern = "yyyy-MM-dd HH:mm:ss") const;

    /// Reads what `ToText` writes without a pattern. Nothing for any other text.
    static std::optional<DateTime> Parse(std::string_view text);

    auto operator<=>(const DateTime&) const = default;
};

}  // namespace engine
