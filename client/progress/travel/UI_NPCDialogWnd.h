#pragma once
#include "client/reddots/LittleRedPointManager.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITexture.h"

struct Item_t_world_npc;
struct Item_t_world_npc_function;
namespace GMClient {
enum class EWorldTourExchangeType : u8;
}
namespace Room {
class JapanNPC;
}

namespace Modules::UI {

/// What a character of an open-world room says, and a button for each of its services. Its data is the character's row.
class UI_NPCDialogWnd : public QVNormalWnd, public ILittleRedPointable {
    WIDGET(SceneObject, m_btnFullscreen);
    WIDGET(BackAndForthWindow, m_animDialog);
    WIDGET(UILabel, m_labelNPCName);
    WIDGET(UILabel, m_labelContent);
    WIDGET(SceneObject, m_objFunction);
    WIDGET(SceneObject, m_grid);
    WIDGET(UITexture, m_texture);

public:
    /// The values are the rows of t_world_npc_function.
    enum class Service : u32 {
        Mall = 1,
        SakuraExchange,
        Jigsaw,
        FragmentExchange,
        FragmentPresent,
        Parachuting,
        RainbowExchange,
        SkyWheel,
        Helicopter,
        FishingHelp,
        FishingCatch,
        FishingHandbook,
        Aquarium,
        FishingQuests,
    };
    static constexpr Service PuzzleType = Service::Jigsaw;

    static void Create(Row<Item_t_world_npc> npc);
    static Row<Item_t_world_npc_function> GetFuncConfig(u32 id);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;
    void OnDestroy() override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

private:
    void ShowServices();
    void ShowPortrait();
    SceneObject* ButtonOf(Service service) const; // It returns null if the character lacks the service.
    void Run(Service service);
    void AskExchangeList(EWorldTourExchangeType type);
    void OnExchangeList();
    void ShowJumpsLeft();

    Row<Item_t_world_npc> m_config;
    Ref<Room::JapanNPC> m_npc;
    CellList<SceneObject> m_buttons;
    EWorldTourExchangeType m_CurrExchangeType{};
};

} // namespace Modules::UI
