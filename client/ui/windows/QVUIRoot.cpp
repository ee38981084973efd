/*
 * Creates the root of the UI on demand, keeps it fitted to the screen, converts screen positions
 * to widget positions, and hides and restores the plates over heads. The camera and the UIRoot are
 * looked up when first asked for and then kept. Hiding and showing share m_list, which holds the
 * plates hidden here that are still to come back.
 */
#include "client/ui/windows/QVUIRoot.h"

#include "client/assets/AssetItems.h"
#include "client/config/app/StartupTables.h"
#include "client/ui/helpers/ScreenFit.h"
#include "client/ui/tools/ShowFpsOnGUI.h"
#include "client/ui/widgets/UIFollow3DPosition.h"
#include "engine/assets/Assets.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Template.h"

// It stands here because client/assets knows no windows.
SceneObject& Common::WidgetAssetItem::WidgetRoot() { return Quovella::QVUIRoot::Singleton().Object(); }

namespace Quovella {

COMPONENT(QVUIRoot)

namespace {

constexpr std::string_view kResPath = "Quovella/Prefab/UIRoot";
constexpr std::string_view kName = "UI Root";

struct Instance {
    Ref<QVUIRoot> m_root;
};

} // namespace

/* static */ QVUIRoot& QVUIRoot::Singleton()
{
    Ref<QVUIRoot>& root = Single<Instance>().m_root;
    // Adding the component has to run Awake at once, because that sets the reference returned
    // below.
    if (!root)
        Instantiate(*Assets::Builtin<Template>(kResPath)).Add<QVUIRoot>();
    return *root;
}

void QVUIRoot::Awake()
{
    Single<Instance>().m_root = this;
    Object().KeepOnSceneLoad();
    AutoScale();
    Object().SetName(std::string(kName));
    Object().SetLocalPosition(Vec3(0));
    m_billboard = Object().Child("BillboardPanel");
    ResetFPS();
}

Camera* QVUIRoot::UICamera()
{
    if (!m_uiCamera)
        m_uiCamera = Object().GetBelow<Camera>(Inactive::Include);
    return m_uiCamera.Get();
}

UIRoot& QVUIRoot::WidgetRoot()
{
    if (!m_uiRoot)
        m_uiRoot = Object().Get<UIRoot>();
    return *m_uiRoot;
}

SceneObject* QVUIRoot::Billboard() const { return m_billboard.Get(); }
void QVUIRoot::SetBillboard(SceneObject* billboard) { m_billboard = billboard; }

void QVUIRoot::AutoScale()
{
    // Remembered so that Update fits the root again only when the size has changed.
    m_fittedScreen = Screen::Size();
    UIRootAutoScale::Fit(WidgetRoot());
}

void QVUIRoot::Update()
{
    if (m_fittedScreen != Screen::Size())
        AutoScale();
}

void QVUIRoot::ResetFPS()
{
    ShowFpsOnGUI* display = Object().Get<ShowFpsOnGUI>();
    const bool isWanted = Config_t_qv_game_config::Singleton().IsShowFPS;
    if (isWanted && !display)
        Object().Add<ShowFpsOnGUI>();
    else if (!isWanted)
        Destroy(display);
}

Vec2 QVUIRoot::WidgetSize()
{
    const UIRoot& root = WidgetRoot();
    const Vec2 screen = Screen::Size();
    const float aspect = screen.x / screen.y;
    const Vec2 design(root.m_manualWidth, root.m_manualHeight);
    // One side keeps its design size and the other grows. With a design of 1280 by 720, a screen
    // of 2000 by 1000 gives 1440 by 720, and one of 1024 by 768 gives 1280 by 960.
    return aspect > design.x / design.y ? Vec2(aspect * design.y, design.y) : Vec2(design.x, design.x / aspect);
}

Vec3 QVUIRoot::TransformScreenPosToWidgetPos(const Vec3& screenPos)
{
    const Vec2 screen = Screen::Size();
    return TransformViewPointToWidgetPos({screenPos.x / screen.x, screenPos.y / screen.y, 0});
}

Vec3 QVUIRoot::TransformViewPointToWidgetPos(const Vec3& viewPos)
{
    const Vec2 size = WidgetSize();
    // The origin is the middle of the screen: at a size of 1440 by 720, the view point (1, 0.5)
    // becomes (720, 0).
    return {(viewPos.x - 0.5f) * size.x, (viewPos.y - 0.5f) * size.y, 0};
}

void QVUIRoot::SetIsBillboardShow(bool show, const Camera* seenBy)
{
    if (show) {
        // The list is emptied as it is taken, and plates destroyed meanwhile are skipped.
        for (const Ref<SceneObject>& plate : std::exchange(m_list, {}))
            if (plate)
                plate->SetActive(true);
        return;
    }
    if (!m_billboard || m_billboard->ChildCount() == 0)
        return;
    for (SceneObject* plate : m_billboard->ChildAt(0).Children()) {
        const UIFollow3DPosition* follow = plate->Get<UIFollow3DPosition>();
        // A plate that is already inactive is not listed, so showing the plates again does not
        // bring it up. With a camera given, a plate without a UIFollow3DPosition is hidden too.
        if (!plate->ActiveSelf() || (seenBy && follow && follow->targetCa.Get() != seenBy))
            continue;
        plate->SetActive(false);
        m_list.emplace_back(plate);
    }
}

void QVUIRoot::HideBillboards(Lifetime& life)
{
    SetIsBillboardShow(false);
    // The lifetime may outlast the root, so the reference is checked when it ends.
    life.AtEnd([root = Ref(this)] {
        if (root)
            root->SetIsBillboardShow(true);
    });
}

void QVUIRoot::KeepHidden(const SceneObject& plate)
{
    std::erase_if(m_list, [&](const Ref<SceneObject>& hidden) { return hidden.Get() == &plate; });
}

} // namespace Quovella
