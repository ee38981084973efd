/*
 * Works the note settings page alone under a bare panel, through touches and a drag. Entry 1 is
 * refused, bought, chosen and then saved, and each step relies on the one before it.
 */
#include "client/assets/AssetItems.h"
#include "client/dance/charts/ModeDefs.h"
#include "client/settings/ClientSetting.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIPanel.h"
#include "tests/InGame.h"

TEST_CASE("note skins: a skin is unlocked, chosen and saved with the lanes' spacing")
{
    // The 25 pieces of item 28 cover the 20 that entry 1 costs. Entry 2 needs 50 of item 29, so
    // its exchange is refused.
    InGame game("new", [](World::Player& player) { player.Give(28, 25); });
    Modules::UI::UIManager::CleanAllWnd();
    const Own<WidgetAssetItem> page = New<WidgetAssetItem>("ui_setting", "ui_setting_note");
    page->Load();
    game.Until("the page", [&] { return page->IsDone(); });
    SceneObject& holder = SceneObject::Create("Settings", &WidgetAssetItem::WidgetRoot());
    holder.SetLayer(WidgetAssetItem::WidgetRoot().Layer());
    holder.Add<UIPanel>();
    page->Instantiate(holder);
    const auto dismiss = [&](const char* key) {
        game.ReadKey(key);
        game.TouchText("OK");
    };

    game.Touch("m_content/1");
    dismiss("您还没有激活皮肤，无法设置！");
    game.Touch("m_content/2/m_ExchangeBtn");
    dismiss("材料不足！");
    CHECK(game.TextOf("m_content/1/m_NeedNumLabel") == "25/20");
    game.Touch("m_content/1/m_ExchangeBtn");
    game.UntilGone("m_content/1/m_Lock");
    game.Me().Give(29, 50);
    game.Frames(2);
    CHECK(game.TextOf("m_content/2/m_NeedNumLabel") == "50/50");
    CHECK(game.Sees("m_content/0/m_Check"));

    game.Touch("m_content/1");
    game.Drag("Settings/m_Slider", {400, 0});
    CHECK_FALSE(game.Sees("m_content/0/m_Check"));
    CHECK(Ref(game.Seek("m_NoteSkinTexArr3"))->LocalPosition().x == 180);
    // Choosing a skin does not store it: the setting stays 1 until the save button is touched.
    // Entries count from 0 and stored skins from 1, so entry 1 is saved as 2.
    CHECK(ClientSetting::Singleton().VOSNoteSkin() == 1);
    game.Touch("Settings/m_SaveBtn");
    game.Picture("note_skins");
    CHECK(ClientSetting::Singleton().VOSNoteSkin() == 2);
    CHECK(Dance::MusicTool::VOSDef::BtnDistance() == 250);
}
