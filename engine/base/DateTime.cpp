/*
 * Converts dates between ticks, calendar parts, a packed number and text, and between local time
 * and UTC. Format and the Parse with a pattern walk the same kind of DatePattern pieces, while the
 * other Parse tries RFC 1123 and then reads freer forms through ReadDay and ReadTime. Both parsers
 * take text from the front with a Scanner, gather it in a Reading and finish it when nothing is
 * left over. A number that can't be read is stored out of range, so that FromParts refuses it at
 * the end. Offsets come from Clock, and so from a FakeClock while one lives.
 */
#include "engine/base/DateTime.h"

#include <strings.h>

#include "engine/base/Clock.h"
#include "engine/base/DatePattern.h"

namespace engine {
namespace {

constexpr std::array<std::string_view, 7> kDays = {"Sunday",   "Monday", "Tuesday", "Wednesday",
                                                   "Thursday", "Friday", "Saturday"};
constexpr std::array<std::string_view, 12> kMonths = {"January",   "February", "March",    "April",
                                                      "May",       "June",     "July",     "August",
                                                      "September", "October",  "November", "December"};
constexpr size_t kShortName = 3;
constexpr int64_t kZoneShift = 62;
// The greatest date is below 2^62, so the ticks of a date leave the two zone bits free.
constexpr int64_t kTicksMask = (int64_t{1} << kZoneShift) - 1;

// Days from the beginning of year 1 to that of 1970, where the library's calendar begins.
constexpr int64_t kDaysToEpoch = DateTime::UnixEpoch().Ticks() / TimeSpan::kPerDay;

// Twice a year the clocks of many zones jump. Then a local time can stand for two moments, or for none, and
// is taken as standard time.
TimeSpan OffsetAtLocal(DateTime local) {
  // The offset depends on the moment in UTC, which isn't known yet. The offsets a day to either
  // side are the two candidates; when they agree, no jump has to be sorted out.
  const TimeSpan day(TimeSpan::kPerDay);
  const TimeSpan before = Clock::OffsetAt(local - day);
  const TimeSpan after = Clock::OffsetAt(local + day);
  if (before == after) return before;
  // A candidate fits if it holds at the moment it leads to. Take a zone going from +1 to +2 at
  // 01:00 UTC: local 02:30 leads to 01:30 UTC, where +2 holds, or to 00:30 UTC, where +1 does, so
  // neither fits. On the way back both fit. In either case the smaller, +1, is taken.
  const bool fitsBefore = Clock::OffsetAt(local - before) == before;
  const bool fitsAfter = Clock::OffsetAt(local - after) == after;
  if (fitsBefore != fitsAfter) return fitsBefore ? before : after;
  return std::min(before, after);
}

// Takes a text apart from its front.
class Scanner {
 public:
  explicit Scanner(std::string_view text) : rest_(text) {}

  bool IsAtEnd() const { return rest_.empty(); }
  bool Take(char letter) {
    if (!rest_.starts_with(letter)) return false;
    rest_.remove_prefix(1);
    return true;
  }
  bool Take(std::string_view word) {
    // The length is checked first, as a view needn't end in a zero. Case doesn't matter here,
    // unlike for a single letter.
    if (rest_.size() < word.size() || strncasecmp(rest_.data(), word.data(), word.size()) != 0) return false;
    rest_.remove_prefix(word.size());
    return true;
  }
  void SkipBlanks() {
    while (Take(' ')) {
    }
  }
  // -1 when there are fewer digits than that.
  int Number(size_t leastDigits, size_t mostDigits) {
    // Takes no more than the most digits and leaves the rest: at most two of "123" give 12 and
    // leave "3". A failed read takes nothing.
    const size_t digits = std::min(CountDigits(), mostDigits);
    if (digits < leastDigits || digits == 0) return -1;
    int number = 0;
    for (const char digit : rest_.substr(0, digits)) number = number * 10 + (digit - '0');
    rest_.remove_prefix(digits);
    return number;
  }
  size_t CountDigits() const { return std::min(rest_.find_first_not_of("0123456789"), rest_.size()); }
  // In steps of 100 ns; -1 when there are too few digits.
  int Fraction(size_t digits) {
    constexpr size_t kStepDigits = 7;
    // Scales to seven digits: "5" becomes 5000000, and "123456789" becomes 1234567 with the last
    // two digits dropped. Asked for no digits, it gives -1.
    int fraction = CountDigits() < digits ? -1 : Number(1, std::min(digits, kStepDigits));
    for (size_t i = digits; i < kStepDigits && fraction > 0; ++i) fraction *= 10;
    if (fraction >= 0 && digits > kStepDigits) rest_.remove_prefix(digits - kStepDigits);
    return fraction;
  }
  // The place of the name that comes next, -1 for none.
  template <size_t N>
  int Name(const std::array<std::string_view, N>& names, bool isShort) {
    for (size_t i = 0; i < N; ++i) {
      if (Take(isShort ? names[i].substr(0, kShortName) : names[i])) return static_cast<int>(i);
    }
    return -1;
  }

 private:
  std::string_view rest_;
};

// What a text says of a date, until all of it is known.
struct Reading {
  DateTime::Parts parts;
  bool isAfternoon = false;
  bool isHalfDay = false;
  DateTime::Zone zone = DateTime::Zone::Unspecified;
  // Counts only when the zone is Local.
  TimeSpan offset;

  // No zone at all is fine and leaves the date unspecified; a sign without two digits each for
  // hours and minutes is not. The colon between them may be missing.
  bool ReadZone(Scanner& text) {
    if (text.Take('Z')) {
      zone = DateTime::Zone::Utc;
      return true;
    }
    const bool isBehind = text.Take('-');
    if (!isBehind && !text.Take('+')) return true;
    const int hours = text.Number(2, 2);
    text.Take(':');
    const int minutes = text.Number(2, 2);
    offset = TimeSpan((hours * 60 + minutes) * TimeSpan::kPerMinute);
    if (isBehind) offset = -offset;
    zone = DateTime::Zone::Local;
    return hours >= 0 && minutes >= 0;
  }

  bool ReadHalfDay(Scanner& text) {
    // AM is tried only if PM isn't there. ReadTime ignores the result, since the half of the day
    // is optional there, but a pattern with "t" insists on it.
    isAfternoon = text.Take("PM");
    isHalfDay = isAfternoon || text.Take("AM");
    return isHalfDay;
  }

  std::optional<DateTime> Finish() const {
    DateTime::Parts all = parts;
    if (isHalfDay) {
      // Checked before the remainder is taken, which would turn a wrong 13 into 1.
      if (all.hour < 1 || all.hour > 12) return std::nullopt;
      // 12 AM becomes 0, 12 PM stays 12, and 1 PM becomes 13.
      all.hour = all.hour % 12 + (isAfternoon ? 12 : 0);
    }
    const auto date = DateTime::FromParts(all, zone);
    if (!date || zone != DateTime::Zone::Local) return date;
    // The offset in the text need not be the device's. 12:30+02:00 is 10:30 UTC, which a device at
    // +01:00 gets as 11:30. Without the change to UTC, ToLocal would return the date as it is.
    return (date->WithZone(DateTime::Zone::Utc) - offset).ToLocal();
  }
};

bool ReadDay(Scanner& text, DateTime::Parts& parts) {
  // Four digits in front mean year, month, day; otherwise it is month, day, year: "05/01/2024" is
  // the first of May.
  const bool isYearFirst = text.CountDigits() == 4;
  const int first = text.Number(1, 4);
  const char separator = text.Take('-') ? '-' : '/';
  if (separator == '/' && !text.Take('/')) return false;
  const int second = text.Number(1, 2);
  // The second separator must be the same as the first.
  if (!text.Take(separator)) return false;
  const int third = isYearFirst ? text.Number(1, 2) : text.Number(4, 4);
  parts.year = isYearFirst ? first : third;
  parts.month = isYearFirst ? second : first;
  parts.day = isYearFirst ? third : second;
  return true;
}

bool ReadTime(Scanner& text, Reading& reading) {
  reading.parts.hour = text.Number(1, 2);
  if (!text.Take(':')) return false;
  reading.parts.minute = text.Number(2, 2);
  if (text.Take(':')) reading.parts.second = text.Number(2, 2);
  // Passing the count accepts a fraction of whatever length; a point without digits gives -1 and
  // is refused later.
  if (text.Take('.')) reading.parts.fraction = text.Fraction(text.CountDigits());
  text.SkipBlanks();
  reading.ReadHalfDay(text);
  return reading.ReadZone(text);
}

}  // namespace

std::optional<DateTime> DateTime::FromParts(const Parts& parts, Zone zone) {
  const auto isWithin = [](int value, int least, int greatest) {
    return value >= least && value <= greatest;
  };
  // The ranges come first, so that the casts below get numbers the calendar types can hold. What
  // is left for ok() are days that a month lacks, such as 30 February.
  if (!isWithin(parts.year, 1, 9999) || !isWithin(parts.month, 1, 12) || !isWithin(parts.day, 1, 31) ||
      !isWithin(parts.hour, 0, 23) || !isWithin(parts.minute, 0, 59) || !isWithin(parts.second, 0, 59) ||
      !isWithin(parts.fraction, 0, TimeSpan::kPerSecond - 1)) {
    return std::nullopt;
  }
  const std::chrono::year_month_day day(std::chrono::year(parts.year),
                                        std::chrono::month(static_cast<unsigned>(parts.month)),
                                        std::chrono::day(static_cast<unsigned>(parts.day)));
  if (!day.ok()) return std::nullopt;
  // The library counts days from 1970: its day 1 becomes 719163, counted from year 1.
  const int64_t days = std::chrono::sys_days(day).time_since_epoch().count() + kDaysToEpoch;
  return DateTime(days * TimeSpan::kPerDay + parts.hour * TimeSpan::kPerHour +
                      parts.minute * TimeSpan::kPerMinute + parts.second * TimeSpan::kPerSecond +
                      parts.fraction,
                  zone);
}

DateTime::Parts DateTime::GetParts() const {
  // The way back from FromParts: whole days go to the calendar, the rest of the day to the time.
  const std::chrono::year_month_day day(
      std::chrono::sys_days(std::chrono::days(ticks_ / TimeSpan::kPerDay - kDaysToEpoch)));
  const TimeSpan time = TimeOfDay();
  return {.year = static_cast<int>(day.year()),
          .month = static_cast<int>(static_cast<unsigned>(day.month())),
          .day = static_cast<int>(static_cast<unsigned>(day.day())),
          .hour = time.Hours(),
          .minute = time.Minutes(),
          .second = time.Seconds(),
          .fraction = static_cast<int>(ticks_ % TimeSpan::kPerSecond)};
}

DateTime DateTime::ToUtc() const {
  if (zone_ == Zone::Utc) return *this;
  return (*this - OffsetAtLocal(*this)).WithZone(Zone::Utc);
}

DateTime DateTime::ToLocal() const {
  if (zone_ == Zone::Local) return *this;
  return (*this + Clock::OffsetAt(*this)).WithZone(Zone::Local);
}

int64_t DateTime::Pack() const {
  int64_t ticks = ticks_;
  // Done on plain numbers, as a DateTime would stop at 0. At +02:00, 01:00 on the very first day
  // is an hour below zero in UTC; the mask wraps it to the top of the 62 bits, where Unpack finds
  // it again.
  if (zone_ == Zone::Local) ticks = (ticks - OffsetAtLocal(*this).Ticks()) & kTicksMask;
  return static_cast<int64_t>(static_cast<uint64_t>(zone_) << kZoneShift | static_cast<uint64_t>(ticks));
}

std::optional<DateTime> DateTime::Unpack(int64_t packed) {
  // Shifted without a sign, since Local sets the topmost bit and makes the packed number negative.
  // Both 2 and 3 are read as Local.
  const uint64_t zone = static_cast<uint64_t>(packed) >> kZoneShift;
  int64_t ticks = packed & kTicksMask;
  if (zone >= static_cast<uint64_t>(Zone::Local)) {
    // A local date in the first hours of year 1 lies before it in UTC.
    if (ticks > kTicksMask - TimeSpan::kPerDay) ticks -= kTicksMask + 1;
    // The DateTime made for the lookup stops at 0, but the offset is added to the ticks
    // themselves, which may still be negative.
    ticks += Clock::OffsetAt(DateTime(ticks, Zone::Utc)).Ticks();
  }
  // Tested before a DateTime is made, which would quietly move a bad number to the nearest date.
  if (ticks < 0 || ticks > kMaxTicks) return std::nullopt;
  return DateTime(ticks, zone >= static_cast<uint64_t>(Zone::Local) ? Zone::Local : static_cast<Zone>(zone));
}

std::string DateTime::Format(std::string_view pattern) const {
  const Parts parts = GetParts();
  std::string text;
  DatePattern pieces(pattern);
  while (const auto piece = pieces.Next()) {
    const int count = piece->count;
    // A literal must not be taken for a field, so a quoted "d" goes to the default case and is
    // copied.
    switch (piece->isLiteral ? '\0' : piece->letter) {
      case 'y': AppendDigits(text, parts.year, count); break;
      case 'M':
        // May the fifth month is "5", "05", "May" or, from four letters on, its long name.
        if (count < 3) {
          AppendDigits(text, parts.month, count);
        } else {
          const std::string_view name = kMonths[static_cast<size_t>(parts.month - 1)];
          text += count == 3 ? name.substr(0, kShortName) : name;
        }
        break;
      case 'd':
        if (count < 3) {
          AppendDigits(text, parts.day, count);
        } else {
          const std::string_view name = kDays[static_cast<size_t>(DayOfWeek())];
          text += count == 3 ? name.substr(0, kShortName) : name;
        }
        break;
      case 'H': AppendDigits(text, parts.hour, count); break;
      // Hours run 12, 1 to 11: 0 and 12 both give 12, and 13 gives 1.
      case 'h': AppendDigits(text, (parts.hour + 11) % 12 + 1, count); break;
      case 'm': AppendDigits(text, parts.minute, count); break;
      case 's': AppendDigits(text, parts.second, count); break;
      case 'f': AppendFraction(text, parts.fraction, count); break;
      case 't': text += parts.hour < 12 ? "AM" : "PM"; break;
      case 'K':
        // An unspecified zone writes nothing, which ReadZone accepts in turn.
        if (zone_ == Zone::Utc) text += 'Z';
        if (zone_ == Zone::Local) {
          const TimeSpan offset = OffsetAtLocal(*this);
          text += offset < TimeSpan() ? '-' : '+';
          text += offset.Format("hh':'mm");
        }
        break;
      default: text.append(static_cast<size_t>(count), piece->letter);
    }
  }
  return text;
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
  while (text.starts_with(' ')) text.remove_prefix(1);
  while (text.ends_with(' ')) text.remove_suffix(1);
  // The pattern holds GMT as quoted text, not as a zone, so the date comes back unspecified and is
  // marked as UTC here.
  if (const auto date = Parse(text, kRfc1123)) return date->WithZone(Zone::Utc);
  Scanner scanner(text);
  Reading reading;
  if (!ReadDay(scanner, reading.parts)) return std::nullopt;
  // The time may be missing, but a "T" or a blank after the day demands one.
  if (scanner.Take('T') || scanner.Take(' ')) {
    scanner.SkipBlanks();
    if (!ReadTime(scanner, reading)) return std::nullopt;
  }
  return scanner.IsAtEnd() ? reading.Finish() : std::nullopt;
}

std::optional<DateTime> DateTime::Parse(std::string_view text, std::string_view pattern) {
  Scanner scanner(text);
  Reading reading;
  DatePattern pieces(pattern);
  while (const auto piece = pieces.Next()) {
    const auto digits = static_cast<size_t>(piece->count);
    // One letter reads one or two digits, two letters exactly two: "H" takes both "7" and "17",
    // "HH" not "7".
    const auto number = [&] { return scanner.Number(digits, std::max<size_t>(digits, 2)); };
    bool isRead = true;
    switch (piece->isLiteral ? '\0' : piece->letter) {
      case 'y': reading.parts.year = scanner.Number(digits, 4); break;
      // An unknown name gives -1 and so month 0, which FromParts refuses.
      case 'M': reading.parts.month = digits < 3 ? number() : scanner.Name(kMonths, digits == 3) + 1; break;
      case 'd':
        if (digits < 3) {
          reading.parts.day = number();
        } else {
          // The name of the day is just taken off the text; the date follows from the other parts.
          isRead = scanner.Name(kDays, digits == 3) >= 0;
        }
        break;
      case 'H':
      case 'h': reading.parts.hour = number(); break;
      case 'm': reading.parts.minute = number(); break;
      case 's': reading.parts.second = number(); break;
      case 'f': reading.parts.fraction = scanner.Fraction(digits); break;
      case 't': isRead = reading.ReadHalfDay(scanner); break;
      case 'K': isRead = reading.ReadZone(scanner); break;
      default:
        // Other characters must stand in the text exactly, as often as in the pattern.
        for (int i = 0; i < piece->count && isRead; ++i) isRead = scanner.Take(piece->letter);
    }
    if (!isRead) return std::nullopt;
  }
  return scanner.IsAtEnd() ? reading.Finish() : std::nullopt;
}

}  // namespace engine
