/*
 * Connects the yacht's props with the room's seats, activities and messages. The room asks by seat
 * index: the wheel is recognised by its range, the other furniture by the type in its row. The
 * player's own wishes for the wheel or the helicopter arrive as messages, are checked here and
 * passed on, while guests are put on the props in Use and in the helicopter's callbacks. A flight
 * is kept as an activity whose end also clears the recorded pilot.
 */
#include "client/config/room/SceneTables.h"
#include "client/room/parts/RoomSeats.h"
#include "client/room/scene/RoomBase.h"
#include "client/social/party/ClientParty.h"
#include "client/social/party/room/PartyProps.h"
#include "client/social/party/room/PartyRoom.h"
#include "client/ui/requests/Refusals.h"
#include "engine/scene/Template.h"

namespace Room {

namespace {

/// What a row of the scene's furniture stands for on the yacht.
enum class Furniture : u8 { Once = 1, Seesaw = 2, House = 3, OnceWithProp = 4 };

} // namespace

/// The rides on the yacht: the big wheel, the seesaws, the wooden houses, the helicopter, and the slides with a prop.
class PartyRides : public RoomPart, public SpecialFurniture {
public:
    explicit PartyRides(RoomBase& room) : RoomPart(room), m_seesawCtrl(New<SeesawCtrl>()) {}
    static bool Serves(const RoomBase& room) { return room.EModel == eRoomModel::PartyRoom; }

    void OnStage(SceneObject& stage) override
    {
        m_skyWheelCtrl.Init(stage);
        m_seesawCtrl->Init(stage);
        m_muwuCtrl.Init(stage);
        m_copterCtrl.Init(stage);
    }

    void Listen() override
    {
        Messenger::AddListener(PartyRoom::PartyRoomSitDownSkyWheel, {this, &PartyRides::OnSelfSitDownSkyWheel});
        Messenger::AddListener(PartyRoom::PartyRoomSitDownCopter, {this, &PartyRides::OnSelfSitDownCoupter});
        Messenger::AddListener(ClientParty::str_PartyRoomCopterFlying, m_life([this](u32 roleId) {
            // The announced flyer may not be in this room, in which case nothing happens.
            if (RoomPlayer* player = m_room.GetRoomPlayer(roleId)) {
                BeginFlight(*player);
                m_copterCtrl.Fly(*player);
            }
        }));
    }

    void OnPlaced(RoomPlayer& guest) override
    {
        // Picks up a flight that was under way when this guest appeared. A guest who already sits
        // somewhere is left there.
        if (guest.roleId != ClientParty::Singleton().RoomCopterFlyerRoleID || guest.IsSitDownIng())
            return;
        BeginFlight(guest);
        m_copterCtrl.KeepFly(guest);
    }

    void Update() override { m_skyWheelCtrl.CheckSkyWheelAngle(); }

    std::optional<Activity> ActivityOn(u8 index) const override
    {
        if (SkyWheelCtrl::IsSkyWheelPos(index))
            return Activity::Prop;
        // Furniture that is used once, and an index without a row, give no lasting activity.
        return KindOf(index) == Furniture::Seesaw || KindOf(index) == Furniture::House ? std::optional(Activity::Seat)
                                                                                       : std::nullopt;
    }

    void Use(RoomPlayer& guest, u8 index, bool isSeated) override
    {
        if (SkyWheelCtrl::IsSkyWheelPos(index))
            isSeated ? m_skyWheelCtrl.SitDownWheel(guest, index) : m_skyWheelCtrl.StandUpWheel(index);
        else if (KindOf(index) == Furniture::House)
            isSeated ? m_muwuCtrl.SitDown(guest, index) : m_muwuCtrl.StandUp(index);
        else
            isSeated ? m_seesawCtrl->SitDown(guest, index) : m_seesawCtrl->StandUp(index);
    }

    // Only the houses send a guest to the neighbouring place.
    u8 FreeSeat(u8 index) const override { return MuwuCtrl::IsMuwuPos(index) ? m_muwuCtrl.GetSitDownIndex(index) : index; }

    bool PlayOnce(RoomPlayer& guest, u8 index) override
    {
        const Interaction row = Seats().InteractionOf(index);
        // A missing row makes KindOf empty, which differs from OnceWithProp, so the row is not
        // read when it is null.
        if (KindOf(index) != Furniture::OnceWithProp || row->f_IdleAction.empty())
            return false;
        // Here f_IdleAction names the prop on the stage. If the stage lacks it, the gesture is
        // left out but the furniture still counts as handled.
        if (const SceneObject* prop = m_room.StageObject()->Child(Format("AniFurniture/{0}", row->f_IdleAction)))
            guest.PlayRoomInterection2(Seats().GetChairTransformByIndex(index), row, Template::Of(*prop));
        return true;
    }

private:
    RoomSeats& Seats() const { return m_room.Doings().Part<RoomSeats>(); }

    std::optional<Furniture> KindOf(u8 index) const
    {
        const Interaction row = Seats().InteractionOf(index);
        return row ? std::optional(Furniture{row->f_Type}) : std::nullopt;
    }

    /// A gesture ends the flight early. Whoever leaves the helicopter does not fly on when he comes back to the yacht.
    void BeginFlight(RoomPlayer& flyer)
    {
        // The callback holds the role id and not the guest, who may be gone by then. It clears the
        // pilot only if he is still the same: if role 7 lands after role 9 was entered, 9 stays.
        const Callback<> leave = m_life([roleId = flyer.roleId] {
            if (u32& pilot = ClientParty::Singleton().RoomCopterFlyerRoleID; pilot == roleId)
                pilot = 0;
        });
        m_room.Doings().Begin(Activity::Prop, flyer).GetLife().AtEnd([leave] { leave(); });
    }

    void OnSelfSitDownSkyWheel()
    {
        const u8 index = m_skyWheelCtrl.GetCanSitDownIndex();
        // Index 0 means a full wheel and gives a message. The guest isn't seated here; Use does
        // that.
        if (m_room.LocalPlayer() && !Modules::UI::Refused({{index == 0, "摩天轮座位已满~"}}) && Seats().CheckSelfCanUseChair())
            Seats().Take(index);
    }

    void OnSelfSitDownCoupter()
    {
        // Only asks for the flight. It starts in the listener for str_PartyRoomCopterFlying, which
        // serves other guests in the same way.
        if (m_room.LocalPlayer() && ClientParty::Singleton().CurrentParty && m_copterCtrl.CanFly() &&
            Seats().CheckSelfCanUseChair())
            ClientParty::Singleton().SendMsgFlyCopter();
    }

    SkyWheelCtrl m_skyWheelCtrl;
    const Own<SeesawCtrl> m_seesawCtrl;
    MuwuCtrl m_muwuCtrl;
    CopterCtrl m_copterCtrl;
};
ROOM_PART(PartyRides)

} // namespace Room
