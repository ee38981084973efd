/*
 * Checks whose dye is seen when several people wear the same dress. WearDyedDress gives the player
 * a dyed copy, DressAlike puts another colour on somebody in the room, and HueOf reads the result
 * from a finished avatar. The tests repeat this for single avatars, previews, a round with its
 * results, a race and a ceremony.
 */
#include "client/figures/costume/Discolor.h"
#include "client/figures/preview/UIPlayer.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/look/ClientDiscolor.h"
#include "client/social/wedding/ceremony/WeddingCharacter.h"
#include "tests/client/dance/riding/InRace.h"
#include "tests/client/dance/round/OnStage.h"
#include "tests/client/figures/preview/PreviewRig.h"

namespace {

constexpr u32 kDress = 58001;
// The three hues lie far apart, so the number that HueOf returns tells by itself whose colour an
// avatar has.
constexpr float kPlain = 0.5f, kHers = 0.9f, kHis = 0.2f;

/// Returns the hue of the worn dress; a plain one has its own.
float HueOf(const NewPlayer::Player& avatar)
{
    // This reaches through the costume's object, so the avatar must have finished loading. The hue
    // is the x part of the colour.
    return avatar.CurrentCostumeDic().At(ItemCloth_3rdType::All)->CostumeObj->Need<Modules::UI::Discolor>().GetColor(0, 0).x;
}

/// She owns two dresses of one kind, and puts on the one that she has dyed. The other is returned.
Shared<ClientItemData> WearDyedDress(InGame& game)
{
    for (int copy = 0; copy < 2; ++copy)
        game.Me().Give(kDress);
    // The gifts get a few frames to reach the bag before it is searched.
    game.Frames(3);
    ClientData::ItemList copies;
    ClientItem::Singleton().GetSameItemIDInBag(kDress, copies);
    REQUIRE(copies.size() >= 2);
    // Clothes are put on and dyed by SingleID, not by the item's kind. That is what keeps
    // copies[1] plain although it is the same dress.
    ClientClothGroups::Singleton().UpdateClothGroup({{ItemCloth_3rdType::All, copies[0]->SingleID()}});
    // Here the colour is given in fractions, while ItemDiscolor in DressAlike takes
    // ten-thousandths.
    ClientDiscolor::Singleton().UpdateDiscolorData(copies[0]->SingleID(), {{0, Vec4(kHers, 0.7f, 0.6f, 0)}}, {});
    game.Wait(1);
    return copies[1];
}

/// Somebody in the room comes in the same dress, in a colour of his own.
void DressAlike(RoomPlayerData& other)
{
    ItemDiscolor dye;
    // 0.2 becomes 2000, which HueOf reads back as 0.2.
    dye.m_mapPosColor.Set(0, {static_cast<u32>(kHis * 10000), 7000, 6000});
    other.Wear(OrderedMap<u32, ItemDiscolor>{{kDress, dye}});
}

} // namespace

TEST_CASE("an avatar that is nobody's wears no dye of the player's")
{
    InGame game("rich");
    WearDyedDress(game);
    // Nobody, a stranger and the player herself get the same dress, and only the last may show her
    // dye.
    for (const auto& [roleId, hue] : {std::pair{0u, kPlain}, {987654u, kPlain}, {game.Me().Id(), kHers}}) {
        const Own<NewPlayer::Player> avatar = New<NewPlayer::Player>(3, std::vector<std::string>());
        avatar->RoleId = roleId;
        // No dye is passed along, so the hue can differ only through the RoleId, which is set
        // before the load begins.
        avatar->BeginLoad({}, {}, {{.itemId = kDress}}, false, nullptr);
        game.Until("the avatar is dressed", [&] { return avatar->IsDone(); });
        CHECK(HueOf(*avatar) == doctest::Approx(hue));
    }
}

TEST_CASE("a dress that she tries on has its own colours, whatever the one that she wears looks like")
{
    PreviewRig game;
    const Shared<ClientItemData> plain = WearDyedDress(game);
    PreviewHolder& holder = game.AddHolder();
    holder.ShowSelf();
    game.UntilPreviews();
    CHECK(HueOf(*holder.Avatar()) == doctest::Approx(kHers));
    for (const Shared<ClientItemData>& tried : {plain, ClientItemData::CreateItem(kDress)}) { // Out of the bag, and in a shop.
        // Her own clothes go back on before each try. Without this the second round would start
        // from the plain dress of the first, and would pass even if TryOn did nothing.
        holder.Wear(ClientClothGroups::Singleton().GetCurrentEquipedCloth());
        game.UntilPreviews();
        CHECK(HueOf(*holder.Avatar()) == doctest::Approx(kHers));
        holder.TryOn(tried);
        game.UntilPreviews();
        CHECK(HueOf(*holder.Avatar()) == doctest::Approx(kPlain));
    }
}

TEST_CASE("the results show a couple in what both wear now, each in their own colours")
{
    OnStage game(1);
    game.FormCouples();
    WearDyedDress(game); // The room has her in what she came in.
    const u32 me = game.Me().Id(), partner = game.Resident(0).Id();
    // His dye has to be in the room's data before the round starts, as his dancer is dressed from
    // there.
    DressAlike(*game.RoomInfo().GetPlayerById(partner));
    game.Play();
    CHECK(HueOf(*game.Dancer(0).player) == doctest::Approx(kHers));
    game.EndWith({me, partner});
    game.Until("the results", [] { return InGame::Sees("ui_settlement"); });
    const PreviewHolder& picture = Ref(game.Seek("ui_settlement/characterTexCtrl"))->Need<PreviewHolder>();
    // The partner's figure may come later than the window itself, and it is dereferenced below.
    game.Until("their figures", [&] { return picture.Partner() != nullptr; });
    game.Picture("results_dyed_couple");
    std::vector<float> hues{HueOf(*picture.Avatar()), HueOf(*picture.Partner()->model)};
    // Which of the two stands first in the picture does not matter here. Sorted, his 0.2 comes
    // before her 0.9.
    std::ranges::sort(hues);
    CHECK(hues[0] == doctest::Approx(kHis));
    CHECK(hues[1] == doctest::Approx(kHers));
}

TEST_CASE("in a race everybody rides in his own colours")
{
    InRace game(1);
    WearDyedDress(game);
    DressAlike(*ClientRoom::Singleton().CurrRoomInfo().GetPlayerById(game.Resident(0).Id()));
    game.Start();
    // The riders' models are looked at once the song is running.
    World::UntilSongTime(game, 1);
    game.Picture("race_dyed_rival");
    CHECK(HueOf(*game.Riders()[0]->Model) == doctest::Approx(kHers));
    CHECK(HueOf(*game.Riders()[1]->Model) == doctest::Approx(kHis));
}

TEST_CASE("in a ceremony the guests wear their own colours")
{
    OnStage game(1);
    WearDyedDress(game);
    DressAlike(*game.RoomInfo().GetPlayerById(game.Resident(0).Id()));
    // DressAlike has changed the resident's entry only, so her 0.9 has to come from the dye that
    // WearDyedDress set.
    for (const auto& [roleId, hue] : {std::pair{game.Me().Id(), kHers}, {game.Resident(0).Id(), kHis}}) {
        const auto guest = New<WeddingSite::WeddingCharacter>(*game.RoomInfo().GetPlayerById(roleId));
        guest->BeginLoad({});
        game.Until("the guest is dressed", [&] { return guest->IsDone(); });
        CHECK(HueOf(*guest) == doctest::Approx(hue));
    }
}
