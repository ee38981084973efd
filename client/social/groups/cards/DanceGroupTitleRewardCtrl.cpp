#include "client/assets/AssetItems.h"
#include "client/items/bag/info/UI_ItemInfoWnd.h"
#include "client/settings/ClientSetting.h"
#include "client/social/groups/management/UI_DGBaseWnd.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

/// The icon of a title's reward. That of the dance groups leads once to their ranking, and then stays hidden.
class DanceGroupTitleRewardCtrl : public Component {
    WIDGET(UITexture, tex);

public:
    i32 rewardType = 0; // 1 for the dance groups' reward.
    std::string titleIconName;
    u32 id = 0; // The item.
    SETTINGS(rewardType, titleIconName, id)

    void Start() override
    {
        OnClick(tex->Object(), {this, &DanceGroupTitleRewardCtrl::OnClickTexBtn});
        Object().SetActive(!IsGroupReward() || !ClientSetting::Singleton().IsClickDanceGroupTitleIcon());
        m_icon.Show(*tex, New<ImageAssetItem>(TextureFolders::Str_ItemIconFolderName, titleIconName));
    }

private:
    bool IsGroupReward() const { return rewardType == 1; }

    void OnClickTexBtn()
    {
        if (IsGroupReward()) {
            UIManager::Open(UIFlag::ui_dance_base, {.data = DanceGroupBaseWndExtend{static_cast<i32>(UI_DGBaseWnd::Ranking)}});
            ClientSetting::Singleton().SetIsClickDanceGroupTitleIcon(true);
            Object().SetActive(false);
        }
        UI_ItemInfoWnd::Create(id);
    }

    ImageSlot m_icon;
};
COMPONENT(DanceGroupTitleRewardCtrl)

} // namespace Modules::UI
