/*
 * Keeps the scenery around the camera while the riders travel towards negative z. Init supplies
 * the camera and the sky, and Start finds the named parts under the root and lays out the road.
 * Each Update then compares the camera with the pieces, moves road copies ahead and hides the
 * start gate once it is passed. Two events switch the show time look, which hides the distant
 * things and gives every road copy another surface.
 */
#include "client/dance/riding/track/RidingTrackStage.h"

#include "client/dance/riding/RidingEvents.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Skybox.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Template.h"

namespace Quovella {

void RidingTrackStage::Init(SceneObject& cameraTransform)
{
    m_transCamera = &cameraTransform;
    if (SceneObject* sky = Object().Child("Skybox"))
        Skybox::Show(cameraTransform.Need<Camera>(), *sky);
    else
        Log::Error("Not found Skybox");
}

void RidingTrackStage::Start()
{
    m_transRoot = Object().Child(Name_Root);
    // InitBuilding looks below m_transRoot, so the root is fetched first. It also logs the error
    // if there is no root.
    InitBuilding(Name_Road, RoadStartPos, IntervalRoad);
    if (!m_transRoot)
        return;
    m_transStartPoint = m_transRoot->Child(Name_StartPoint);
    if (m_transStartPoint)
        m_transStartPoint->SetLocalPosition(StartBuildingPos);
    m_transFar = m_transRoot->Child(Name_Far);
    m_transShowTime = m_transRoot->Child(Name_ShowTime);
    Messenger::AddListener(QVGameEvent::Event_OnRideDanceShowTimeBegin, {this, &RidingTrackStage::BeginShowTime});
    Messenger::AddListener(QVGameEvent::Event_OnRideDanceShowTimeEnd, {this, &RidingTrackStage::EndShowTime});
}

void RidingTrackStage::InitBuilding(std::string_view name, const Vec3& startPos, float length)
{
    if (SceneObject* source = m_transRoot ? m_transRoot->Child(name) : nullptr)
        m_buildings.emplace_back(*this, *source, startPos, length);
    else
        Log::Error("Cann't find object: {0}", name);
}

Vec3 RidingTrackStage::GetRootChildPos(const SceneObject& child) const
{
    return child.LocalPosition() + m_transRoot->LocalPosition();
}

bool RidingTrackStage::HasCameraPassed(const SceneObject& child) const
{
    // Travel goes towards negative z, so the camera has passed a piece when its own z is the
    // smaller one. Without a camera nothing counts as passed.
    return m_transCamera && m_transCamera->LocalPosition().z < GetRootChildPos(child).z;
}

void RidingTrackStage::Update()
{
    for (Building& building : m_buildings)
        building.Update();
    if (IsPlay && m_transRoot)
        m_transRoot->SetLocalPosition(m_transRoot->LocalPosition() - TrackDirection * StageMoveSpeed * Clock::Delta());
    if (m_transCamera && m_transFar)
        m_transFar->SetLocalPosition(m_transCamera->LocalPosition());
    if (m_transStartPoint && HasCameraPassed(*m_transStartPoint))
        m_transStartPoint->SetActive(false);
}

void RidingTrackStage::BeginShowTime() { SetShowTime(true); }
void RidingTrackStage::EndShowTime() { SetShowTime(false); }

void RidingTrackStage::SetShowTime(bool isOn)
{
    for (Building& building : m_buildings) {
        // The road stays active during show time, because its copies carry the replacement look as
        // a child.
        building.SetIsActived(!isOn || building.Name == Name_Road);
        if (building.Name == Name_Road)
            isOn ? building.BeginShowTime() : building.EndShowTime();
    }
    if (m_transFar)
        m_transFar->SetActive(!isOn);
}

// ---- A piece of scenery

RidingTrackStage::Building::Building(RidingTrackStage& parent, SceneObject& source, const Vec3& startPos, float length)
    : Name(source.Name()),
      m_parent(parent), m_copies{&source, &Instantiate(source, source.Parent()), &Instantiate(source, source.Parent())},
      m_length(length)
{
    // The source itself serves as the first copy. Reset needs m_copies and m_length, so it runs
    // only after both are initialised.
    Reset(startPos);
}

void RidingTrackStage::Building::Reset(Vec3 startPos)
{
    for (const Ref<SceneObject>& copy : m_copies) {
        copy->SetLocalPosition(startPos);
        startPos.z -= m_length;
    }
}

void RidingTrackStage::Building::Update()
{
    // The copies start at z 20, -160 and -340. When the camera gets below -160, the first one goes
    // to the back and the row becomes -160, -340 and -520. The loop catches up if the camera has
    // jumped over several pieces, and it relies on a positive length to end.
    while (m_parent.HasCameraPassed(*m_copies[1])) {
        std::ranges::rotate(m_copies, m_copies.begin() + 1);
        Reset(m_copies[0]->LocalPosition());
    }
}

void RidingTrackStage::Building::SetIsActived(bool isActived)
{
    for (const Ref<SceneObject>& copy : m_copies)
        copy->SetActive(isActived);
}

void RidingTrackStage::Building::BeginShowTime()
{
    // Without the template the plain road stays visible, as nothing has been hidden yet.
    if (!m_parent.m_transShowTime)
        return;
    for (const Ref<SceneObject>& road : m_copies) {
        if (SceneObject* plain = road->Child(Name_Root))
            plain->SetActive(false);
        SceneObject* look = road->Child(Name_ShowTime);
        // A look that is already there is used again, so a repeated begin event does not stack a
        // second one.
        if (!look)
            look = &Instantiate(*m_parent.m_transShowTime, road.Get());
        // The next begin and EndShowTime find the look by this name.
        look->SetName(std::string(Name_ShowTime));
        look->SetLocalPosition(Vec3(0));
        look->SetActive(true);
    }
}

void RidingTrackStage::Building::EndShowTime()
{
    for (const Ref<SceneObject>& road : m_copies) {
        if (SceneObject* plain = road->Child(Name_Root))
            plain->SetActive(true);
        engine::Destroy(road->Child(Name_ShowTime));
    }
}

} // namespace Quovella
