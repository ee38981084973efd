/*
 * Drives player head cells and name plates in a running game and judges them by what ends up in
 * the scene: texture pixels, label text, badge level and badge position. Both cases start from the
 * "rich" game, whose residents and VIP level supply the expected values.
 */
#include <doctest/doctest.h>

#include "client/config/SexType.h"
#include "client/figures/plates/UI_Billboard_CharacterTop.h"
#include "client/progress/vip/ClientVIP.h"
#include "client/views/person/UI_PlayerHead.h"
#include "client/views/person/UI_VIPIcon.h"
#include "tests/client/ui/LooseCell.h"
#include "world/tour/places/WaitingRoom.h"

TEST_CASE("a head cell shows the player whom it was given last")
{
    InGame game("rich");
    UI_PlayerHead& head = AddLooseCell<UI_PlayerHead>(game, "common@ui_player_head");
    // Resets the one cell for each listed resident without a pause in between and waits only after
    // the last, so with {2, 1} the second request may overtake the first.
    const auto photoOf = [&](std::initializer_list<std::size_t> residents) {
        for (const std::size_t i : residents)
            head.Reset(game.Resident(i).Id(), game.Resident(i).Sex(), game.Resident(i).Name(), 24, 0);
        game.Wait(0.5);
        return head.Object().FindBelow("m_texIcon")->Get<UITexture>()->MainTexture()->Pixels();
    };
    const Bytes boy = photoOf({1});
    CHECK(photoOf({0}) != boy);
    CHECK(photoOf({2, 1}) == boy);
    CHECK(game.TextOf("loose/m_labelName") == "Kai");
}

TEST_CASE("a name plate bears the VIP badge left of the name unless its owner hides it from the others")
{
    InGame game("rich");
    World::HostRoom(game, 0);
    const auto plates = UIRoot::Current()->Object().AllBelow<Modules::UI::UI_Billboard_CharacterTop>();
    REQUIRE(!plates.empty());
    const UI_VIPIcon* badge = plates[0]->Object().GetBelow<UI_VIPIcon>();
    REQUIRE(badge);
    CHECK(badge->VipLevel() == 3);
    CHECK(badge->Object().LocalPosition().x < -50);
    game.Picture("vip_plate");
    for (const bool isHidden : {true, false}) {
        ClientData::ClientVIP::Singleton().SendMsgSetHideVIP(isHidden);
        game.Frames(3);
        CHECK(badge->VipLevel() == 3);
    }
    // The level given is still 3, but the hide flag brings the badge down to 0.
    plates[0]->Show({.name = "Aurelia", .vipLevel = 3, .isHideVIP = true});
    CHECK(badge->VipLevel() == 0);
}
