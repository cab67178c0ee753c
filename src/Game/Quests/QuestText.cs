using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Profiles;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Quests;

/// <summary>Writes what a quest asks for.</summary>
internal static class QuestText
{
    /// <param name="progress">How much is done already.</param>
    public static void SetQuest(this TextComponent text, QuestTO quest, int progress)
        => text.SetText(() => Write(QuestsManager.GetInfo(quest.clientId)?.description ?? default, quest, progress));

    /// <summary>Names the quest and says how it gets done, as the <see cref="WindowObject.purpose"/> of its picture.</summary>
    public static (LocalizationKey name, LocalizationKey way) Tell(QuestTO quest)
        => QuestsManager.GetInfo(quest.clientId) is { } info ? (info.title, Write(info.way, quest, quest.progress)) : default;

    /// <summary>Both numbers stay on one line.</summary>
    public static string WriteProgress(int done, int needed) => $"{Localization.Write(done)}\u00a0/\u00a0{Localization.Write(needed)}";

    /// <summary>The hero or the skill that a quest is about, or else a sign for what it asks for.</summary>
    public static PictureId FindPicture(QuestTO quest)
        => HeroesManager.GetInfo(quest.heroId)?.GetLook().GetIconResource(IconSize.Normal)
            ?? SkillsManager.GetSkill(quest.skillId)?.skill?.skillDescription?.GetIconResource(IconSize.Normal)
            ?? QuestsManager.GetInfo(quest.clientId)?.iconResource ?? default;

    private static string Write(LocalizationKey text, QuestTO quest, int progress)
        => Localization.Get(text, [WriteProgress(progress, quest.maxProgress), .. GetNames(quest)]);

    /// <summary>The names of the hero, the skill and the slot, as far as the quest is about one.</summary>
    private static IEnumerable<string> GetNames(QuestTO quest)
    {
        if (HeroesManager.GetInfo(quest.heroId) is { } hero) yield return Localization.Get(hero.title);
        if (SkillsManager.GetSkill(quest.skillId)?.skill?.skillDescription is { } skill) yield return Localization.Get(skill.title);
        if (quest.skillType != 0)
            yield return Localization.Get(DatabaseManager.GetSource(root => root.GetSkillSlotInfo((SkillSlotType)quest.skillType)).keyCaption);
    }
}
