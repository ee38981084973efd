/*
 * Runs the photo cache and the picture slots against the test world's data server: upload, choice
 * of a head icon, deletion, bad answers, trimming and a changed hairstyle. The fixture turns
 * operations that take a callback into plain return values by running the game until the answer is
 * there, so the cases read in sequence. Trouble replaces the server's answer for one path until
 * Mend restores it. Which picture arrived is told by its width, its pixels or the identity of the
 * shared item.
 */
#include <doctest/doctest.h>

#include "client/role/look/ClientClothGroups.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/RoleInfoData.h"
#include "client/views/photos/PhotoLoadHelp.h"
#include "client/views/photos/PhotoSlot.h"
#include "engine/io/Files.h"
#include "tests/InGame.h"
#include "world/data/DataServer.h"

namespace {

// Cases recognise the uploaded picture by this width alone, so it has to differ from the width of
// the heads that residents get otherwise.
constexpr int kPhotoWidth = 24;

struct PhotoGame : InGame {
    PhotoLoadHelp& m_photos = PhotoLoadHelp::instance();
    const u32 m_server = CommonPlayerInfo::SereverID();
    const u32 m_me = ClientPlayer::Singleton().RoleID();
    // Wraps the callbacks that the cases hand out. As a member of the derived struct it is
    // destroyed before the InGame base.
    Lifetime m_asking;

    PhotoGame()
    {
        // Lets the login's own head reach the cache first, since later cases count entries from
        // there: own head plus one resident makes 2.
        Until("the own head icon", [this] { return m_photos.CachedCount() > 0; });
    }

    /// Runs an operation that takes a callback, and returns what the callback gets.
    template <class Result, class Operation>
    std::decay_t<Result> Outcome(Operation operation)
    {
        std::optional<std::decay_t<Result>> result;
        // The callback writes into a local variable, so the function has to stay here until a
        // value has come. Result may be a reference, such as const Shared<PhotoItem>&, hence the
        // decayed copy that is kept and returned.
        operation(Callback<Result>(m_asking([&](Result given) { result = given; })));
        Until("the photo server's answer", [&] { return result.has_value(); });
        return *result;
    }
    bool Upload(u32 slot)
    {
        return Outcome<bool>([&](auto done) { m_photos.UploadPhoto(slot, EncodeJpeg(Texture(kPhotoWidth, 16)), done); });
    }
    Shared<PhotoItem> Head(u32 role)
    {
        return Outcome<const Shared<PhotoItem>&>(
            [&](auto done) { m_photos.LoadPhotoHeadItem(m_server, role, Sex_Type::Girl, done); });
    }
    Shared<PhotoItem> AlbumPhoto(u32 slot)
    {
        return Outcome<const Shared<PhotoItem>&>(
            [&](auto done) { m_photos.LoadPhotoItem(m_server, m_me, slot, false, false, done); });
    }
    World::DataServer& Server() { return GetWorld().Data(); }
};

} // namespace

TEST_CASE_FIXTURE(PhotoGame, "a photo is uploaded, becomes the head icon and is deleted")
{
    UITexture& widget = SceneObject::Create("head").Add<UITexture>();
    const Own<PhotoSlot> slot = New<PhotoSlot>();
    // Shown before the upload and not asked for again, so the width check after SetHeadIcon proves
    // that a new head icon reaches a slot already on display.
    slot->ShowHead(widget, m_me, Sex_Type::Girl);
    REQUIRE(Upload(2));
    CHECK(ClientPlayer::Singleton().RoleInfo()->HasPhoto(2));
    REQUIRE(Outcome<bool>([&](auto done) { m_photos.SetHeadIcon(2, done); }));
    CHECK(widget.MainTexture()->Width() == kPhotoWidth);
    const auto big = Outcome<const Shared<PhotoItem>&>([&](auto done) { m_photos.LoadPhotoBigHeadItem(m_server, m_me, done); });
    CHECK(big->texture->Width() == kPhotoWidth);

    // While the server answers 500, the deletion has to report false and the role has to keep
    // photo 2. The same request succeeds after Mend.
    Server().Trouble("/photo/deletephoto", {"", 500});
    CHECK_FALSE(Outcome<bool>([&](auto done) { m_photos.DeletePhotoItem(m_server, m_me, 2, done); }));
    CHECK(ClientPlayer::Singleton().RoleInfo()->HasPhoto(2));
    Server().Mend("/photo/deletephoto");
    CHECK(Outcome<bool>([&](auto done) { m_photos.DeletePhotoItem(m_server, m_me, 2, done); }));
    CHECK_FALSE(AlbumPhoto(2));
}

TEST_CASE_FIXTURE(PhotoGame, "a bad answer leaves the own file and the cache alone")
{
    REQUIRE(Upload(1));
    const std::string path = PhotoItem{m_server, m_me, 1}.LocalPath();
    const std::string before = Files::Read(path).value();
    const std::size_t cached = m_photos.CachedCount();
    // Three kinds of bad answer: a page in place of a photo, the right bytes with status 503, and
    // the right bytes followed by 9 << 20 = 9,437,184 spaces. The last two begin with a valid
    // photo, so only the status or the size can be the reason to refuse them.
    for (const World::WebAnswer& answer :
        {World::WebAnswer{"<html>busy</html>"}, {before, 503}, {before + std::string(9 << 20, ' ')}}) {
        Server().Trouble("/photo/downloadphoto", answer);
        Server().Trouble("/photo/downloadheadphoto", answer);
        // "other" is not the digest of the stored file, so the local copy cannot settle the
        // request by a match.
        CHECK_FALSE(Outcome<const Shared<PhotoItem>&>(
            [&](auto done) { m_photos.LoadPhotoItemWithMd5(m_server, m_me, 1, false, true, "other", done); }));
        // Had the bytes of the own photo been accepted for the resident, this head would be 24
        // wide.
        CHECK(Head(Resident(0).Id())->texture->Width() != kPhotoWidth);
        CHECK(Files::Read(path) == before);
        CHECK(m_photos.CachedCount() == cached);
    }
}

TEST_CASE_FIXTURE(PhotoGame, "the album shows the server's photo, not what this device still has of it")
{
    REQUIRE(Upload(1));
    // Puts a valid picture where slot 3 is kept locally, although nothing was uploaded to that
    // slot. Showing it must still report false.
    Files::Write(PhotoItem{m_server, m_me, 3}.LocalPath(), Files::Read(PhotoItem{m_server, m_me, 1}.LocalPath()).value());
    UITexture& widget = SceneObject::Create("photo").Add<UITexture>();
    const Own<PhotoSlot> slot = New<PhotoSlot>();
    CHECK_FALSE(Outcome<bool>([&](auto done) { slot->ShowAlbumPhoto(widget, m_me, 3, done); }));
}

TEST_CASE_FIXTURE(PhotoGame, "a missing head icon is asked for once, and trimming keeps the own photos")
{
    constexpr u32 kStranger = 987654;
    const Shared<PhotoItem> head = Head(kStranger);
    CHECK(head->texture);
    // Compares the shared pointers: the same item comes back, not a second default picture.
    CHECK(Head(kStranger) == head);

    const Shared<PhotoItem> own = Head(m_me);
    // Fills the cache to 50 entries, counting the entries instead of the roles because some are
    // there already. The added ones share a single texture.
    for (u32 role = 1; m_photos.CachedCount() < 50; ++role)
        m_photos.UpdatePhotoItem(m_server, role, 1, false, head->texture);
    Server().Trouble("/photo/downloadphoto", {[] {
        const Bytes jpeg = EncodeJpeg(Texture(8, 8));
        return std::string(jpeg.begin(), jpeg.end());
    }()});
    CHECK(AlbumPhoto(3));
    // One more photo at 50 entries trims the cache, which leaves 41 instead of 51. The own head
    // must be among those kept, as the same item.
    CHECK(m_photos.CachedCount() == 41);
    CHECK(Head(m_me) == own);
}

TEST_CASE_FIXTURE(PhotoGame, "large heads of many players take little memory")
{
    const Bytes jpeg = EncodeJpeg(Texture(1500, 1000));
    Server().Trouble("/photo/downloadheadphoto", {std::string(jpeg.begin(), jpeg.end())});
    for (u32 role = 2000; role < 2100; ++role)
        CHECK(Head(role)->texture->Width() == 512);
    // A head 512 wide with the proportions of 1500 by 1000 has about 341 rows, or 174,592 pixels.
    // A hundred of them make some 17.5 million, above the limit of 16 << 20 = 16,777,216, so
    // shrinking alone is not enough and older heads have to go.
    CHECK(m_photos.CachedPixels() <= 16 << 20);
    CHECK(Head(2099) == Head(2099));
}

TEST_CASE_FIXTURE(PhotoGame, "a slot shows only the picture that was asked for last")
{
    UITexture& widget = SceneObject::Create("head").Add<UITexture>();
    const Own<PhotoSlot> slot = New<PhotoSlot>();
    slot->ShowHead(widget, Resident(1).Id(), Sex_Type::Boy);
    // The own head is cached since the fixture's start, while the resident's has yet to arrive.
    // The wait for a second entry lets that late picture come in, and it must not replace the own
    // one.
    slot->ShowHead(widget, m_me, Sex_Type::Girl);
    Until("the first picture", [&] { return m_photos.CachedCount() == 2; });
    CHECK(widget.MainTexture() == Head(m_me)->texture);
}

TEST_CASE_FIXTURE(PhotoGame, "the player and every resident have the head of their avatar in place of the default one")
{
    const Shared<PhotoItem> stranger = Head(987654);
    CHECK(Head(m_me)->texture->Width() != stranger->texture->Width());
    for (World::Player* resident : GetWorld().Residents()) {
        CAPTURE(resident->Id());
        CHECK(Head(resident->Id())->texture->Width() != stranger->texture->Width());
    }
}

TEST_CASE_FIXTURE(PhotoGame, "the own head follows a new hairstyle")
{
    const Shared<PhotoItem> before = Head(m_me);
    Shared<PhotoItem> shown;
    // Listens before the hairstyle changes, so that the announcement cannot be missed.
    Messenger::AddListener(
        MessengerEventDef::Str_OnHeadIconChange, m_asking([&](const Shared<PhotoItem>& head) { shown = head; }));
    constexpr u32 kTwinTails = 50'002;
    Me().Wear({kTwinTails});
    Until("the new head", [&] { return shown != nullptr; });
    CHECK(shown->texture->Pixels() != before->texture->Pixels());
}

TEST_CASE("whoever puts on an outfit without a skin of its own keeps her portrait")
{
    constexpr u8 kGala = 1;
    InGame game("rich");
    const Shared<RoleInfoData> role = ClientPlayer::Singleton().RoleInfo();
    ClientClothGroups::Singleton().SelectClothGroup(kGala);
    game.Until("the outfit", [] { return ClientClothGroups::Singleton().CurGroupID() == kGala; });
    Lifetime asking;
    // Stays empty until the album has answered, which keeps an answer of "0" apart from no answer
    // at all.
    std::optional<std::string> digest;
    PhotoLoadHelp::Singleton().LoadAlbum(role, asking([&](const std::optional<std::string>& head) { digest = head; }));
    game.Until("the album", [&] { return digest.has_value(); });
    CHECK(*digest != "0");
}
