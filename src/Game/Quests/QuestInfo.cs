using VL2.Database;

namespace VL2.Quests;

/// <summary>
/// What a quest asks for. Its description has a place for how much of it, and for the hero, the skill and the slot that a quest can name.
/// Achievements and the tasks of the day and the week ask for the same.
/// </summary>
public sealed class QuestInfo : DatabaseServerItemInfo<QuestInfo>;
