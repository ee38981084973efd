/*
 * Keeps one preview avatar for each sex and dresses the one that was asked for. Show stores the
 * request, and ShowModel either dresses the kept preview or starts a load whose callback leads
 * back to ShowModel.
 */
#include "client/figures/preview/controls/UI_CharacterRenderer.h"

#include "client/core/app/AppInterface.h"
#include "client/figures/preview/UICharacterTextureCtrl.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/GUIModule.h"
#include "engine/ui/UITexture.h"

namespace Modules::UI {

COMPONENT(UI_CharacterRenderer)

/* static */ u32 UI_CharacterRenderer::GetModelID(u32 sex) { return UIPlayerLook::ModelOf(static_cast<Sex_Type>(sex)); }

void UI_CharacterRenderer::Show(u32 sex, std::vector<u32> clothes)
{
    GetModelID(sex); // An unknown sex changes nothing.
    m_loading.End();
    m_sex = sex;
    m_clothes = std::move(clothes);
    ShowModel();
}

void UI_CharacterRenderer::ShowModel()
{
    UIPlayer* preview = TargetUIPLayer();
    if (!preview)
        return LoadUIPlayer();
    UICharacterTextureCtrl& ctrl = Object().Need<UICharacterTextureCtrl>();
    if (ctrl.TargetPlayer() != preview) {
        // The camera of the other sex's preview would otherwise go on drawing once the widget has
        // let go of it.
        if (ctrl.CameraObj())
            ctrl.CameraObj()->SetEnabled(false);
        if (!preview->uiPlayerCa())
            preview->CreateRoleCamera(ctrl.TextureObj().m_width, ctrl.TextureObj().m_height, false);
        // The camera has to exist by now, because the control takes it from the preview during
        // this call.
        ctrl.SetTargetPlayer(preview);
    }
    preview->PutOnAllCostumes(UIPlayerLook::Items(m_clothes));
}

void UI_CharacterRenderer::LoadUIPlayer()
{
    UIPlayerLook look = UIPlayerLook::Of(GetModelID(m_sex), m_clothes);
    look.isPlayCostumsAnim = true;
    // The callback reads m_sex when it runs, so the sex must not change under a pending load. Show
    // therefore ends m_loading before it stores the new one.
    const auto keep = [this, mask = Hold<WaitMask>(m_loading)](UIPlayer* preview) {
        mask->End();
        (IsBoy() ? m_uiBoy : m_uiGirl) = preview;
        // A failed load stops here. ShowModel would find no preview and start the same load again,
        // without end.
        if (preview)
            ShowModel();
    };
    AppInterface::GetGUIModule().ShowUIPlayer(look, m_loading(keep));
}

void UI_CharacterRenderer::OnDestroy()
{
    m_loading.End();
    for (const Ref<UIPlayer>& preview : {m_uiBoy, m_uiGirl})
        if (preview)
            preview->Destroy();
}

} // namespace Modules::UI
