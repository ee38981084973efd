/*
 * Tests the helpers that screens share: searching the scene tree, dates, screen positions, mall
 * prices, forbidden words, coded server texts and item pictures. Much of what they read lies in
 * singletons, such as the player's record, the server clock, the mall and the tables, so a test
 * fills those it needs after making its Game and before the call. Several helpers answer through
 * reference arguments, and the tests check what these hold after a failure too.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"

#include "client/assets/AssetItems.h"
#include "client/config/items/ItemTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/core/helpers/FilterSensitiveWords.h"
#include "client/items/mall/ClientMall.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/helpers/QVGameHelper.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/draw/Material.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Localization.h"
#include "tests/client/config/DemoContent.h"
#include "tests/engine/assets/Content.h"

TEST_CASE("objects are found below others by name")
{
    Game game;
    SceneObject& root = SceneObject::Create("Root");
    SceneObject& a = SceneObject::Create("a", &root);
    SceneObject& first = SceneObject::Create("Head", &a);
    SceneObject::Create("Head", &first); // inside a match: not looked at
    SceneObject& last = SceneObject::Create("Head", &root);
    SceneObject* found = &a;
    // A search without a match, or from a null root, leaves the result as it was. Callers must set
    // it beforehand to be able to tell.
    GameHelper::FindChildRecursive(&root, "Nose", found);
    GameHelper::FindChildRecursive(nullptr, "Head", found);
    CHECK(found == &a);
    GameHelper::FindChildRecursive(&root, "Head", found);
    // The search does not stop at its first match: a later one overwrites it, so the last in tree
    // order stays.
    CHECK(found == &last);
    std::vector<SceneObject*> all;
    GameHelper::FindChildrenRecursive(&root, {"Head", "Root"}, all);
    // This search includes the root itself and also looks inside matches. The four are Root, the
    // Head in a, the Head within that one, and the last Head.
    REQUIRE(all.size() == 4);
    CHECK((all[0] == &root && all[1] == &first && all[3] == &last));

    GameHelper::SetLayerRecursive(&a, "Character");
    CHECK((first.Layer() == 22 && last.Layer() == 0));
    // An unknown layer name changes nothing; the objects keep the layer they had.
    GameHelper::SetLayerRecursive(&root, "Nowhere");
    CHECK(first.Layer() == 22);
}

TEST_CASE("star signs and birthdays")
{
    Game game;
    using Sign = GameHelper::Constellation;
    // The first day of each sign. Together with the day before it, this pins both sides of every
    // border.
    const std::tuple<int, int, Sign> firstDays[] = {{1, 20, Sign::Aquarius}, {2, 20, Sign::Pisces}, {3, 21, Sign::Aries},
        {4, 21, Sign::Taurus}, {5, 21, Sign::Gemini}, {6, 22, Sign::Cancer}, {7, 23, Sign::Leo}, {8, 23, Sign::Virgo},
        {9, 23, Sign::Libra}, {10, 23, Sign::Acrab}, {11, 21, Sign::Sagittarius}, {12, 22, Sign::Capricornus}};
    for (const auto& [month, day, sign] : firstDays) {
        CAPTURE(month);
        CHECK(GameHelper::GetConstellation(month, day) == sign);
        // The signs are numbered in the order of the year, so the one before is one less, except
        // that Aquarius follows number 12.
        const int before = sign == Sign::Aquarius ? 12 : static_cast<int>(sign) - 1;
        CHECK(static_cast<int>(GameHelper::GetConstellation(month, day - 1)) == before);
    }
    CHECK(GameHelper::GetConstellation(0, 5) == Sign::Acrab); // no date at all
    CHECK(GameHelper::GetConstellationName(Sign::Leo) == "Constellation_Leo");

    int year, month, day;
    GameHelper::ParseBirthday("19990305", year, month, day);
    CHECK((year == 1999 && month == 3 && day == 5));
    // A text that is no date sets all three to 0 and does not keep the values of the call before.
    GameHelper::ParseBirthday("soon", year, month, day);
    CHECK((year == 0 && month == 0 && day == 0));
    ClientPlayer::Singleton().m_RoleInfo = MakeShared<RoleInfoData>();
    // The record has just been made and holds no birthday. The answer is false, but the date is
    // still filled with the first of January 2000, so a caller can show it.
    CHECK_FALSE(GameHelper::GetMyBirthday(year, month, day));
    CHECK((year == 2000 && month == 1 && day == 1));
}

TEST_CASE("what was done today counts until five in the morning, also what was done at night")
{
    Game game;
    ClientPlayer::Singleton().m_RoleInfo = MakeShared<RoleInfoData>();
    // A day runs from five to five. Something done on the 4th at 12 is still today on the 5th at
    // 4, but not at 5. Something done on the 4th at 2 belongs to the day before, so it is over by
    // 6 the same morning.
    const struct {
        DateTime m_done, m_now;
        bool m_isToday;
    } cases[] = {
        {{2026, 5, 4, 12}, {2026, 5, 5, 4}, true}, {{2026, 5, 4, 12}, {2026, 5, 5, 5}, false},
        {{2026, 5, 4, 2}, {2026, 5, 4, 4}, true}, {{2026, 5, 4, 2}, {2026, 5, 4, 6}, false},
        {{2026, 5, 4, 12}, {2026, 5, 1}, true}, // still to come
    };
    for (const auto& one : cases) {
        CAPTURE(ToText(one.m_done));
        CAPTURE(ToText(one.m_now));
        // IsToday takes the present from the server clock, so the clock is set anew for each case.
        ServerClock::SetSavedServerTime(static_cast<i64>(CommonFunc::ConvertDateTimeInt(one.m_now)));
        CHECK(GameHelper::IsToday(one.m_done) == one.m_isToday);
    }
}

TEST_CASE("places of the screen on the interface, whatever the screen's shape")
{
    Game game;
    // The interface is laid out for 1280 by 720 and grows on one side only. A wider screen keeps
    // the height: 2340 / 1080 * 720 = 1560. A narrower one keeps the width: 1280 * 768 / 1024 =
    // 960.
    const std::tuple<int, int, Vec2> screens[] = {{2340, 1080, {1560, 720}}, {1024, 768, {1280, 960}}, {1920, 1080, {1280, 720}}};
    for (const auto& [width, height, size] : screens) {
        CAPTURE(width);
        Screen::SetSize(width, height);
        CHECK(glm::distance(GameHelper::GetWidgetSize(), size) < 0.01f);
        // Widget positions are measured from the middle, so the far corner in pixels becomes half
        // the size, and the depth of 7 is dropped.
        CHECK(glm::distance(GameHelper::TransformScreenPosToWidgetPos({width, height, 7}), Vec3(size * 0.5f, 0)) < 0.01f);
        // A view point runs from 0 to 1, so this one is the middle of the left edge.
        CHECK(glm::distance(QVGameHelper::TransformViewPointToWidgetPos({0, 0.5f, 1}), Vec3(-size.x / 2, 0, 0)) < 0.01f);
    }
    // The side of 40 is raised to 60, while the 80 stays.
    CHECK(QVGameHelper::FixButtonSize({40, 80, 1}) == Vec3(60, 80, 1));
}

TEST_CASE("prices of the mall, and what it does not sell")
{
    Game game;
    std::string tip;
    // Declared after tip, so it is destroyed first and its listener is gone before the string it
    // writes to.
    auto hearer = New<Owner>();
    Messenger::AddListener(MessengerEventDef::ShowMsgTips, hearer->GetLife()([&](const std::string& text) { tip = text; }));
    const Shared<ClientGoodsData> goods = MakeShared<ClientGoodsData>();
    goods->m_CurrencyType = MallCurrencyType::MallCurrencyTYpe_Star;
    goods->m_ListPrices = {{ePriceType::ePriceType_ThirtyDay, 30}, {ePriceType::ePriceType_Permanent, 90}};
    ClientMall::Singleton().m_DicAllGoods[7] = goods;
    u32 price = 1;
    std::string_view icon;
    // With two prices on offer the answer is the 30 for thirty days and not the permanent 90.
    CHECK(GameHelper::TryGetPrice(7, price, icon));
    CHECK((price == 30 && icon == "new/goldStar"));
    // Max has a price but no icon, and this is no error. A value outside the known ones, like the
    // 9 below, throws.
    goods->m_CurrencyType = MallCurrencyType::Max;
    CHECK((GameHelper::TryGetPrice(7, price, icon) && icon.empty()));
    goods->m_CurrencyType = MallCurrencyType{9};
    CHECK_THROWS_WITH(GameHelper::TryGetPrice(7, price, icon), "Unknown currencyType: 9");
    goods->m_IsNotForSale = true;
    CHECK_FALSE(GameHelper::TryGetPrice(7, price, icon));
    // A refusal also clears the price and the icon, so nothing of the earlier successful call is
    // left in them.
    CHECK((price == 0 && icon.empty()));
    CHECK_FALSE(GameHelper::QuickBuyItem(7, 1, ePriceType::ePriceType_Permanent, false));
    CHECK(tip == "此道具不是商品");
    CHECK(game.Logged("此道具未加到商城配置中，id:  7"));
}

TEST_CASE("forbidden words are masked, the first of the list that fits")
{
    Game game;
    struct Case {
        const char* list;
        const char* text;
        const char* masked; // none: it passes
        const char* word;
    };
    // The order of the list decides, not the length: with "ab" before "abc" only two letters are
    // masked. A text with a match comes back in lower case, with one star for each character, not
    // each byte. Windows line ends and blank lines in the list are no words; a blank one would
    // otherwise fit every text.
    const Case cases[] = {
        {"ab\nabc\n", "xabcx", "x**cx", "ab"},
        {"abc\r\nab\r\n", "xabcx", "x***x", "abc"},
        {"BadWord", "Hello BadWord", "hello *******", "badword"},
        {"one\ntwo", "One, TWO", "***, ***", "two"},
        {"坏蛋\nÉté", "你是坏蛋 étÉ", "你是** ***", "été"},
        {"longer", "long", nullptr, ""},
        {"\n\r\n", "anything", nullptr, ""},
    };
    for (const Case& c : cases) {
        CAPTURE(c.text);
        FilterSensitiveWords::TakeWords(c.list);
        // Both are written by the call. Without a match the text stays exactly as it was, capitals
        // included, while the word is emptied.
        std::string text = c.text, word = "before";
        CHECK(FilterSensitiveWords::IsContainSensitiveWords(text, word) == (c.masked != nullptr));
        CHECK(text == (c.masked ? c.masked : c.text));
        CHECK(word == c.word);
    }
}

TEST_CASE("the list of forbidden words holds until a new one has arrived")
{
    Game game;
    // Takes the text by value because the check writes the masked text back into its argument.
    const auto isRefused = [](std::string text) {
        std::string word;
        return FilterSensitiveWords::IsContainSensitiveWords(text, word);
    };
    CHECK_FALSE(isRefused("old"));
    FilterSensitiveWords::TakeWords("old");
    Content content(game.Folder());
    content.Add("sensitive_words", AssetKind::Text, "words.txt", "new\n");
    content.Load();
    FilterSensitiveWords::Initialize();
    // Asking twice must do no harm. The old list stays in force while the file loads, and is then
    // replaced, not added to.
    FilterSensitiveWords::Initialize();
    CHECK(isRefused("old"));
    CHECK(game.Until([&] { return isRefused("new"); }));
    CHECK_FALSE(isRefused("old"));
}

TEST_CASE("coded texts of the server become sentences")
{
    Game game;
    DemoContent::LoadTables();
    Localization::SetLanguage("English");
    // A table with a key and a column for the language. The numeric keys are message codes, and
    // the others are names that parameters are resolved to.
    Localization::Add("key\tEnglish\n1203\t{0} for {1}, {2}\n7\tplain {0}\nitem_1\tRose\nBubble\tBubbles\n"
                      "wish_pool_1\tPool\nstar_sign_1\tSign\nencounter_1\tQuest\nbox_style_101\tStyle\nbox_series_1\tSeries\n");
    ClientPlayer& player = ClientPlayer::Singleton();
    player.m_RoleInfo = MakeShared<RoleInfoData>();
    // Times in the messages are measured against this: 8300 - 1000 = 7300 seconds, which is shown
    // as 2 hours. For 1000 no time is left, and the parameter stays as it came.
    ServerClock::SetSavedServerTime(1000);
    // A coded text is "@@1" and then JSON: the code picks the sentence and the parameters fill its
    // places. Parameters that cannot be resolved stay as they are, and places without a parameter
    // keep their braces. A "{1}" that comes in as a parameter is not filled in turn.
    const std::pair<const char*, const char*> cases[] = {
        {"@@Item1", "@@Item1"},
        {R"(@@1{"code": 7})", "plain {0}"},
        {R"(@@1{"code": 7, "param": []})", "plain {0}"},
        {R"(@@1{"code": 1203, "param": ["@@Item1", "3", "x"]})", "Rose for 3, x"},
        {R"(@@1{"code": 1203, "param": ["@@Item4000000", "@@Itemx"]})", "@@Item4000000 for @@Itemx, {2}"},
        {R"(@@1{"code": 1203, "param": ["@@Time8300", "@@Time1000", "@@MusicMode1"]})", "2ItemBag_Hour for @@Time1000, Bubbles"},
        {R"(@@1{"code": 1203, "param": ["{1}", "@@MusicMode99", "b"]})", "{1} for @@MusicMode99, b"},
        {R"(@@1{"code": 1203, "param": ["@@WishPool1", "@@StarSign1", "@@GodID1"]})", "Pool for Sign, Echo"},
        {R"(@@1{"code": 1203, "param": ["@@MeetQuest1", "@@Blindbox101", "@@SeriesBlindbox1"]})", "Quest for Style, Series"},
        {R"(@@1{"code": 8, "param": ["3"]})", "This version cannot show this message (8)."},
        {"@@1", "@@1"},
        {"@@1[1]", "@@1[1]"},
        {R"(@@1{"code": "x"})", R"(@@1{"code": "x"})"},
    };
    for (const auto& [text, sentence] : cases) {
        CAPTURE(text);
        CHECK(CommonFunc::ParsingMsgCode(text) == sentence);
    }
    // One for each of the three malformed texts at the end of the list. They are handed back
    // unchanged and noted in the log.
    CHECK(game.LogCount(" txt:@@1") == 3);
}

TEST_CASE("an item's icon is loaded for whoever keeps it; a material gets a ramp only when it wants one and has none")
{
    Game game;
    DemoContent::LoadTables();
    Content content(game.Folder());
    // The picture is 2 wide, and the callback notes that width, so the 2 below proves that this
    // texture arrived.
    const Bytes png = EncodePng(Texture(2, 1));
    content.Add("image@itemicon@item_1", AssetKind::Texture, "icon.png", std::string(png.begin(), png.end()));
    content.Load();
    int width = 0;
    auto hearer = New<Owner>();
    // The request belongs to the returned object, so it is kept until the callback has run.
    const Own<ImageAssetItem> icon = GameHelper::LoadItemIcon(Config_t_item::Singleton().GetConfig(1u),
        hearer->GetLife()([&](const Shared<const Texture>& texture) { width = texture->Width(); }));
    CHECK(game.Until([&] { return width == 2; }));

    Material material;
    const Shared<const Texture> own = MakeShared<const Texture>(1, 1);
    material.SetTexture("_Ramp", own);
    QVGameHelper::ResetRamp(material);
    // The material brought its own ramp, so ResetRamp must leave that very texture in place.
    CHECK(material.GetTexture("_Ramp") == own);
}
