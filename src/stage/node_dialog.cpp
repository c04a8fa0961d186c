#include "stage/node_dialog.h"

#include <algorithm>

#include "assets/asset_registry.h"
#include "audio/audio_manager.h"
#include "audio/common_sounds.h"
#include "audio/sound_bank.h"
#include "battle/party/player_character.h"
#include "battle/party/player_roster.h"
#include "core/engine_utilities.h"
#include "data/data_tables.h"
#include "data/formatted_texts.h"
#include "data/row_text.h"
#include "data/rows/items.h"
#include "engine/canvas/image.h"
#include "input/input_context_gate.h"
#include "map_view/map_view.h"
#include "progression/items/item_tables.h"
#include "progression/items/obtain_statistics.h"
#include "progression/run_map/run_map.h"
#include "progression/tutorial/tutorial_flow.h"
#include "stage/in_game_controller.h"
#include "stage/stage_scene.h"

namespace game {

namespace {

/// The choice that leaves a trader.
constexpr int leaveCode = -1;

/// At a campfire.
enum RestChoice { Recover = 0, Train = 1, GoHome = 2 };
constexpr int experienceOfTraining = 50;

engine::OrderedMap<int, int> CountItems(const std::vector<int>& itemIds, int money = 0) {
    engine::OrderedMap<int, int> counts;
    if (money > 0) counts[ItemTables::moneyId] = money;
    for (int id : itemIds) ++counts[id];
    return counts;
}

}  // namespace

bool NodeDialog::Init(const engine::Ref<engine::GameObject>& root) {
    viewer_.onDecide = [this] { Decide(); };
    viewer_.onCancel = [this] { Cancel(); };
    picture_ =
        EngineUtilities::FindChildComponent<engine::Image>(root->transform(), "Window/Picture");
    return viewer_.Init(root);
}

void NodeDialog::Tick() {
    viewer_.Tick(InputContextGate::IsContextActive(InputContext::InfoViewer));
}

void NodeDialog::Show(InfoPage page) {
    const auto& sign = StageScene::Instance()->map->PictureOf(stage_.Map().CurrentCell());
    if (sign) picture_->SetSprite(sign);
    viewer_.PushPage(std::move(page));
    viewer_.ShowCurrentPage();
}

void NodeDialog::ShowRest() {
    constexpr int firstChoice = 4011;
    // The first party to come this far is sent home.
    constexpr int stepOfFirstReturn = 33;
    const bool onlyGoesHome = TutorialFlow::GetStep() == stepOfFirstReturn;
    InfoPage page{
        .kind = InfoPage::Kind::Rest, .message = LocalizedText(4010), .headingTextId = 4073};
    for (int choice = onlyGoesHome ? GoHome : Recover; choice <= GoHome; ++choice) {
        page.choices.push_back(
            FilledText(firstChoice + choice, {{"experience", LiteralText(experienceOfTraining)}}));
        page.choiceCodes.push_back(choice);
    }
    Show(std::move(page));
}

void NodeDialog::ShowOffer(const std::vector<int>& itemIds) {
    InfoPage page{.kind = InfoPage::Kind::Shop,
                  .message = LocalizedText(4020),
                  .headingTextId = 4071,
                  .hintTextId = 2061};
    for (int id : itemIds) {
        // What a trader has on top of his goods may be among them. One buys one thing.
        if (std::ranges::count(page.choiceCodes, id)) continue;
        const ItemRow& item = *DataTables::GetItem(id);
        const int left = stage_.GetBag().GetMoneyCount() - item.runPrice;
        page.choices.push_back(NestedValueText(id, item.runPrice, std::min(left, 0)));
        page.details.emplace_back(item.descriptionTextId);
        page.choiceCodes.push_back(id);
    }
    page.details.push_back(LiteralText(""));
    page.choices.emplace_back(4024);
    page.choiceCodes.push_back(leaveCode);
    Show(std::move(page));
}

void NodeDialog::ShowTreasure(const std::vector<int>& itemIds) {
    viewer_.showSound = SoundBank::get_PurchaseSfx();
    Show({.kind = InfoPage::Kind::Items,
          .message = PairListText(CountItems(itemIds)),
          .headingTextId = 4072,
          .hintTextId = HintText::goOn,
          .choices = {LocalizedText(4041)}});
}

void NodeDialog::ShowReward(const std::vector<int>& itemIds, int money) {
    viewer_.showSound = nullptr;
    Show({.kind = InfoPage::Kind::Reward,
          .message = RewardPairListText(CountItems(itemIds, money)),
          .headingTextId = 4074,
          .hintTextId = HintText::goOn,
          .choices = {LocalizedText(4031)}});
}

void NodeDialog::ShowEvent(const MapEvent& event) {
    event_.emplace(event);
    InfoPage page{.message = event.Definition.EventName, .headingTextId = 4070};
    for (int option = 0; option < std::ssize(event.Definition.Entries); ++option) {
        page.choices.push_back(event.GetOptionText(option));
    }
    Show(std::move(page));
}

void NodeDialog::AskForMember() {
    const InfoPage& asked = *viewer_.TopPage();
    InfoPage page{.kind = InfoPage::Kind::Party,
                  .message = FilledText(4000, {{"choice", asked.choices.at(asked.selected)}}),
                  .hintTextId = 2062};
    for (int place = 0; place < 4; ++place) {
        const auto member = PlayerRoster::Instance()->GetByDisplayPosition(place, true);
        if (!member || member->IsDead()) continue;
        page.choices.push_back(LiteralText(member->GetName()));
        page.choiceCodes.push_back(member->GetIndex());
    }
    Show(std::move(page));
}

void NodeDialog::Decide() {
    const InfoPage& page = *viewer_.TopPage();
    const int code = page.choiceCodes.empty() ? page.selected : page.choiceCodes.at(page.selected);
    switch (page.kind) {
        case InfoPage::Kind::Event: DecideEvent(code); break;
        case InfoPage::Kind::Shop: DecideOffer(code); break;
        case InfoPage::Kind::Rest: DecideRest(code); break;
        case InfoPage::Kind::Party: DecideMember(code); break;
        case InfoPage::Kind::PurchaseFailed: viewer_.ClosePage(); break;
        case InfoPage::Kind::Purchased:
        case InfoPage::Kind::Reward:
        case InfoPage::Kind::Items: GoOnToLoot(); break;
    }
}

void NodeDialog::Cancel() {
    switch (viewer_.TopPage()->kind) {
        case InfoPage::Kind::Event:
        case InfoPage::Kind::Rest: break;  // Only a choice leads on.
        case InfoPage::Kind::Purchased:
        case InfoPage::Kind::Reward:
        case InfoPage::Kind::Items: GoOnToLoot(); break;
        default: viewer_.ClosePage(); break;
    }
}

void NodeDialog::GoOnToLoot() {
    const bool wasBought = viewer_.TopPage()->kind == InfoPage::Kind::Purchased;
    if (viewer_.CloseAll()) stage_.ShowLoot(wasBought);
}

void NodeDialog::DecideEvent(int option) {
    if (event_->OptionNeedsTarget(option)) {
        AskForMember();
    } else {
        ApplyEventOption(option, -1);
    }
}

void NodeDialog::ApplyEventOption(int option, int member) {
    const auto gifts = event_->ApplyOption(option, member, stage_);
    if (gifts.empty()) {
        viewer_.CloseAll();
        return;
    }
    viewer_.decideSound = nullptr;
    ShowTreasure(gifts);
}

void NodeDialog::DecideMember(int member) {
    const InfoPage& asked = *viewer_.PreviousPage();
    if (asked.kind == InfoPage::Kind::Event) {
        ApplyEventOption(asked.selected, member);
        return;
    }
    PlayerRoster::Instance()->GetByIndex(member, true)->AddExperience(experienceOfTraining);
    viewer_.CloseAll();
}

void NodeDialog::DecideRest(int choice) {
    if (choice == Train) {
        AskForMember();
        return;
    }
    if (choice == GoHome) {
        stage_.RequestEnd(InGameController::End::Exit);
    } else {
        for (auto& member : PlayerRoster::Instance()->GetAllPlayers(true)) {
            member->SetHpFraction(1.0f);
        }
        viewer_.decideSound = AssetRegistry::GetAudioClip(CommonSounds::Rest);
    }
    viewer_.CloseAll();
}

void NodeDialog::DecideOffer(int itemId) {
    if (itemId == leaveCode) {
        viewer_.ClosePage();
        return;
    }
    // Armour of the party may bring some more of it.
    const int count = 1 + PlayerRoster::Instance()->GetPartyBonusCount();
    const int price = DataTables::GetItem(itemId)->runPrice;
    auto& loot = stage_.GetLoot();
    viewer_.showSound = nullptr;
    if (!loot.HasRoomFor(std::vector(count, itemId)) || !stage_.GetBag().SpendMoney(price)) {
        viewer_.decideSound = SoundBank::get_OfferRefusedSfx();
        Show({.kind = InfoPage::Kind::PurchaseFailed,
              .message = LocalizedText(4022),
              .hintTextId = 2062,
              .choices = {LocalizedText(3)}});
        return;
    }
    loot.Add(itemId, count);
    ObtainStatistics::RecordObtained(itemId);
    viewer_.decideSound = SoundBank::get_OfferBoughtSfx();
    Show({.kind = InfoPage::Kind::Purchased,
          .message = NestedText(itemId),
          .hintTextId = HintText::goOn,
          .choices = {LocalizedText(4024)}});
}

}  // namespace game
