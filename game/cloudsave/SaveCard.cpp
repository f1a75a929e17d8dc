#include "game/cloudsave/SaveCard.h"

#include "engine/base/Text.h"
#include "engine/ui/Panel.h"
#include "game/cloudsave/SaveDataUltilities.h"
#include "game/texts/LocalizationCultureInfo.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/texts/Wording.h"

namespace game {
namespace {

const engine::Registered<SaveCard> registeredSaveCard;

constexpr engine::Color kMoreText{0.16f, 0.42f, 0.19f, 1};
constexpr engine::Color kMorePlate{0.80f, 0.94f, 0.78f, 1};

void Mark(engine::Label& label, bool isMore) {
  if (!isMore) return;
  label.Tint = kMoreText;
  if (auto* plate = label.Owner().Parent()->Find<engine::Panel>()) plate->Tint = kMorePlate;
}

int Sign(int difference) {
  return (difference > 0) - (difference < 0);
}

// Money comes and goes; what was built and bought with it stays.
bool IsFurther(const SaveSummary& save, const SaveSummary& other) {
  const int ahead =
      Sign(save.stores - other.stores) + Sign(save.nodes - other.nodes) + Sign(save.skins - other.skins);
  return ahead > 0 ||
         (ahead == 0 && save.stores == other.stores && save.nodes == other.nodes && save.money > other.money);
}

}  // namespace

SaveSummary SaveSummary::Of(const framework::SaveData& save, std::optional<engine::DateTime> time) {
  return {.time = time,
          .money = save.GetInt("Money", 0),
          .gems = save.GetInt("Gem", 0),
          .tickets = save.GetInt("RvTicket", 0),
          .stores = SaveDataUltilities::GetUnlockMapNum(save),
          .skins = std::max(1, SaveDataUltilities::GetCustomizationNum(save)),
          .nodes = SaveDataUltilities::GetUnlockNodeNum(save)};
}

engine::FieldList<SaveCard> SaveCard::Fields() {
  using S = SaveCard;
  return engine::Fields<&S::timeText, &S::cashText, &S::gemText, &S::ticketText, &S::storesText,
                        &S::skinsText, &S::nodesText, &S::crown>();
}

void SaveCard::Show(const SaveSummary& save, const SaveSummary& other) {
  Wording::Put(*timeText, [time = save.time] {
    return time ? LocalizationCultureInfo::GetCurrentCultureInfo().Format(*time)
                : LocalizationHelperBase::GetText("NoSavedData");
  });
  Wording::Put(*storesText, "UnlockedStores", save.stores);
  Wording::Put(*nodesText, "UnlockedNodes", save.nodes);
  Wording::Put(*skinsText, "UnlockedSkins", save.skins);
  cashText->Text = engine::Format("{0:N0}", save.money);
  gemText->Text = engine::Format("{0:N0}", save.gems);
  ticketText->Text = engine::Format("{0:N0}", save.tickets);
  Mark(*storesText, save.stores > other.stores);
  Mark(*nodesText, save.nodes > other.nodes);
  Mark(*skinsText, save.skins > other.skins);
  Mark(*cashText, save.money > other.money);
  Mark(*gemText, save.gems > other.gems);
  Mark(*ticketText, save.tickets > other.tickets);
  crown->SetActive(IsFurther(save, other));
}

}  // namespace game
