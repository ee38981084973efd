#include "client/pets/spirits/preview/UISpirit.h"

#include "client/config/pets/SpiritTables.h"
#include "client/core/TableText.h"
#include "client/pets/spirits/RoomSpirit.h"
#include "engine/base/Rotation.h"

namespace {

struct SpiritNumbers : CSingleton<SpiritNumbers> {
    u32 counter = 0;
};

} // namespace

UISpirit::UISpirit(SceneObject& holder, u32 spiritID) : number(++SpiritNumbers::Singleton().counter), parent(&holder)
{
    if (const Row<Item_t_spirit> row = Config_t_spirit::Singleton().GetConfig(spiritID))
        model = New<Room::RoomSpirit>(row, holder);
}

UISpirit::~UISpirit() = default;

SceneObject* UISpirit::Root() const { return model ? model->SpiritObject() : nullptr; }

void UISpirit::BeginLoad(Callback<> callback)
{
    if (!model)
        return callback();
    model->BeginLoad({m_life, [this, callback] {
                          if (Root()) {
                              Root()->SetLocalScale(Vec3(1));
                              CreateCamera();
                          }
                          callback();
                      }});
}

/// The picture is filled by a small spirit and by a large one alike.
void UISpirit::CreateCamera()
{
    constexpr Vec3 kEye{0, 0.3f, 2};
    constexpr int kPixels = 720;
    constexpr float kShareOfPicture = 0.72f;
    const Row<Item_t_spirit> row = Config_t_spirit::Singleton().GetConfig(model->SpiritID);
    const Vec3 way = TableText::ParseVector3(row->f_ShootGameColliderCenter) - kEye;
    parent->SetLayerOfTree(static_cast<int>(CameraLayer::UIModel));
    ModelView::Lens lens;
    lens.m_position = kEye;
    lens.m_near = 0.1f;
    lens.m_far = 10;
    lens.m_fieldOfView = glm::degrees(2 * std::atan(row->f_ShootGameColliderHeight / kShareOfPicture / 2 / glm::length(way)));
    m_view.Open(*parent, lens).Object().SetLocalRotation(LookRotation(way));
    m_view.SetSize(kPixels, kPixels);
}

void UISpirit::Destroy()
{
    Leave();
    m_life.End();
    m_view.Close();
    Retire(std::move(model));
    engine::Destroy(parent.Get());
}
