#include "engine/ui/drawing/RichText.h"

#include <charconv>

namespace engine {
namespace {

template <class Number>
std::optional<Number> ReadNumber(std::string_view text) {
  Number number{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc{} && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

class Parser {
 public:
  Parser(const LetterStyle& style, const std::vector<std::string>& sprites)
      : sprites_(sprites), base_(style) {
    rich_.spans.push_back({0, style});
  }

  RichText Parse(std::string_view rest) {
    while (!rest.empty()) {
      const size_t start = std::min(rest.find('<'), rest.size());
      rich_.text += rest.substr(0, start);
      rest.remove_prefix(start);
      if (rest.empty()) break;
      const size_t end = rest.find('>');
      if (end != std::string_view::npos && Apply(rest.substr(1, end - 1))) {
        rest.remove_prefix(end + 1);
      } else {
        rich_.text += '<';
        rest.remove_prefix(1);
      }
    }
    return std::move(rich_);
  }

 private:
  struct Open {
    std::string name;
    LetterStyle before;
  };

  bool Apply(std::string_view mark) {
    if (mark.starts_with('/')) return Close(mark.substr(1));
    const size_t equals = mark.find('=');
    const std::string_view name = mark.substr(0, equals);
    std::string_view value = equals == std::string_view::npos ? "" : mark.substr(equals + 1);
    if (value.size() >= 2 && value.front() == '"' && value.back() == '"')
      value = value.substr(1, value.size() - 2);
    if (name == "sprite") return AddSprite(value);
    LetterStyle style = Current();
    if (!Change(style, name, value)) return false;
    open_.push_back({std::string(name), Current()});
    Begin(style);
    return true;
  }

  bool Change(LetterStyle& style, std::string_view name, std::string_view value) {
    if (name == "size") return ChangeSize(style, value);
    if (name == "color") {
      const auto color = Color::Parse(value);
      if (color) style.color = color;
      return color.has_value();
    }
    if (name == "font-weight") {
      const auto weight = ReadNumber<int>(value);
      if (weight) style.weight = *weight;
      return weight.has_value();
    }
    if (name == "link") {
      style.link = static_cast<int>(rich_.links.size());
      rich_.links.emplace_back(value);
      return true;
    }
    if (!value.empty()) return false;
    if (name == "b") {
      style.weight = 700;
    } else if (name == "u") {
      style.isUnderlined = true;
    } else {
      return false;
    }
    return true;
  }

  bool ChangeSize(LetterStyle& style, std::string_view value) const {
    const bool isShare = value.ends_with('%');
    if (isShare) value.remove_suffix(1);
    const bool isMore = value.starts_with('+');
    if (isMore) value.remove_prefix(1);
    const auto size = ReadNumber<float>(value);
    if (!size || *size <= 0) return false;
    style.size = isShare ? base_.size * *size / 100 : isMore ? base_.size + *size : *size;
    return true;
  }

  // Marks may end in any order; only what the ended one changed goes back.
  bool Close(std::string_view name) {
    size_t i = open_.size();
    while (i > 0 && open_[i - 1].name != name) --i;
    if (i == 0) return false;
    const LetterStyle& before = open_[i - 1].before;
    LetterStyle style = Current();
    if (name == "size") style.size = before.size;
    if (name == "color") style.color = before.color;
    if (name == "font-weight" || name == "b") style.weight = before.weight;
    if (name == "u") style.isUnderlined = before.isUnderlined;
    if (name == "link") style.link = before.link;
    open_.erase(open_.begin() + static_cast<std::ptrdiff_t>(i - 1));
    Begin(style);
    return true;
  }

  bool AddSprite(std::string_view value) {
    std::string name(value);
    if (const auto index = ReadNumber<size_t>(value)) name = *index < sprites_.size() ? sprites_[*index] : "";
    rich_.sprites.push_back(name);
    rich_.text += RichText::kSpriteLetter;
    return true;
  }

  const LetterStyle& Current() const { return rich_.spans.back().style; }
  void Begin(const LetterStyle& style) {
    if (rich_.spans.back().start == rich_.text.size()) rich_.spans.pop_back();
    rich_.spans.push_back({rich_.text.size(), style});
  }

  const std::vector<std::string>& sprites_;
  LetterStyle base_;
  RichText rich_;
  std::vector<Open> open_;
};

}  // namespace

RichText RichText::Plain(std::string_view text, const LetterStyle& style) {
  RichText rich;
  rich.text = text;
  rich.spans.push_back({0, style});
  return rich;
}

RichText RichText::Parse(std::string_view marked, const LetterStyle& style,
                         const std::vector<std::string>& sprites) {
  return Parser(style, sprites).Parse(marked);
}

}  // namespace engine
