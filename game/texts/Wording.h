#pragma once

#include <concepts>
#include <functional>

#include "game/texts/LocalizationHelperBase.h"
#include "game/texts/LocalizedLabel.h"

namespace game {

// Words that the game puts together, with numbers, times and names in them. The label says them anew when the
// player changes the language, unless it was told something else in the meantime.
class Wording : public LocalizedLabel {
 public:
  using Words = std::function<std::string()>;

  static auto Fields() { return LocalizedLabel::Fields() + engine::NoFields<Wording>(); }

  // `words` may be asked for as long as the label is there: give it values, and nothing that can go before.
  static void Put(engine::Label& label, Words words);
  // A text by its key, with what belongs into its placeholders. Numbers get the commas that they have
  // everywhere.
  template <class... Args>
  static void Put(engine::Label& label, const std::string& key, const Args&... args) {
    Put(label, Words([=] { return LocalizationHelperBase::FormatText(key, Written(args)...); }));
  }
  // The number, unless it is a gift.
  static void PutPrice(engine::Label& label, int price);

  std::vector<std::string> Keys() const override { return {}; }
  void UpdateUI() override;

 private:
  template <class Arg>
  static auto Written(const Arg& arg) {
    if constexpr (std::integral<Arg>) {
      return engine::ToText(arg, "N0");
    } else {
      return arg;
    }
  }

  Words words_;
  std::string said_;
};

}  // namespace game
