/*
 * Shows the level a spirit has reached, with its picture and two skill sprites. The spirit's id
 * comes as a string in the window data and is looked up among the owned spirits. Both close
 * buttons lead to OnClickClose, which obeys a flag that a timer sets.
 */
#include "client/config/pets/SpiritTables.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/scene/Loop.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// Celebrates a spirit's new level. A tap closes it, but not in its first moment.
class UI_SpiritLevelUpWnd : public QVNormalWnd {
    WIDGET(UILabel, lblLevel);
    WIDGET(UISprite, spTakeSkill);
    WIDGET(UISprite, spGainSkill);
    WIDGET(UITexture, txImage);
    WIDGET(UITexture, m_spirit);
    WIDGET(UIButton, btnClose);
    WIDGET(UIButton, btnGuideClose);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void OnClickClose();

    ImageSlot m_image, m_spiritImage;
    bool m_canClose = false;
};

WINDOW(UI_SpiritLevelUpWnd, ui_spirit_levelup, ui_spirit)

void UI_SpiritLevelUpWnd::InitWndOnAwake()
{
    btnClose->OnClick({this, &UI_SpiritLevelUpWnd::OnClickClose});
    btnGuideClose->OnClick({this, &UI_SpiritLevelUpWnd::OnClickClose});
}

void UI_SpiritLevelUpWnd::OnShowWnd(const UIWndData& wndData)
{
    constexpr float kSecondsUntilClosable = 0.5f;
    QVNormalWnd::OnShowWnd(wndData);
    const std::string* id = wndData.Get<std::string>();
    // With no spirit its labels and pictures are skipped, but the background image and the closing
    // timer below still work.
    const Shared<ClientSpiritData> spirit = id ? ClientSpirit::Singleton().GetOwnedSpiritData(*id) : nullptr;
    if (spirit) {
        lblLevel->SetText(std::to_string(spirit->CurrentLevel()));
        // Sprite names are one above the config value: 2 gives "skill_1_3".
        spTakeSkill->SetSprite(Format("skill_1_{0}", spirit->Config()->f_PortabilitySkills + 1));
        spGainSkill->SetSprite(Format("skill_1_{0}", spirit->Config()->f_GainSkill + 1));
        m_spiritImage.Show(*m_spirit, ItemPicture(spirit->Config()->f_SpiritResources));
    }
    m_image.Show(*txImage, New<ImageAssetItem>(TextureFolders::Str_SpiritImageTxFolderName, "Spirit_LevelUp"));
    // Cleared at each showing, as the last one may have left it true.
    m_canClose = false;
    // Bound to m_shown, because a timer left from an earlier showing would unlock this one too
    // soon.
    After(kSecondsUntilClosable, m_shown([this] { m_canClose = true; }));
}

void UI_SpiritLevelUpWnd::OnClickClose()
{
    // An early tap is dropped and not remembered: at 0.3 seconds nothing happens, at 0.6 the
    // window closes.
    if (m_canClose)
        Close();
}

} // namespace Modules::UI
