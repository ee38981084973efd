"""The texts of the rooms' refusals. Their keys are the names of the protocol's result values, and most endings recur."""
import pathlib
import re

import made

INPUTS = ["client/protocol/room/RoomRecords.h", "client/protocol/room/RoomLobbyMessages.h", "client/protocol/room/RoomSettingsMessages.h",
          "client/protocol/room/RoomActionMessages.h"]

ENDINGS = {
    "NotInLobby": ("You're not in a lobby.", "你不在大厅中。"),
    "InRoom": ("You're already in a room.", "你已经在房间中了。"),
    "NotInRoom": ("You're not in a room.", "你不在房间中。"),
    "EmptyRoomName EmptyName": ("Please give the room a name.", "请输入房间名称。"),
    "NameTooLong": ("The room's name is too long.", "房间名称过长。"),
    "PasswordTooLong": ("The password is too long.", "密码过长。"),
    "WrongScene": ("That stage can't be chosen.", "无法选择该场景。"),
    "WrongBossID": ("That star boss can't be chosen.", "无法选择该星座首领。"),
    "LockedBossID": ("That star boss is still locked.", "该星座首领尚未解锁。"),
    "NoSupport NotSupport": ("That's not possible in this room.", "该房间不支持此操作。"),
    "IsSingle": ("You need a partner for that.", "你还没有情侣。"),
    "IsMarried": ("You're already married.", "你已经结婚了。"),
    "NotEquipedRing": ("Put on your ring first.", "请先佩戴戒指。"),
    "CoupleNotOnline": ("Your partner isn't online.", "你的情侣不在线。"),
    "LowCoupleLevel": ("Your couple level is too low.", "情侣等级不足。"),
    "NoRoom": ("That room no longer exists.", "该房间已不存在。"),
    "RequirePassword": ("That room needs a password.", "该房间需要密码。"),
    "IncorrectPassword": ("The password is wrong.", "密码错误。"),
    "Full": ("That room is full.", "房间已满。"),
    "InDancing": ("A dance or a wedding is under way.", "正在跳舞或举行婚礼。"),
    "NoEmptyRoom": ("No room has a free seat. Why not open your own?", "没有空余的房间，创建一个吧。"),
    "NoPrivilege": ("You can't do that here.", "你没有权限进行此操作。"),
    "IsSelf": ("You can't choose yourself.", "不能选择自己。"),
    "NoPlayer TargetNotExist InviterNotExist": ("That player is no longer here.", "该玩家已不在房间中。"),
    "VIPProtection": ("That player's VIP level protects them.", "该玩家受VIP保护。"),
    "TooFrequent": ("Please wait a moment before you try again.", "操作过于频繁，请稍后再试。"),
    "WrongInviteType": ("That kind of invitation isn't possible.", "邀请类型错误。"),
    "TooManyInvitee": ("You've chosen too many players.", "邀请人数过多。"),
    "NotInvited": ("You haven't been invited.", "你未被邀请。"),
    "NotDancer": ("Only a dancer can be the host.", "只有舞者才能成为房主。"),
    "HasPlayer": ("That seat is taken.", "该位置已有玩家。"),
    "NotChanged": ("Nothing has changed.", "设置没有变化。"),
    "WrongMusicLevel": ("That difficulty can't be chosen.", "无法选择该难度。"),
    "WrongMusicMode": ("That mode can't be chosen.", "无法选择该模式。"),
    "WrongMusicID": ("That song can't be chosen.", "无法选择该歌曲。"),
    "WrongTeamType": ("Those teams can't be chosen.", "无法选择该组队方式。"),
    "IsHost": ("The host can't do that.", "房主无法进行此操作。"),
    "IsReady": ("You can't do that while you're ready.", "请先取消准备。"),
    "NoPos": ("No seat is free.", "没有空余的位置。"),
    "WrongState": ("That's not possible right now.", "现在无法进行此操作。"),
    "NotEnoughApt": ("You don't have enough action points.", "体力不足。"),
    "WrongAction": ("That action can't be used.", "无法使用该动作。"),
    "NotEnoughItem": ("The card for that action is missing.", "动作卡不足。"),
    "DuplicateInvite": ("You've already asked.", "已经发出邀请了。"),
    "TargetInAction InviterInAction": ("That player is busy with another action.", "对方正在进行其他动作。"),
    "InAction": ("End your current action first.", "请先解除当前动作。"),
    "InSpriteCatching": ("That's not possible while catching a spirit.", "捕捉精灵时无法进行此操作。"),
    "InGodBlessing": ("That's not possible during the blessing.", "赐福时无法进行此操作。"),
    "BabyNotCarry": ("Your baby isn't with you.", "你没有携带宝宝。"),
    "NotInHotSpring": ("Enter the pool first.", "请先进入泳池。"),
    "InHotSpring": ("Leave the pool first.", "请先离开泳池。"),
    "TargetNotInHotSpring InviterNotInHotSpring": ("That player isn't in the pool.", "对方不在泳池中。"),
    "TargetInHotSpring InviterInHotSpring": ("That player is in the pool.", "对方正在泳池中。"),
    "Timeout": ("The invitation has expired.", "邀请已超时。"),
}


def main():
    texts = {ending: words for endings, words in ENDINGS.items() for ending in endings.split()}
    root = pathlib.Path(__file__).resolve().parents[2]
    results = re.findall(r"\b(E\w+Res_(\w+))", "".join((root / header).read_text() for header in INPUTS))
    made.texts("room_refusals", [(key, *texts[ending]) for key, ending in results if ending != "Success"])


if __name__ == "__main__":
    main()
