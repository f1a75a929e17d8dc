#include "app/session/Options.h"

#include <charconv>
#include <filesystem>
#include <functional>

namespace app {
namespace {

struct Option {
  const char* name;
  const char* value;  // what follows it, or none
  const char* help;
  std::function<void(Options&, const std::string& value)> take;
};

template <class Number>
Number ReadNumber(const std::string& option, std::string_view text) {
  Number number{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc{} || end != text.data() + text.size()) {
    throw UsageError(option + " needs a whole number, not \"" + std::string(text) + "\"");
  }
  return number;
}

glm::ivec2 ReadSize(const std::string& text) {
  const size_t cross = text.find('x');
  if (cross == std::string::npos) throw UsageError("--size needs WIDTHxHEIGHT, not \"" + text + "\"");
  const glm::ivec2 size{ReadNumber<int>("--size", std::string_view(text).substr(0, cross)),
                        ReadNumber<int>("--size", std::string_view(text).substr(cross + 1))};
  if (size.x < 100 || size.y < 100 || size.x > 8192 || size.y > 8192) {
    throw UsageError("--size takes 100 to 8192 pixels a side");
  }
  return size;
}

// At noon, so that an hour more or less doesn't change the day.
engine::DateTime ReadDate(const std::string& text) {
  const auto day = engine::DateTime::Parse(text, "yyyy-MM-dd");
  if (!day) throw UsageError("--date needs a day like 2027-03-01, not \"" + text + "\"");
  if (day->Year() < 1970 || day->Year() > 2100) throw UsageError("--date takes a day from 1970 to 2100");
  return *day + engine::TimeSpan::FromHours(12);
}

const std::vector<Option>& AllOptions() {
  static const std::vector<Option> options{
      {"--headless", nullptr, "no window and no sound; with a script as fast as the machine allows",
       [](Options& options, const std::string&) { options.isHeadless = true; }},
      {"--script", "FILE", "play by these steps, then end",
       [](Options& options, const std::string& value) {
         if (!std::filesystem::is_regular_file(value))
           throw UsageError("there is no script \"" + value + "\"");
         options.script = value;
       }},
      {"--seed", "N", "the same N gives the same game",
       [](Options& options, const std::string& value) {
         options.seed = ReadNumber<uint64_t>("--seed", value);
       }},
      {"--date", "DAY", "begin on that day, like 2027-03-01; without a window only",
       [](Options& options, const std::string& value) { options.date = ReadDate(value); }},
      {"--data", "DIR", "keep saves and settings there",
       [](Options& options, const std::string& value) {
         if (value.empty()) throw UsageError("--data needs the name of a folder");
         options.dataFolder = value;
       }},
      {"--pictures", "DIR", "where the pictures of a script go",
       [](Options& options, const std::string& value) { options.pictures = value; }},
      {"--scene", "NAME", "begin in that scene",
       [](Options& options, const std::string& value) { options.scene = value; }},
      {"--size", "WxH", "the size of the window in pixels; else as large as the screen allows",
       [](Options& options, const std::string& value) { options.size = ReadSize(value); }},
      {"--verbose", nullptr, "write the whole log",
       [](Options& options, const std::string&) { options.isVerbose = true; }},
      {"--help", nullptr, "this list",
       [](Options& options, const std::string&) { options.isHelpAsked = true; }},
  };
  return options;
}

}  // namespace

Options Options::Parse(const std::vector<std::string>& arguments) {
  Options parsed;
  for (size_t i = 0; i < arguments.size(); ++i) {
    const std::string& argument = arguments[i];
    const auto option =
        std::ranges::find_if(AllOptions(), [&](const Option& known) { return argument == known.name; });
    if (option == AllOptions().end()) {
      throw UsageError("there is no option \"" + argument + "\"; --help lists them");
    }
    if (option->value && i + 1 == arguments.size()) {
      throw UsageError(argument + " needs " + option->value + " after it");
    }
    option->take(parsed, option->value ? arguments[++i] : std::string());
  }
  if (parsed.date && !parsed.isHeadless) throw UsageError("--date goes with --headless");
  return parsed;
}

std::string Options::Help() {
  std::string help = "Pebbleford: grow, stock, sell, and buy the next thing.\n\n";
  for (const Option& option : AllOptions()) {
    std::string name =
        std::string("  ") + option.name + (option.value ? std::string(" ") + option.value : "");
    name.resize(std::max<size_t>(name.size() + 1, 20), ' ');
    help += name + option.help + "\n";
  }
  return help;
}

}  // namespace app
