/*
 * Plays the profile pages through an InGame session, which joins the client to a world that
 * answers it: touches and typed text go in by control path, and the results are read from the
 * screen, the client's singletons or the world's own player record. Trouble is staged beforehand,
 * as a bad answer for a photo route, a prepared reply to a message type or a stretch of silence,
 * so it has to be in place before the touch that sends the request. Answers come back over several
 * frames, which is why the cases wait for a text or a condition before they compare. Client state
 * such as the decorations lives in singletons, and some cases write to it directly to reach their
 * starting point.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/preview/PreviewHolder.h"
#include "client/figures/preview/UICharacterTextureCtrl.h"
#include "client/figures/preview/controls/UIPlayerCtrl.h"
#include "client/platform/PlatformBridge.h"
#include "client/platform/VoskSDKManager.h"
#include "client/player/profile/UI_PersonalInfoNewWnd.h"
#include "client/player/profile/album/CardBgLoadHelper.h"
#include "client/player/profile/cards/UI_QVActionsCards.h"
#include "client/player/profile/other/UI_Chat_PlayerBoardWnd.h"
#include "client/player/profile/other/UI_OtherPlayerInfoNewWnd.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/protocol/pets/SpriteMessages.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/progress/VIPMessages.h"
#include "client/protocol/social/CoupleMessages.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/protocol/social/DanceGroupManageMessages.h"
#include "client/role/others/Friends.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientBeautify.h"
#include "client/role/record/ClientDressup.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/role/spirits/ClientSpiritData.h"
#include "client/social/chat/windows/UI_ChatWnd.h"
#include "client/ui/widgets/effects/CameraBackground.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/photos/PhotoLoadHelp.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Texture.h"
#include "engine/io/Files.h"
#include "engine/ui/Localization.h"
#include "tests/InGame.h"
#include "world/areas/pets/spirits/Spirits.h"
#include "world/areas/progress/honours/HonourArea.h"
#include "world/data/DataServer.h"
#include "world/tour/places/WaitingRoom.h"
#include "world/tour/windows/ProfileSteps.h"

namespace {

// Looks the record up again on each call, so a condition that is polled over many frames sees the
// current state. It dereferences the pointer unchecked and needs a session in which the role is
// known.
const RoleInfoData& MyRole() { return *ClientPlayer::Singleton().RoleInfo(); }

/// A phone on which every share succeeds.
class SharingPhone : public PlatformBridge {
public:
    // Reacts to the share operation alone. The second argument has to be a string, the picture's
    // path; at() and std::get throw if it is missing or of another type. The listeners are told
    // within this same call, after the path has been kept.
    void CallStatic(std::string_view, std::string_view operation, const Arguments& arguments) override
    {
        if (operation != GameConfig::Fun_Share)
            return;
        m_shared = std::get<std::string>(arguments.at(1));
        VoskSDKManager::Singleton().BroadcastShareListener();
    }
    Bytes CallStaticForBytes(std::string_view, std::string_view, const Arguments&) override { return {}; }
    void SetSystemUiVisibility(i32) override {}

    // Path of the picture that was shared last; empty until a share has happened.
    std::string m_shared;
};

// Puts a file into the first slot, grid cell 0, which is photo number 1. It returns without
// waiting for the upload, so that the caller can wait either for the photo or for the tip of a
// failure.
void AddFirstPhoto(InGame& game, const std::string& file)
{
    // The file is named first because the library button starts the choice that picks it up.
    World::ChooseFileNext(file);
    game.Touch("m_Photo/m_grid/0");
    game.Touch("AddPhoto/m_buttonPhotoLibrary");
}

// Waits for the tip and then for its end. Without the second wait, a case that expects the same
// tip twice in a row would take the old one for the new one.
void UntilTip(InGame& game, const std::string& key)
{
    World::UntilChosen(game, key, [&] { return game.TextOf(game.kTip) == Localization::Get(key); });
    game.Until("the tip to go", [&] { return game.TextOf(game.kTip).empty(); });
}

} // namespace

TEST_CASE("the signature is cut to its width, and the birthday's day to its month")
{
    InGame game("rich", [](World::Player& me) { me.Role().m_strBirthday = "20000131"; });
    OpenOwnProfile(game);
    // Of the 40 letters 30 are left. The check reads the world's record, so the cut text is also
    // what was stored there.
    game.Type("m_SignInput", std::string(40, 'a'));
    game.Key(UIKey::Enter);
    game.ReadKey("PersonInfoSaveInfoSuc");
    CHECK(game.Me().Role().m_strSignature == std::string(30, 'a'));

    // Confirming the date that is already set must not send a request.
    game.Touch("m_ChangeBirthday");
    game.Touch("ui_fix_birthday/m_OkBtn");
    game.UntilGone("ui_fix_birthday");
    CHECK(game.Sent<GameMsg_C2S_ChangeBirthday>().empty());

    game.Touch("m_ChangeBirthday");
    // Entry 1 of the month list is February. The day was 31, which February lacks, so it falls to
    // the month's last day: 2000 is a leap year, and 20000131 becomes 20000229.
    game.Touch("ui_fix_birthday/m_ContentMonth/1");
    game.Touch("ui_fix_birthday/m_OkBtn");
    game.Read("2/29");
    CHECK(MyRole().Birthday() == "20000229");
}

TEST_CASE("a new player's first signature is what she types, without the hint that stood there")
{
    InGame game("new");
    OpenOwnProfile(game);
    game.ReadKey("这家伙很懒，什么都没留下。");
    // The field is touched first and the letters then go to the keyboard, as a player would do it.
    // If the hint were still the field's text at that moment, it would end up in the stored
    // signature.
    game.Touch("m_SignInput");
    UIKeyboard::Type("I love to dance");
    game.Key(UIKey::Enter);
    game.ReadKey("PersonInfoSaveInfoSuc");
    CHECK(game.Me().Role().m_strSignature == "I love to dance");
}

TEST_CASE("a locked head frame is refused, and the earlier choice is sent")
{
    // She owns frame 37001 but not 37002, so the window offers one frame of each kind.
    InGame game("new", [](World::Player& me) { me.Give(37001, 1); });
    OpenOwnProfile(game);
    game.Touch("ui_personal_info_new/m_head");
    game.Touch("m_SpriteChangeHeadFrame");
    game.Touch("ui_fix_headframe/37001");
    // The touch on the locked frame must not replace the choice made just before it: OK still
    // sends 37001.
    game.Touch("ui_fix_headframe/37002");
    game.ReadKey("此头像框尚未解锁");
    game.Touch("ui_fix_headframe/m_BtnOk");
    game.Until("the new frame", [] { return MyRole().HeadFrame() == 37001; });
}

TEST_CASE("the figure's place survives being stored and read")
{
    InGame game("new");
    // With no decorations stored, the place falls back to its default of 0.4, 0.4 and 0.7.
    CHECK(CardBgLoadHelper::EncodePersonPosInCardBg({}) == Vec3(0.4f, 0.4f, 0.7f));
    // The place is kept in whole hundredths and cut, not rounded: 0.557 comes back as 0.55. The -1
    // lies below the range and comes back as 0.
    CardBgLoadHelper::SavePersonPos({0.53f, 0.557f, -1});
    CHECK(CardBgLoadHelper::EncodePersonPosInCardBg(ClientBeautify::Singleton().mineNewDecorateDic) == Vec3(0.53f, 0.55f, 0));

    // Clearing the dictionary puts the figure back at its default place, so the drag starts from a
    // known height of 0.4.
    ClientBeautify::Singleton().mineNewDecorateDic.Clear();
    OpenOwnProfile(game);
    game.Drag("m_CharacterCtrl", {0, 90});
    game.Touch("ui_personal_info_new/m_BtnClose");
    game.Frames(3);
    const u16 height = ClientBeautify::Singleton().GetUsedDecorateId(EBeautifySetting::PersonPosYInCardBg);
    // The default height of 0.4 would be stored as 40 hundredths. A value strictly between 0 and
    // 40 shows that the drag was stored and that the figure did not run into the lower end.
    CHECK((height > 0 && height < 40));
}

TEST_CASE("a picked photo is uploaded into its slot, and can be deleted again")
{
    InGame game("rich");
    OpenOwnProfile(game);
    World::ChooseFileNext(World::SamplePhoto(game, "beach"));

    // Grid cells count from 0 and photo numbers from 1, so cell 2 holds photo 3. Photo 2 must stay
    // empty: an upload goes to the slot that was touched, not to the first free one.
    game.Touch("m_Photo/m_grid/2");
    game.Touch("AddPhoto/m_buttonPhotoLibrary");
    World::UntilChosen(game, "the upload", [] { return MyRole().HasPhoto(3); });
    CHECK(!MyRole().HasPhoto(2));

    game.Touch("m_spriteMorePhoto");
    game.Touch("ui_more_photo/m_grid/2");
    game.Picture("profile_photo");
    game.Touch("PhotoDetail/m_BtnDelete");
    // The plus sign marks a slot without a photo. The larger album window stays open behind the
    // detail window and has to refresh its own cell.
    game.Until("the empty slot", [&] { return game.Sees("ui_more_photo/m_grid/2/m_SpritePlus"); });
    CHECK(!MyRole().HasPhoto(3));
}

TEST_CASE("a file that is no picture, and a photo server that fails, leave the album as it was and are told")
{
    InGame game("rich");
    OpenOwnProfile(game);
    World::DataServer& server = game.GetWorld().Data();
    const std::string photo = World::SamplePhoto(game, "beach"), broken = game.Folder() + "/broken.png";
    // The first 200 bytes of a real picture begin correctly and then break off, so the file has to
    // fail while it is decoded and not because of its name or its opening bytes.
    Files::Write(broken, Files::Read(photo).value().substr(0, 200));
    AddFirstPhoto(game, broken);
    UntilTip(game, "Photo_NotUsable");

    // The server fails in two ways: an error status with an empty body, and a body that is a web
    // page instead of the expected answer. Both must end in the same tip and leave the plus sign
    // in the slot.
    for (const World::WebAnswer& answer : {World::WebAnswer{"", 500}, {"<html>Welcome to our hotel</html>"}}) {
        server.Trouble("/photo/upload", answer);
        AddFirstPhoto(game, photo);
        UntilTip(game, "Photo_ServerFailed");
        CHECK(game.Sees("m_Photo/m_grid/0/m_SpritePlus"));
    }
    // The trouble stays on the route until it is mended, and the steps below need a photo that was
    // really stored.
    server.Mend("/photo/upload");
    AddFirstPhoto(game, photo);
    World::UntilChosen(game, "the upload", [] { return MyRole().HasPhoto(1); });

    // Noted before the failing request, so that the head picture can be compared with its earlier
    // state afterwards.
    const int headWidth = World::PictureWidthOf("m_head/m_personPhoto");
    // Both buttons of the detail window have a route of their own, and each route is made to fail
    // just before its button is touched.
    for (const auto& [action, button] : {std::pair("setheadicon", "m_BtnSetHeadIcon"), {"deletephoto", "m_BtnDelete"}}) {
        server.Trouble(Format("/photo/{0}", action), {"", 500});
        game.Touch("m_Photo/m_grid/0");
        game.Touch(Format("PhotoDetail/{0}", button));
        UntilTip(game, "Photo_ServerFailed");
    }
    CHECK(World::PictureWidthOf("m_head/m_personPhoto") == headWidth);
    // The slot still shows its picture, so the failed deletion removed nothing.
    CHECK(World::PictureWidthOf("m_Photo/m_grid/0/m_TextureIcon") == 512);
}

TEST_CASE("the card's photo is stored on the server, and an album that did not come at the login is asked for again")
{
    InGame game("rich");
    OpenOwnProfile(game);
    // The album gets a photo first because the second half of the case checks that this very photo
    // returns after a restart.
    AddFirstPhoto(game, World::SamplePhoto(game, "beach"));
    World::UntilChosen(game, "the upload", [] { return MyRole().HasPhoto(1); });
    game.Touch("m_btnBeautify");
    game.Touch("m_qvBtnBeatyBg");
    const Row<Item_t_beautify_card> combination = Config_t_beautify_card::Singleton().GetMergeCard().front();
    const_cast<Item_t_beautify_card&>(*combination).f_Resource = Cell("card_bg_floor"); // It covers the whole card.
    // The combination is selected by its table index, narrowed to the u16 that the decorations
    // hold. Storing a photo then has a setting to reset.
    ClientBeautify::Singleton().mineNewDecorateDic.Set(EBeautifySetting::CardMerge, static_cast<u16>(combination->f_Index));
    game.Touch("m_qvCtrlBeautyBg/m_butonCamera");
    World::UntilChosen(game, "the card's upload", [&] { return game.Logged("Save card bg."); });
    // Find is dereferenced, so the entry must still be there with the value 0; an entry that was
    // erased would not do.
    CHECK(*ClientBeautify::Singleton().mineNewDecorateDic.Find(EBeautifySetting::CardMerge) == 0); // It would hide the photo.

    // The download fails during the restart, so the login ends without an album. The REQUIRE below
    // confirms this, since otherwise the later check would prove nothing.
    game.GetWorld().Data().Trouble("/photo/downloadjson", {"", 500});
    game.Restart("rich");
    REQUIRE(!MyRole().HasPhoto(1));
    game.GetWorld().Data().Mend("/photo/downloadjson");
    OpenOwnProfile(game);
    // There is no wait here: the album has to be complete by the time OpenOwnProfile returns.
    CHECK(MyRole().HasPhoto(1));
    Lifetime asking;
    Shared<const Texture> card;
    // The callback writes into card and is wrapped by asking, so both are kept in this scope until
    // the wait below has ended.
    CardBgLoadHelper::LoadCardBg(MyRole().RoleID(), asking, asking([&](Shared<const Texture> photo) { card = photo; }));
    game.Until("the card's photo", [&] { return bool(card); });
}

TEST_CASE("a background from the catalogue stays before the stored photo when another photo cannot be stored")
{
    InGame game("rich");
    OpenOwnProfile(game);
    // Walks from the profile's first page to the photo library of the card background. The file is
    // named before the touches, and the helper does not wait for the upload, because the two calls
    // end differently.
    const auto pick = [&](std::string_view photo) {
        World::ChooseFileNext(World::SamplePhoto(game, photo));
        game.Touch("m_btnBeautify");
        game.Touch("m_qvBtnBeatyBg");
        game.Touch("m_qvCtrlBeautyBg/m_buttonPhotoLibrary");
    };
    pick("garden");
    World::UntilChosen(game, "the card's upload", [&] { return game.Logged("Save card bg."); });
    game.Touch("ui_personal_info_new/m_BtnClose");
    game.UntilGone("ui_personal_info_new");
    // The catalogue background is written into the decorations in force while the profile is
    // closed, so the page that opens next finds a stored photo and a catalogue choice side by
    // side. The accessor is read-only, hence the cast.
    const_cast<ClientBeautify::Decorations&>(ClientBeautify::Singleton().mineDecorateDic())
        .Set(EBeautifySetting::CardBackground, 5);
    OpenOwnProfile(game);
    // Set after the first photo has been stored, so that the second upload alone fails.
    game.GetWorld().Data().Trouble("/photo/upload", {"", 500});
    pick("beach");
    UntilTip(game, "Photo_ServerFailed");
    const Camera& view = *Ref(game.Seek("ui_personal_info_new/m_CharacterCtrl"))->Need<PreviewHolder>().Ctrl().CameraObj();
    // A photo behind the figure would be drawn by a CameraBackground on the preview's camera. Its
    // absence shows that the failed attempt did not bring the older stored photo to the front.
    CHECK(!view.Object().Get<Modules::UI::CameraBackground>());
}

TEST_CASE("a profile waits for the card's new photo, and one that is not stored leaves the card as it was")
{
    InGame game("rich");
    OpenOwnProfile(game);
    game.Touch("m_btnBeautify");
    game.Touch("m_qvBtnBeatyBg");
    const Row<Item_t_beautify_card> combination = Config_t_beautify_card::Singleton().GetMergeCard().front();
    const_cast<Item_t_beautify_card&>(*combination).f_Resource = Cell("card_bg_floor");
    // A combination is in force before the upload. A stored photo would reset it to 0, so its
    // index serves below as the sign that the card was left alone.
    ClientBeautify::Singleton().mineNewDecorateDic.Set(EBeautifySetting::CardMerge, static_cast<u16>(combination->f_Index));
    game.GetWorld().Data().Trouble("/photo/upload", {"", 500});
    game.GetWorld().Data().Delay({1, 1}); // The finger must not wait for the answer.
    World::ChooseFileNext(World::SamplePhoto(game, "beach"));
    game.Touch("m_qvCtrlBeautyBg/m_buttonPhotoLibrary");
    // The close button cannot be reached while the answer is pending. The delayed answer makes
    // this phase long enough to be seen.
    World::UntilChosen(game, "a profile that cannot be left", [] { return !InGame::Reaches("ui_personal_info_new/m_BtnClose"); });
    UntilTip(game, "Photo_ServerFailed");
    // After the failure the combination keeps its index, and the close button works again.
    CHECK(*ClientBeautify::Singleton().mineNewDecorateDic.Find(EBeautifySetting::CardMerge) == combination->f_Index);
    game.Touch("ui_personal_info_new/m_BtnClose");
    game.UntilGone("ui_personal_info_new");
}

TEST_CASE("a snapshot is shared as a picture file")
{
    // Declared before the session and therefore destroyed after it: the bridge is handed over as a
    // bare pointer and must outlive the game that calls it.
    SharingPhone phone;
    InGame game("rich");
    OpenOwnProfile(game);
    PlatformBridge::SetSingleton(&phone);
    game.Touch("m_btnCapture");
    game.Touch("m_capture/m_btnShare");
    game.ReadKey("分享成功");
    // The shared path must lead to a readable file whose bytes decode to a picture; value() throws
    // if the file is not there.
    CHECK(DecodePicture(Files::Read(phone.m_shared).value()));
    CHECK(!game.Sees("m_capture/m_body"));
}

TEST_CASE("a refused signature shows the reason and the text in force, and no success")
{
    InGame game("rich");
    OpenOwnProfile(game);
    GameMsg_S2C_ChangeSignature refusal;
    refusal.m_nRes = World::kNotPossible;
    // The refusal carries the signature that is still in force. It is taken before anything is
    // typed, so it can serve as the expected text at the end.
    refusal.m_str = MyRole().Signature();
    // Prepared before Enter, because Enter sends the request that this answer replaces.
    game.Answer<GameMsg_C2S_ChangeSignature>(refusal);
    game.Type("m_SignInput", "Something else");
    game.Key(UIKey::Enter);
    // The reason is looked up in the texts by the result code itself, written as a decimal number.
    game.ReadKey(std::to_string(World::kNotPossible));
    CHECK(!game.Reads(Localization::Get("PersonInfoSaveInfoSuc")));
    CHECK(game.TextOf("m_SignInput") == refusal.m_str);
}

TEST_CASE("saving a backdrop that is for sale buys it first, and a bought move can be used")
{
    // Gems for the two purchases below, the backdrop and the move.
    InGame game("new", [](World::Player& me) { me.Give(eConsumeItemType::Gem, 1000); });
    OpenOwnProfile(game);
    game.Touch("m_btnDressedUp");
    game.Touch("m_BgGrid/1");
    // The chosen backdrop is not owned, so saving leads to the purchase window first. One OK there
    // has to do both: buy the backdrop and put it into force.
    game.Touch("m_BtnSavePreview");
    game.Touch("ui_quick_buy/m_BtnOK");
    game.Until("the backdrop", [] { return ClientDressup::Singleton().GetCurrDressedUp().m_nBackground == 38002; });
    CHECK(!game.Sees("m_BgGrid/1/m_BtnBuy"));

    // A script may offer the themes in such cells.
    auto& cell = game.Seek("m_BgGrid/0")->Need<Modules::UI::UI_Cell_DressedUp>();
    // The cell is filled by hand with entry 0 of the default themes, bypassing the grid, and must
    // show the theme's name.
    cell.InitUI(ClientDressupData::CreateDressup(0, ClientDressupData::DataType::DefaultTheme), {}, {});
    CHECK(game.TextOf("m_BgGrid/0/m_LabelName") == "Default theme");

    game.Touch("m_BtnDone");
    game.Touch("m_btnBeautify");
    game.Touch("TabMoves/#1");
    game.Touch("m_slotGrid/0/m_btnBuy");
    game.Touch("ui_quick_buy/m_BtnOK");
    game.Touch("m_slotGrid/0/m_btnUse");
    // The second touch on the button leaves the beautify page, and with that the choice is sent.
    game.Touch("m_btnBeautify");
    game.Until("the move", [] { return ClientBeautify::Singleton().isUsed(EBeautifySetting::StandAnim, 1); });
}

TEST_CASE("the own page shows a VIP level that is reached while it is open")
{
    InGame game("new");
    game.Open(UIFlag::ui_personal_info_new);
    // The badge must be missing at first, or its presence after the push would say nothing.
    REQUIRE_FALSE(game.Sees("m_SpriteVip"));
    GameMSG_S2C_UpdateVIPInfo higher;
    higher.m_VIPInfo.m_nLevel = 3;
    // The level arrives as a message while nobody touches the page, so the page itself has to
    // listen for it.
    game.Push(higher);
    CHECK(game.Sees("m_SpriteVip"));
}

TEST_CASE("the own page shows what her group and her achievements become while it is open")
{
    InGame game("rich");
    game.Open(UIFlag::ui_personal_info_new);
    GameMsg_S2C_DanceGroup_NotifyRename renamed;
    renamed.m_strNewName = "Morning Larks";
    game.Push(renamed);
    CHECK(game.TextOf("ui_personal_info_new/my_CrewName") == "Morning Larks");
    // The text is kept because the case demands a change and no particular number of points.
    const std::string points = game.TextOf("ui_personal_info_new/m_LabelAchievement");
    // The count is raised in the world, so the new points travel the usual way from there to the
    // client and need some time.
    game.GetWorld().Get<World::HonourArea>().Count(game.Me(), EAchievementType::EAchievementType_Wish, 1000);
    game.Until(
        "more points", [&] { return game.TextOf("ui_personal_info_new/m_LabelAchievement") != points; }, 10);
}

TEST_CASE("the lovers' tab shows her new level and his new name while it is open")
{
    using Profile = Modules::UI::UI_PersonalInfoNewWnd;
    InGame game("rich");
    // The content names the tab to start on, so no touch is needed to get there.
    game.Open(UIFlag::ui_personal_info_new, {.data = Profile::Content{Profile::TagType::Couple}});
    // His data comes later than the window. The changes below wait until he is shown.
    game.Until("him", [&] { return game.Sees("m_playerHeadRight/m_personName"); });
    game.Me().Give(eConsumeItemType::Exp, 200'000);
    game.Until("the level", [&] {
        return game.TextOf("m_playerHeadLeft/m_personLevel") == Format("Lv.{0}", ClientPlayer::Singleton().RoleInfo()->Level());
    });
    // The world's record is changed along with the pushed message, so a client that asks for his
    // data again finds the same name.
    game.GetWorld().FindPlayer(Relation::CoupleId())->Role().m_strRoleName = "Nova";
    GameMSG_S2C_UpdateCoupleName renamed;
    renamed.m_strNewName = "Nova";
    game.Push(renamed);
    game.Until("the name", [&] { return game.TextOf("m_playerHeadRight/m_personName") == "Nova"; });
}

TEST_CASE("a new VIP level's photo belongs to the album at once")
{
    InGame game("rich");
    RoleInfoData& role = *ClientPlayer::Singleton().RoleInfo();
    const u32 last = role.PhotoItemCount();
    // A "0" stands for an empty slot. The list has two entries here and is then filled far beyond
    // its end.
    role.SetPhotoData({"a", "0"});
    role.SetPhotoValue(last, "b");
    role.SetPhotoValue(last + 1, "c");
    // With the highest slot called last: 1 holds "a", 3 was never filled, last holds "b", and "c"
    // at last + 1 does not count because it lies outside the album.
    CHECK((role.HasPhoto(1) && !role.HasPhoto(3) && role.HasPhoto(last) && !role.HasPhoto(last + 1)));
}

TEST_CASE("photos of higher slots stay in the album while the VIP level is still to come")
{
    InGame game("rich");
    const u32 last = MyRole().PhotoItemCount();
    // A second record made from the player's own data. At VIP level 0 it has fewer slots than her
    // real one, which the REQUIRE confirms.
    const auto record = MakeShared<OtherPlayerInfo>(COtherRoleInfo{.basePlayerInfo = game.Me().Info()}, 0);
    record->SetVipLevel(0);
    REQUIRE(record->PhotoItemCount() < last);
    // Trouble also serves to plant a readable answer: five empty slots and a photo in the sixth.
    game.GetWorld().Data().Trouble("/photo/downloadjson", {R"({"data": ["0", "0", "0", "0", "0", "a"], "headicon": "0"})"});
    bool isLoaded = false;
    Lifetime asking;
    PhotoLoadHelp::instance().LoadAlbum(record, asking([&] { isLoaded = true; }));
    game.Until("the album", [&] { return isLoaded; });
    // The level rises without another download, so photo 6 can only appear if loading kept the
    // entries beyond the slots of that moment.
    record->SetVipLevel(MyRole().VipLevel());
    CHECK(record->HasPhoto(6));
}

TEST_CASE("a visitor sees the figure where its owner has placed it")
{
    InGame game("rich");
    GameMsg_S2C_GetPlayerInfoRes profile;
    profile.m_Info = game.Resident(0).PublicProfile();
    // The message carries the place in hundredths: 53, 20 and 90 become 0.53, 0.2 and 0.9.
    profile.m_Info.m_personPosInCardBg = {53, 20, 90};
    game.Answer<GameMsg_C2S_GetPlayerInfo>(profile);
    Modules::UI::UI_OtherPlayerInfoNewWnd::Create(UIFlag::none, game.Resident(0).Id());
    const auto& figure = game.Find("ui_other_player_info_new/m_CharacterCtrl").Need<UICharacterTextureCtrl>();
    // The figure exists before the profile has arrived and takes its place afterwards, hence the
    // wait.
    game.Until("the figure", [&] { return figure.Weight() == Vec3(0.53f, 0.2f, 0.9f); });
}

TEST_CASE("a visitor sees a player on the spirit that carries her")
{
    constexpr u32 kBunny = 303; // It lends all skills.
    InGame game("rich");
    World::Player& resident = game.Resident(0);
    GameMsg_C2S_Sprite_ChangeCarried carry;
    // The spirit is created in the world, and the id it receives there is what the request to
    // carry it names.
    carry.m_strReplaceID = game.GetWorld().Get<World::Spirits>().Add(resident, kBunny).m_strID;
    resident.Ask(carry);
    GameMsg_C2S_Sprite_UseStarSkill lend;
    lend.m_nUsingStarSkill = static_cast<u8>(eSpiritSkillType::SpiritMount);
    // Sent after the spirit is carried, since the skill is lent by the carried one.
    resident.Ask(lend);
    Modules::UI::UI_OtherPlayerInfoNewWnd::Create(UIFlag::none, resident.Id());
    const auto& figure = game.Find("ui_other_player_info_new/m_CharacterCtrl").Need<UICharacterTextureCtrl>();
    game.Until("the ride", [&] {
        const NewPlayer::UIPlayer* shown = figure.TargetPlayer();
        // The order matters: there may be no player yet, and the model is looked at once loading
        // has finished.
        return shown && shown->isLoadComplete && shown->model->IsRideVehicle();
    });
}

TEST_CASE("the board closes when the player's profile does not come")
{
    InGame game("rich");
    // The silence of 400 frames outlasts the 330 that the case waits, so the board must have given
    // up by itself and not reacted to an answer.
    game.m_framesOfSilence = 400;
    Modules::UI::UI_Chat_PlayerBoardWnd::CreateUI(game.Resident(11).Id(), UIFlag::ui_world);
    game.UntilShown(UIFlag::ui_chat_player_board);
    game.Frames(330);
    CHECK_FALSE(Modules::UI::UIManager::GetUIWnd(UIFlag::ui_chat_player_board));
}

TEST_CASE("the friends stay in sight until a profile stands before them, and come back after it")
{
    InGame game("rich");
    game.Open(UIFlag::ui_society);
    // The answer is held back for 60 frames and the first check comes after 30, while the profile
    // is still awaited: hiding the friends at once would leave an empty screen.
    game.m_framesOfSilence = 60;
    Modules::UI::UI_OtherPlayerInfoNewWnd::Create(UIFlag::ui_society, game.Resident(11).Id());
    game.Frames(30);
    CHECK(game.Sees("ui_society"));
    game.UntilShown(UIFlag::ui_other_player_info_new);
    CHECK_FALSE(game.Sees("ui_society"));
    game.Touch("ui_other_player_info_new/m_BtnClose");
    game.Until("the friends", [&] { return game.Sees("ui_society"); });
}

TEST_CASE("a profile without a role id closes and brings the city back")
{
    InGame game("new");
    // The id is passed as u32, the type that Id() has for the other openings of this window.
    Modules::UI::UIManager::Open(UIFlag::ui_other_player_info_new, {.data = u32(0)});
    game.Frames(10);
    CHECK(!Modules::UI::UIManager::GetUIWnd(UIFlag::ui_other_player_info_new));
    CHECK(game.Sees("ui_world"));
}

TEST_CASE("the player applies to the group on another player's profile, unless it is full")
{
    InGame game("new");
    const u32 other = game.Resident(0).Id();
    GameMsg_S2C_GetPlayerInfoRes profile;
    profile.m_Info = game.Resident(0).PublicProfile();
    // The profile names group 12, and the search answer below carries the same number, so the two
    // belong together.
    profile.m_Info.basePlayerInfo.m_nDanceGroupId = 12;
    game.Answer<GameMsg_C2S_GetPlayerInfo>(profile);

    GameMsg_S2C_DanceGroup_SearchGroupRes found;
    found.m_bFound = true;
    found.m_info.m_nDanceGroupID = 12;
    found.m_info.m_strName = "Night Owls";
    found.m_info.m_nLevel = 1;
    found.m_info.m_nApplyType = EDanceGroupApplyType::EDanceGroupApplyType_Reply;
    std::string tip = "申请加入成功";
    // The test framework runs the case once for each branch, so the count and the expected tip are
    // set before the answer is handed over.
    SUBCASE("with room") { found.m_info.m_nMemberCount = 1; }
    SUBCASE("full")
    {
        found.m_info.m_nMemberCount = 999;
        tip = "DanceGroup_MemberFull";
    }
    game.Answer<GameMsg_C2S_DanceGroup_SearchGroup>(found);
    // An empty list means that she has not applied to any group yet.
    game.Answer<GameMsg_C2S_DanceGroup_GetSelfApplyList>(GameMsg_S2C_DanceGroup_GetSelfApplyListRes());
    game.Answer<GameMsg_C2S_DanceGroup_Apply>(GameMsg_S2C_DanceGroup_ApplyRes());

    Modules::UI::UI_OtherPlayerInfoNewWnd::Create(UIFlag::none, other);
    game.Touch("ui_other_player_info_new/TabCrew/#1");
    game.Read("Night Owls");
    game.Touch("m_spriteJoinCrew");
    game.ReadKey(tip);
    // A full group is refused in the client: with 999 members no application is sent, with one
    // member exactly one is.
    CHECK(game.Sent<GameMsg_C2S_DanceGroup_Apply>().size() == (found.m_info.m_nMemberCount == 1 ? 1 : 0));
}

TEST_CASE("the board asks before it blocks a friend, and leads a stranger's card to the profile")
{
    InGame game("rich");
    // Needs at least one friend in the list; at() throws if there is none.
    const u32 friendID = Friends::ListFriend().at(0)->m_RoleID;
    Modules::UI::UI_Chat_PlayerBoardWnd::CreateUI(friendID, UIFlag::ui_world);
    game.Touch("ui_chat_player_board/m_BtnAddBlack");
    game.ReadKey("该玩家是您的好友，拉黑后将取消好友关系，是否继续？");
    // Cancelling closes the board as well and keeps the friendship.
    game.Touch("UI_MessageBox/m_BtnCancel");
    game.UntilGone("ui_chat_player_board");
    CHECK(Friends::IsFriend(friendID));

    Modules::UI::UI_ChatWnd::Create();
    game.UntilShown(UIFlag::ui_chat);
    // The board is told that it was opened from the chat, which is the window to return to.
    Modules::UI::UI_Chat_PlayerBoardWnd::CreateUI(game.Resident(11).Id(), UIFlag::ui_chat);
    game.Touch("ui_chat_player_board/m_BtnOtherInfo");
    game.UntilShown(UIFlag::ui_other_player_info_new);
    CHECK(!game.Sees("ui_chat"));
    game.Touch("ui_other_player_info_new/m_BtnClose");
    // Closing the profile has to bring the chat back without the board that led there.
    game.Until("the chat", [&] { return game.Sees("ui_chat") && !game.Sees("ui_chat_player_board"); });
}

TEST_CASE("a bought bubble is not yet used, and a used one is sent when the player leaves the beautify page")
{
    InGame game("new");
    OpenOwnProfile(game);
    game.Touch("m_btnBeautify");
    CHECK(!game.Sees("m_roomAction/0/m_buttonUse")); // It is for VIPs.
    CHECK(!game.Sees("TabExchange"));
    game.Touch("TabBubbles/#1");
    game.Touch("m_chat/1/m_buyBtn");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.Touch("m_chat/1/m_buttonUse");
    // Choosing a bubble stays in the client for now. The request goes out with the next touch,
    // which leaves the page.
    CHECK(game.Sent<GameMsg_C2S_BeautifySetting>().empty());
    game.Touch("m_btnBeautify");
    // Grid cell 1 is bubble number 2, as the cells count from 0.
    game.Until("the bubble", [] { return ClientBeautify::Singleton().isUsed(EBeautifySetting::ChatBubble, 2); });
}

TEST_CASE("a room learns which entrance, pose and light a VIP has chosen")
{
    using enum EBeautifySetting;
    InGame game("rich");
    // The choices are put to the world directly, without the beautify page.
    game.Me().Ask(GameMsg_C2S_BeautifySetting({{VIPRoomAction, 2}, {VIPShowAction, 3}, {VIPShowEffect, 5}}));
    World::HostRoom(game, 1);
    // The comparison covers the order too: entrance 2, pose 3, light 5.
    CHECK(ClientRoom::Singleton().GetSelfRoomData()->listVIPCards == std::vector<u16>{2, 3, 5});
}

TEST_CASE("a card for both sexes that follows a girls' card is stored under the number that plays it")
{
    InGame game("rich");
    OpenOwnProfile(game);
    game.Touch("m_btnBeautify");
    game.Touch("TabMoves/#1");
    game.Touch("Slot5/#1");
    game.Touch("m_slotGrid/1/m_btnUse");
    // The first card still offers its button, so the choice went to the second card alone.
    CHECK(game.Sees("m_slotGrid/0/m_btnUse"));
    // The stored number need not match the place in the grid. Looking the animation up by this
    // number shows whether it plays the card that was touched.
    const u16 number = ClientBeautify::Singleton().mineNewDecorateDic[EBeautifySetting::DanceWinAnim];
    CHECK(Modules::UI::UI_QVActionsCards::GetAnimOfCard(EBeautifySetting::DanceWinAnim, number, Sex_Type::Girl) == "huanhu_01");
}

TEST_CASE("a profile that opened on its beautify page does not return there by itself")
{
    using Modules::UI::UI_PersonalInfoNewWnd;
    InGame game("rich");
    UI_PersonalInfoNewWnd::Create(UIFlag::ui_world, UI_PersonalInfoNewWnd::Content{UI_PersonalInfoNewWnd::TagType::Beautify});
    // Makes sure that the page did open on its beautify part before the tabs are changed.
    game.Find("m_vipSettings");
    game.Touch("ui_personal_info_new/TabCouple/#1");
    game.UntilPreviews();
    game.Touch("ui_personal_info_new/TabInfo/#1"); // Her own figure comes back.
    // The figure is loaded anew here. Its arrival must not trigger the opening choice a second
    // time, and the extra second gives a late return time to show.
    game.UntilPreviews();
    game.Wait(1);
    CHECK_FALSE(game.Sees("m_vipSettings"));
}

TEST_CASE("a profile that turns to another player shows neither the ring nor the group of the one before")
{
    InGame game("rich");
    // Opens the same window for the given resident without closing it in between, so whatever the
    // first player left behind could still be visible. A ring of 0 also clears the couple and the
    // date.
    const auto open = [&](int resident, u16 ring, u32 group) {
        GameMsg_S2C_GetPlayerInfoRes profile;
        profile.m_Info = game.Resident(resident).PublicProfile();
        profile.m_Info.m_nCoupleID = profile.m_Info.m_nMarriageDate = profile.m_Info.m_nRingID = ring;
        profile.m_Info.basePlayerInfo.m_nDanceGroupId = group;
        game.Answer<GameMsg_C2S_GetPlayerInfo>(profile);
        game.Open(UIFlag::ui_other_player_info_new, {.data = game.Resident(resident).Id()});
        game.Wait(0.5);
    };
    const auto chooseGroupTab = [&] { game.Touch("ui_other_player_info_new/TabCrew/#1"); };
    GameMsg_S2C_DanceGroup_SearchGroupRes found;
    found.m_bFound = true;
    found.m_info.m_nDanceGroupID = 12;
    found.m_info.m_strName = "Night Owls";
    game.Answer<GameMsg_C2S_DanceGroup_SearchGroup>(found);

    open(0, 1, 12);
    CHECK(game.Sees("ui_other_player_info_new/m_RingEffect"));
    chooseGroupTab();
    game.Read("Night Owls");

    // The second search gets an answer with nothing filled in, so no new group name can cover up
    // an old one.
    game.Answer<GameMsg_C2S_DanceGroup_SearchGroup>(GameMsg_S2C_DanceGroup_SearchGroupRes());
    open(11, 0, 13);
    CHECK_FALSE(game.Sees("ui_other_player_info_new/m_RingEffect"));
    chooseGroupTab();
    game.Wait(0.5);
    CHECK_FALSE(game.Sees("ui_other_player_info_new/m_labelCrewName"));
}
