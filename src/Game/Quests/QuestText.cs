using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Profiles;
using VL2.Rewards;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Quests;

/// <summary>Writes what a quest asks for.</summary>
internal static class QuestText
{
    /// <param name="progress">How much is done already.</param>
    public static void SetQuest(this TextComponent text, QuestTO quest, int progress)
        => text.SetText(() => Localization.Get(QuestsManager.GetInfo(quest.clientId)?.description ?? default,
            [WriteProgress(progress, quest.maxProgress), .. GetNames(quest)]));

    /// <summary>Both numbers stay on one line.</summary>
    public static string WriteProgress(int done, int needed) => $"{Localization.Write(done)}\u00a0/\u00a0{Localization.Write(needed)}";

    /// <summary>The hero or the skill that a quest is about, or else a sign for what it asks for.</summary>
    public static PictureId FindPicture(QuestTO quest)
        => HeroesManager.GetInfo(quest.heroId)?.GetLook().GetIconResource(IconSize.Normal)
            ?? SkillsManager.GetSkill(quest.skillId)?.skill?.skillDescription?.GetIconResource(IconSize.Normal)
            ?? QuestsManager.GetInfo(quest.clientId)?.iconResource ?? default;

    /// <summary>The names of the hero, the skill and the slot, as far as the quest is about one.</summary>
    private static IEnumerable<string> GetNames(QuestTO quest)
    {
        if (HeroesManager.GetInfo(quest.heroId) is { } hero) yield return Localization.Get(hero.title);
        if (SkillsManager.GetSkill(quest.skillId)?.skill?.skillDescription is { } skill) yield return Localization.Get(skill.title);
        if (quest.skillType != 0)
            yield return Localization.Get(DatabaseManager.GetSource(root => root.GetSkillSlotInfo((SkillSlotType)quest.skillType)).keyCaption);
    }
}

/// <summary>Says what a task or a deed asks for, and what that brings.</summary>
internal sealed class TaskTipComponent : WindowComponent
{
    private const float RewardSize = 56;

    public TaskTipComponent(QuestTask task)
    {
        layout = LineLayout.Column(Theme.smallGap);
        Add(new TextComponent { role = TextRole.Strong }).SetText(QuestsManager.GetInfo(task.quest.clientId)?.title ?? default);
        Add(new TextComponent()).SetQuest(task.quest, task.quest.progress);
        if (task.quest.rewarded) return;
        var all = Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        foreach (var reward in task.rewards) all.Add(new RewardItemComponent(RewardSize) { skipsNavigation = true }).SetInfo(reward);
    }
}
