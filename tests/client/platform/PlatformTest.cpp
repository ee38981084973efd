/*
 * Checks the traffic between the client and its platform in both directions. Outgoing calls pass
 * through managers such as VoskSDKManager and NativeHandle into a RecordingPlatform, which turns
 * them into text to compare. Incoming answers are sent by name to the scene object "VoskSDK", and
 * their effects are heard through Messenger events, callbacks, the kept login or the log. The
 * login switch in the game's config decides whether the login part takes part, so it is set before
 * the component is added. Advertisements take a separate path, with FilmService in the place of
 * the advertising service.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"
#include "tests/client/platform/RecordingPlatform.h"

#include "client/app/login/ClientLogin.h"
#include "client/app/login/VoskSDK.h"
#include "client/app/script/LuaHelper.h"
#include "client/app/unused/AndroidAssetLoadSDK.h"
#include "client/config/ConfigAssetItem.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/platform/HideAndroidButtons.h"
#include "client/platform/NativeHandle.h"
#include "client/platform/VoskSDKManager.h"
#include "client/platform/ads/QVAdvertisement.h"
#include "engine/scene/Scene.h"

using Quovella::QVAdvertisement;

namespace {

// The setting lives in a shared config object, so the tests that depend on it set it themselves
// first.
void Switch(bool isOn) { Config_t_qv_game_config::Singleton().IsOpenVoskSDK = isOn; }

/// A package that goes through the platform's login, with a host that hears the answers.
struct PlatformGame : Game {
    // Registers itself when constructed, so the platform is already there when the constructor
    // body adds the VoskSDK component.
    RecordingPlatform m_platform;
    Owner m_hearer;
    std::string m_heard;

    PlatformGame()
    {
        // Must come before the component is added: a VoskSDK created while the switch is off
        // leaves nobody to take the platform's answers.
        Switch(true);
        SceneObject::Create("host").Add<VoskSDK>();
        Messenger::AddListener(MessengerEventDef::OnVoskSDKLogined,
            m_hearer.GetLife()([this](bool isSucceed) { m_heard += isSucceed ? "in " : "refused "; }));
        Messenger::AddListener(MessengerEventDef::ShowMsgTipsById, m_hearer.GetLife()([this] { m_heard += "tip "; }));
    }
    // The word is captured by copy, because the callback may run long after the argument is gone.
    Callback<> Hears(const std::string& word)
    {
        return m_hearer.GetLife()([this, word] { m_heard += word + " "; });
    }
    // Plays the platform's part. The result tells whether a receiver took the message: an unknown
    // operation or a missing "VoskSDK" object gives false.
    bool Answer(std::string_view operation, std::string_view text) { return Single<Scene>().Send("VoskSDK", operation, text); }
    // Empties the record while reading it, so a check sees only what came after the previous one.
    std::string TakeHeard() { return std::exchange(m_heard, {}); }
};

// An advertising service worked by hand. Initialize leaves m_isReady alone, so a test can hold the
// client in the state between initialized and ready, and then report the end of a film through
// m_listener. It is the registered service only while it lives.
struct FilmService : AdvertisementService {
    bool m_isInitialized = false, m_isReady = false;
    AdvertisementListener* m_listener = nullptr;
    std::string m_calls;

    FilmService() { SetSingleton(this); }
    ~FilmService() override { SetSingleton(nullptr); }
    void Initialize(std::string_view gameID, bool isTestMode) override
    {
        m_calls += Format("init {0} {1} ", gameID, isTestMode);
        m_isInitialized = true;
    }
    bool IsInitialized() const override { return m_isInitialized; }
    bool IsReady() const override { return m_isReady; }
    void SetListener(AdvertisementListener* listener) override { m_listener = listener; }
    void Show(std::string_view placementID) override { m_calls += Format("show {0} ", placementID); }
};

} // namespace

TEST_CASE("the platform is asked with the types it knows; its login, purchases and reports only when the package has them")
{
    Game game;
    RecordingPlatform platform;
    // With the switch off, login, user info, logout and payment must leave no call, while the
    // clipboard and sharing work in both rounds.
    for (const bool isOn : {true, false}) {
        Switch(isOn);
        VoskSDKManager& sdk = VoskSDKManager::Singleton();
        sdk.Login("1");
        sdk.SendUserInfo(GameConfig::Event_PayStatis, "a@_@b");
        sdk.Logout();
        // The record includes the integer width: the event goes out as i32 but the share type
        // below as i16, so a changed width alone fails the check.
        CHECK(platform.TakeCalls() == (isOn ? "login('1') setUserInfo(i32 4, 'a@_@b') logout() " : ""));
        sdk.Pay({.money = "6"});
        CHECK(platform.TakeCalls().empty() == !isOn);
        // Expected to leave no call in either round, as the record below begins with the
        // clipboard.
        sdk.SetBillServer("bills:1");
        LuaHelper::CopyString("text");
        sdk.share(GameConfig::ShareType::SHARE_IMAGE, "/a.png", {});
        CHECK(platform.TakeCalls() == "copyToClipboard('text') share(i16 2, '/a.png') ");
    }
    CHECK(platform.m_class == "zod.eduvirod.adarav.OVEZovedod");
}

TEST_CASE("a purchase travels as one JSON object whose account is a number")
{
    PlatformGame game;
    // The account 4000000000 is above 2147483647, the largest signed 32-bit number, so a signed
    // conversion would show as a negative value. The quote in a"b checks the escaping.
    VoskSDKManager::Singleton().Pay({"6", "1", "60钻", "1700000000000-10", 4000000000u, "7", "a\"b", "3", "2", "2", "device",
        "club", "0", "12", "", "0", "1"});
    // The whole text is compared, so the names and order of the fields count as well. Only
    // accountId stands without quotes.
    CHECK(game.m_platform.TakeCalls() ==
          R"(pay('{"money":"6","productId":"1","productName":"60钻","orderId":"1700000000000-10","accountId":4000000000,)"
          R"("roleId":"7","roleName":"a\"b","roleLevel":"3","serverId":"2","serverName":"2","deviceId":"device",)"
          R"("danceClubName":"club","vipLevel":"0","GemsCount":"12","extString":"","openGooglePay":"0","openMolPay":"1"}') )");
}

TEST_CASE("without a platform calls are dropped, and a login is known to have failed")
{
    Game game;
    Switch(true);
    Owner hearer;
    std::string heard;
    Messenger::AddListener(
        MessengerEventDef::OnVoskSDKLogined, hearer.GetLife()([&](bool isSucceed) { heard += isSucceed ? "in " : "refused "; }));
    VoskSDKManager& sdk = VoskSDKManager::Singleton();
    sdk.Login("1");
    sdk.Logout();
    sdk.CopyToClipBoard("text");
    sdk.CheckPermissionToAndroid(GameConfig::Permissions::CAMERA, hearer.GetLife()([&] { heard += "granted "; }));
    SceneObject::Create("bars").Add<HideAndroidButtons>();
    game.Frames(2);
    // Only Login reports back, and it does so itself since no platform will answer. The permission
    // callback stays silent, and the bars component gets through its frames without a platform.
    CHECK(heard == "refused ");
}

TEST_CASE("who has signed in is kept; a refusal or an unreadable answer fails, and no answer shows its token in the log")
{
    // The first two answers succeed: the channel may be a text or a number, and a null field does
    // no harm. The empty answer changes nothing and is not even reported. The others are refused
    // and keep the earlier user, including the one that has a name but a failed state, and the one
    // that is cut off.
    const struct {
        const char* m_answer;
        const char* m_heard;
        const char* m_user; // name and channel
    } cases[] = {
        {R"({"cuid":"9","cuname":"pat","channelid":"12","token":"s3cret","adult":"3"})", "in ", "pat 12"},
        {R"({"cuname":"pat","channelid":12,"token":"s3cret","email":null})", "in ", "pat 12"},
        {"", "", "old 1"},
        {"loginFailed", "refused ", "old 1"},
        {R"({"cuname":"pat","token":"s3cret","state":"loginFailed"})", "refused ", "old 1"},
        {R"({"cuname":"pat","token":"s3cret)", "refused ", "old 1"},
        {R"(["s3cret"])", "refused ", "old 1"},
        {"null", "refused ", "old 1"},
    };
    for (const auto& one : cases) {
        CAPTURE(one.m_answer);
        PlatformGame game;
        ClientLogin& login = ClientLogin::Singleton();
        // An earlier user makes it visible whether an answer replaced the kept login or left it
        // alone.
        login.SaveSDKInfo(VoskSDKLoginRes{.cuname = "old", .channelid = "1"});
        CHECK(game.Answer("LoginCallback", one.m_answer));
        CHECK(game.m_heard == one.m_heard);
        CHECK(login.CurrVoskSDKInfo()->cuname + " " + login.CurrVoskSDKInfo()->channelid == one.m_user);
        // Tests the first character, so it is false only for the empty answer, for which no log
        // line is asked.
        if (*one.m_heard)
            CHECK(game.Logged("Vosk sdk login callback: "));
        // Holds for refused answers too, among them broken JSON that still contains the token's
        // text.
        CHECK_FALSE(game.Logged("s3cret"));
        // Only the first answer carries this cuid, so the token and the adult value are checked
        // for it alone.
        if (login.CurrVoskSDKInfo()->cuid == "9") {
            CHECK(login.CurrVoskSDKInfo()->token.Reveal() == "s3cret");
            CHECK(login.CurrVoskSDKInfo()->IsAdult());
        }
    }
}

TEST_CASE("signing out at the platform leads back to the login")
{
    // The second answer contains the success word but is not equal to it, so a mere search within
    // the text would wrongly lead back to the login.
    for (const auto& [answer, isBack] :
        {std::pair("logoutSucc", true), std::pair("logoutFailed logoutSucc", false), std::pair("", false)}) {
        CAPTURE(answer);
        PlatformGame game;
        game.Answer("LogoutCallback", answer);
        CHECK(game.Logged("Enter director: Quovella.Director_BackToLogin") == isBack);
    }
}

TEST_CASE("the platform tells of the device and of the player's age")
{
    PlatformGame game;
    ClientLogin& login = ClientLogin::Singleton();
    // Starts from another adult value, so the state checked below can only come from the
    // callback's "4".
    login.SaveSDKInfo(VoskSDKLoginRes{.adult = "1"});
    game.Answer("changeAdultCallback", "4");
    CHECK(login.UserIDCardState() == IDCardState::Sixteen_Seventeen);
    game.Answer("sdkGetADID", "ad-1");
    // An empty identifier must not overwrite the one already known.
    game.Answer("sdkGetADID", "");
    CHECK(login.adid() == "ad-1");
    CHECK_FALSE(game.Answer("sdkUnknown", ""));
}

TEST_CASE("the platform's answers find their hearer after a change of scene, and none while the login is switched off")
{
    PlatformGame game;
    // The receiver has to outlive this, as the platform knows it only by its name.
    Single<Scene>().Clear();
    CHECK(game.Answer("sdkGetADID", "ad-1"));
    // Removes the surviving receiver by hand. Otherwise it would take the last answer, and the
    // switch would not be what is tested.
    Destroy(Single<Scene>().Find("VoskSDK"));
    Switch(false);
    SceneObject::Create("host").Add<VoskSDK>();
    CHECK_FALSE(game.Answer("sdkGetADID", "ad-2"));
}

TEST_CASE("a permission that is not held is asked for once, and only its being granted calls back")
{
    PlatformGame game;
    VoskSDKManager& sdk = VoskSDKManager::Singleton();
    const auto ask = [&](const std::string& word) {
        sdk.CheckPermissionToAndroid(GameConfig::Permissions::CAMERA, game.Hears(word));
    };

    // Both requests reach the platform, but only the callback of the second is kept.
    ask("old"); // the next request takes its place
    ask("camera");
    CHECK(game.m_platform.TakeCalls() == "checkPermission(i16 3) checkPermission(i16 3) ");
    // A negative check does not end the request: it makes the client ask the player, and the
    // callback keeps waiting for that second answer.
    game.Answer("checkPermissionCallBack", "false");
    CHECK(game.m_platform.TakeCalls() == "getPermission(i16 3) ");
    game.Answer("getPermissionCallBack", "true");
    CHECK(game.TakeHeard() == "camera ");
    // The callback was used up by the first grant, so neither a repeated answer nor a direct
    // broadcast of the event may run it again.
    game.Answer("getPermissionCallBack", "true");
    Messenger::Broadcast(VoskSDKManager::MessengerPermission);
    CHECK(game.TakeHeard() == "");

    ask("camera");
    // The comparison is exact: "True" with a capital counts as a refusal. It shows the tip and
    // drops the callback, which is why the later "true" is met with silence.
    game.Answer("getPermissionCallBack", "True");
    CHECK(game.TakeHeard() == "tip ");
    game.Answer("checkPermissionCallBack", "true");
    CHECK(game.TakeHeard() == "");
}

TEST_CASE("a permission's callback may ask for the next one, which is answered by itself")
{
    PlatformGame game;
    VoskSDKManager& sdk = VoskSDKManager::Singleton();
    // In the first round the inner request is answered after the outer callback has returned, in
    // the second while it is still running. Either way the old callback must be cleared before it
    // runs, or clearing it afterwards would wipe out the new request.
    for (const bool isAnsweredAtOnce : {false, true}) {
        CAPTURE(isAnsweredAtOnce);
        sdk.CheckPermissionToAndroid(GameConfig::Permissions::CAMERA, game.m_hearer.GetLife()([&] {
            game.m_heard += "camera ";
            sdk.CheckPermissionToAndroid(GameConfig::Permissions::RECORD_AUDIO, game.Hears("sound"));
            if (isAnsweredAtOnce)
                game.Answer("checkPermissionCallBack", "true");
        }));
        game.Answer("checkPermissionCallBack", "true");
        CHECK(game.TakeHeard() == (isAnsweredAtOnce ? "camera sound " : "camera "));
        // In the first round this answers the waiting sound request. In the second nothing is
        // waiting any more, so nothing may be heard.
        game.Answer("checkPermissionCallBack", "true");
        CHECK(game.TakeHeard() == (isAnsweredAtOnce ? "" : "sound "));
    }
}

TEST_CASE("what was shared calls back once, for the last request only")
{
    PlatformGame game;
    VoskSDKManager& sdk = VoskSDKManager::Singleton();
    sdk.share(GameConfig::ShareType::SHARE_LINK, "http://a", game.Hears("old"));
    sdk.share(GameConfig::ShareType::SHARE_IMAGE, "/a.png", game.Hears("shared"));
    // Permissions and shares are announced separately, so this must not use up the waiting share
    // callback.
    sdk.BroadcastPermissionListener(); // another matter
    CHECK(game.TakeHeard() == "");
    sdk.BroadcastShareListener();
    // The second broadcast finds no callback left, so the word is heard once.
    sdk.BroadcastShareListener();
    CHECK(game.TakeHeard() == "shared ");
}

TEST_CASE("a picture is asked for by plain names only: the platform makes a path of them")
{
    PlatformGame game;
    NativeHandle handle;
    handle.SetAvaterFromPhotoLibrary("PhotoHelp", "OnAvaterCallBack", "7", "7_1_0.jpg", 512);
    handle.SetAvaterFromCamera("PhotoHelp", "OnAvaterCallBack", "Idol7", "33", 128);
    CHECK(game.m_platform.TakeCalls() ==
          "SettingAvaterFromPhotoLibrary('PhotoHelp', 'OnAvaterCallBack', '7', '7_1_0.jpg', i32 512) "
          "SettingAvaterFromCamera('PhotoHelp', 'OnAvaterCallBack', 'Idol7', '33', i32 128) ");
    // One row for each empty argument, then two whose folder or file name would lead out of the
    // picture folder through "..".
    const char* const refused[][4] = {
        {"", "f", "7", "a.jpg"},
        {"o", "", "7", "a.jpg"},
        {"o", "f", "", "a.jpg"},
        {"o", "f", "7", ""},
        {"o", "f", "..", "a.jpg"},
        {"o", "f", "7", "../a.jpg"},
    };
    for (const auto& [object, operation, folder, file] : refused) {
        handle.SetAvaterFromPhotoLibrary(object, operation, folder, file, 512);
        handle.SetAvaterFromCamera(object, operation, folder, file, 512);
    }
    CHECK(game.m_platform.TakeCalls() == "");
    // Both ways of asking refuse all six rows with one log line per call, which makes 12.
    CHECK(game.LogCount("NativeHandle::SettingAvaterFormMobile params is invalid") == 2 * std::size(refused));
}

TEST_CASE("files packed into the application come from the platform's reader; without one there are none")
{
    Game game;
    CHECK(AndroidAssetLoadSDK::LoadTextFile("a.txt") == "");
    RecordingPlatform platform;
    // The last three bytes are one character in UTF-8, so this checks that the bytes are joined as
    // they are rather than converted one by one.
    platform.m_bytes = {'a', 0xE6, 0xB5, 0xB7};
    CHECK(AndroidAssetLoadSDK::LoadTextFile("a.txt") == "a海");
    CHECK(platform.TakeCalls() == "loadFile('a.txt') ");
    CHECK(platform.m_class == "com.orlek.assetloadsdk.AssetLoad");
}

TEST_CASE("the system's bars go when the game starts and whenever the player comes back")
{
    PlatformGame game;
    SceneObject::Create("bars").Add<HideAndroidButtons>();
    // The component has not had its first frame yet, so gaining focus must not ask for anything.
    Single<Scene>().Focus(true);
    CHECK(game.m_platform.TakeCalls() == "");
    game.Frames(2);
    CHECK(game.m_platform.TakeCalls() == "bars 4102 ");
    Single<Scene>().Focus(false);
    CHECK(game.m_platform.TakeCalls() == "");
    Single<Scene>().Focus(true);
    // A second gain without a loss in between still asks again, hence two calls below.
    Single<Scene>().Focus(true);
    CHECK(game.m_platform.TakeCalls() == "bars 4102 bars 4102 ");
}

TEST_CASE("an advertisement shows as soon as the service is ready, and its end is told once, to who asked last")
{
    Game game;
    std::string table;
    for (int line = 0; line < 20; ++line)
        table += Format("name\t{0}\n", 100 + line);
    ConfigAssetItem::Singleton().SetConfig("t_game_config", table);
    Owner player;
    std::string heard;
    const auto hears = [&](const std::string& word) {
        return Callback<AdvertisementResult>(
            player.GetLife()([&heard, word](AdvertisementResult result) { heard += Format("{0} {1} ", word, NameOf(result)); }));
    };
    QVAdvertisement& ads = QVAdvertisement::Singleton();
    // With no service registered the request is logged and dropped. Its word is missing from
    // everything heard later.
    ads.ShowSlotMachineAds(hears("nobody"));
    CHECK(game.Logged("Advertisement is not supported in this platform"));

    FilmService service;
    // The service is not ready, so this request waits and is replaced by the next one. In the
    // meantime the service is initialized once, not in every frame.
    ads.ShowAds("first", hears("first"));
    ads.ShowSlotMachineAds(hears("slots"));
    game.Frames(3);
    CHECK(service.m_calls == "init 115 True ");
    service.m_isReady = true;
    game.Frames(3);
    CHECK(service.m_calls == "init 115 True show 117 ");
    REQUIRE(service.m_listener);
    // An error does not end the request: nothing is heard, and the callback still waits for the
    // finish. The second finish then comes too late and is ignored.
    service.m_listener->OnAdsError("slow");
    service.m_listener->OnAdsFinish("117", AdvertisementResult::Skipped);
    service.m_listener->OnAdsFinish("117", AdvertisementResult::Finished);
    CHECK(heard == "slots Skipped ");

    service.m_calls.clear();
    // The callback asks for another film while the end of the first is being told. The new request
    // must survive that, so the Failed result below has to reach "next".
    ads.ShowAds("again", player.GetLife()([&] { ads.ShowAds("next", hears("next")); }));
    CHECK(service.m_calls == "show again "); // at once
    service.m_listener->OnAdsFinish("again", AdvertisementResult::Finished);
    service.m_listener->OnAdsFinish("next", AdvertisementResult::Failed);
    CHECK(heard == "slots Skipped next Failed ");
}
