#pragma once

/// A window in which the player claims quests. While he sees one, he is told there what a script claims for him
/// (ClientTask::SendMsgSubmitQuest).
class ShowsQuests {};
