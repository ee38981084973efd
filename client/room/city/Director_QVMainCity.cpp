#include "client/room/city/Director_QVMainCity.h"

#include "client/app/start/BuiltinWindow.h"
#include "client/player/avatar/Player.h"
#include "client/player/record/ClientPlayer.h"
#include "client/ui/UIManager.h"
#include "engine/assets/Assets.h"
#include "engine/scene/Template.h"

namespace Quovella {

/* static */ Own<Director_QVMainCity> Director_QVMainCity::CreateMainCity() { return New<Director_QVMainCity>(); }

Director_QVMainCity::Director_QVMainCity() = default;
Director_QVMainCity::~Director_QVMainCity() = default;

Own<DirectorBase> Director_QVMainCity::Update()
{
    if (m_dancer)
        m_dancer->Update();
    return Director_Room::Update();
}

void Director_QVMainCity::Enter()
{
    Director_Room::Enter();
    Modules::UI::UIManager::CleanAllWnd();
    if (const Shared<const Template> stage = Assets::Builtin<Template>("Quovella/Prefab/ArrivalStage"))
        m_stage = &Instantiate(*stage);
    if (const Shared<RoleInfoData>& role = ClientPlayer::Singleton().m_RoleInfo; role && m_stage) {
        m_dancer = New<NewPlayer::Player>(role->m_nModelIndex, std::vector{std::string(AnimationDefine::idle)});
        m_dancer->BeginLoad({m_current, this, &Director_QVMainCity::PlaceDancer}, {}, {}, false, nullptr);
    }
    m_panel = ShowBuiltinWindow("Prefabs/Windows/ui_arrival");
    OnLoadedEvent();
}

void Director_QVMainCity::PlaceDancer()
{
    m_dancer->gameObject->SetParent(m_stage.Get(), Keep::Local);
    m_dancer->gameObject->SetLocalAngles({0, 180, 0}); // towards the camera
}

void Director_QVMainCity::Exit()
{
    Director_Room::Exit();
    m_dancer.reset();
    Destroy(m_stage.Get());
    Destroy(m_panel.Get());
}

} // namespace Quovella
