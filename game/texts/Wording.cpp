#include "game/texts/Wording.h"

#include "engine/base/Text.h"
#include "game/texts/UpdateText.h"

namespace game {
namespace {

const engine::Registered<Wording> registeredWording;

}  // namespace

void Wording::Put(engine::Label& label, Words words) {
  auto* wording = label.Find<Wording>();
  if (!wording) {
    // What the template had there counts no more, also in the next language.
    if (auto* before = label.Find<UpdateText>()) before->SetEnabled(false);
    wording = &label.Owner().Add<Wording>();
  }
  wording->textUI = &label;
  wording->words_ = std::move(words);
  wording->said_ = label.Text = wording->words_();
}

// Nor does a gift show what it would be paid with: the picture beside the number goes.
void Wording::PutPrice(engine::Label& label, int price) {
  const engine::SceneObject* around = label.Owner().Parent();
  if (engine::SceneObject* currency = around ? around->FindChild("Icon") : nullptr) {
    currency->SetActive(price != 0);
  }
  Put(label, Words([price] {
        return price == 0 ? LocalizationHelperBase::GetText("Free") : engine::Format("{0:N0}", price);
      }));
}

void Wording::UpdateUI() {
  if (words_ && textUI->Text == said_) said_ = textUI->Text = words_();
}

}  // namespace game
