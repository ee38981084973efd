#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITexture.h"
#include "tests/InGame.h"

using Modules::UI::UIManager;

TEST_CASE("a page appears with all pictures that its layout names")
{
    InGame game("rich");
    for (const UIFlag page :
        {UIFlag::ui_bag, UIFlag::ui_task, UIFlag::ui_personal_info_new, UIFlag::ui_rank, UIFlag::ui_aquarium}) {
        CAPTURE(NameOf(page));
        UIManager::Open(page);
        game.Until("the page", [&] { return UIManager::GetUIWnd(page) && UIManager::GetUIWnd(page)->Object().IsActive(); });
        for (const UITexture* picture : UIManager::GetUIWnd(page)->Object().AllBelow<UITexture>()) {
            CAPTURE(picture->Object().Path());
            CHECK((picture->m_textureName.empty() || picture->MainTexture()));
        }
        game.AwaitAnswer();
        UIManager::HideUIWnd(page);
        game.Wait(1);
    }
}
