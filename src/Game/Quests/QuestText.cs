using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Profiles;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Quests;

/// <summary>The texts and pictures of quests.</summary>
internal static class QuestText
{
    /// <param name="progress">The progress to show. It can differ from the quest's progress, for example while the number counts up.</param>
    public static void SetQuest(this TextComponent text, QuestTO quest, int progress)
        => text.SetText(() => Write(QuestsManager.GetInfo(quest.clientId)?.description ?? default, quest, progress));

    /// <summary>The name and explanation of a quest, for example for the <see cref="WindowObject.purpose"/> of its picture.</summary>
    public static (LocalizationKey name, LocalizationKey way) Describe(QuestTO quest)
        => QuestsManager.GetInfo(quest.clientId) is { } info ? (info.title, Write(info.way, quest, quest.progress)) : default;

    /// <summary>Uses non-breaking spaces, so that both numbers stay in one line.</summary>
    public static string WriteProgress(int done, int needed) => $"{Localization.Write(done)}\u00a0/\u00a0{Localization.Write(needed)}";

    /// <summary>The picture of the quest's hero or skill; otherwise an icon for its task.</summary>
    public static PictureId FindPicture(QuestTO quest)
        => HeroesManager.GetInfo(quest.heroId)?.GetLook().GetIconResource(IconSize.Normal)
            ?? SkillsManager.GetSkill(quest.skillId)?.skill?.skillDescription?.GetIconResource(IconSize.Normal)
            ?? QuestsManager.GetInfo(quest.clientId)?.iconResource ?? default;

    private static string Write(LocalizationKey text, QuestTO quest, int progress)
        => Localization.Get(text, [WriteProgress(progress, quest.maxProgress), .. GetNames(quest)]);

    /// <summary>The names of the hero, the skill and the skill slot, if the quest specifies them.</summary>
    private static IEnumerable<string> GetNames(QuestTO quest)
    {
        if (HeroesManager.GetInfo(quest.heroId) is { } hero) yield return Localization.Get(hero.title);
        if (SkillsManager.GetSkill(quest.skillId)?.skill?.skillDescription is { } skill) yield return Localization.Get(skill.title);
        if (quest.skillType != 0)
            yield return Localization.Get(DatabaseManager.GetSource(root => root.GetSkillSlotInfo((SkillSlotType)quest.skillType)).keyCaption);
    }
}
