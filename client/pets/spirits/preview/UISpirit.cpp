/*
 * Loads one spirit for a window and gives it a camera fitted to its size. The model is made from
 * the spirit's row at construction, BeginLoad fetches it, and the camera is created once its
 * object exists. The widget control asks the GUI module for such spirits and hands them back to it
 * by number.
 */
#include "client/pets/spirits/preview/UISpirit.h"

#include "client/config/TableText.h"
#include "client/config/pets/SpiritTables.h"
#include "client/core/app/AppInterface.h"
#include "client/pets/spirits/RoomSpirit.h"
#include "client/ui/windows/GUIModule.h"
#include "engine/base/Rotation.h"

COMPONENT(UISpiritTextureCtrl)

namespace {

Own<Room::RoomSpirit> MakeSpirit(SceneObject& holder, u32 spiritID)
{
    const Row<Item_t_spirit> row = Config_t_spirit::Singleton().GetConfig(spiritID);
    return row ? New<Room::RoomSpirit>(row, holder) : nullptr;
}

} // namespace

UISpirit::UISpirit(SceneObject& holder, u32 spiritID) : ViewedModel(holder), m_model(MakeSpirit(holder, spiritID)) {}
UISpirit::~UISpirit() = default;

SceneObject* UISpirit::Root() const { return m_model ? m_model->SpiritObject() : nullptr; }

void UISpirit::BeginLoad(Callback<> callback)
{
    // An unknown spirit has no model, so the callback runs at once. Otherwise it runs after the
    // camera was made, and callers tell failure by a null Root.
    if (!m_model)
        return callback();
    m_model->BeginLoad(m_life([this, callback] {
        if (Root()) {
            Root()->SetLocalScale(Vec3(1));
            Root()->SetLocalAngles(Vec3(0));
            CreateSpiritCamera();
        }
        callback();
    }));
}

/// The picture is filled by a small spirit and by a large one alike.
void UISpirit::CreateSpiritCamera()
{
    // The field of view makes the collider's height fill 72 percent of the picture. At height 0.4
    // and distance 2 the picture spans 0.4 / 0.72 = 0.56, which takes about 16 degrees.
    constexpr Vec3 kEye{0, 0.3f, 2};
    constexpr float kShareOfPicture = 0.72f;
    const Row<Item_t_spirit> row = m_model->ConfigData();
    const Vec3 way = TableText::ParseVector3(row->f_ShootGameColliderCenter) - kEye;
    ModelView::Lens lens;
    lens.m_position = kEye;
    lens.m_near = 0.1f;
    lens.m_far = 10;
    lens.m_fieldOfView = glm::degrees(2 * std::atan(row->f_ShootGameColliderHeight / kShareOfPicture / 2 / glm::length(way)));
    CreateCamera(lens).Object().SetLocalRotation(LookRotation(way));
}

// ---- On a widget

void UISpiritTextureCtrl::ShowSpirit(u32 spiritID, Callback<> onShown)
{
    AppInterface::GetGUIModule().CreateUISpirit(spiritID, Await<UISpirit>(spiritID, std::move(onShown)));
}

void UISpiritTextureCtrl::GiveBack(u32 number) { AppInterface::GetGUIModule().DestroyUISpirit(number); }
