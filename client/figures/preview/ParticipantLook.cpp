/*
 * Builds a participant's look from the model and the worn item IDs, then adds the dyes and the
 * face that the room data carries.
 */
#include "client/figures/preview/ParticipantLook.h"

#include "client/role/bag/ClientItemData.h"
#include "client/role/room/RoomPlayerData.h"

NewPlayer::UIPlayerLook LookOf(const RoomPlayerData& participant)
{
    NewPlayer::UIPlayerLook look = NewPlayer::UIPlayerLook::Of(participant.modelIndex, participant.equipIdList);
    // An item without an entry keeps the dye it has. The others get a copy of their own, so
    // changing the look does not alter the participant's data.
    for (const Shared<ClientItemData>& item : look.costumes)
        if (const ItemDiscolor* dye = participant.equipDiscolors.Find(item->ItemID()))
            item->itemDiscolor = MakeShared<ItemDiscolor>(*dye);
    look.dataPinchFace = participant.DataPinchFace;
    return look;
}
