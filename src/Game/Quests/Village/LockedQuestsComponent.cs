using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Features;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Quests;

/// <summary>Shows new players how many matches they still need to unlock the first quests, and a button to fight.</summary>
internal sealed class LockedQuestsComponent : PanelComponent
{
    private const float BarWidth = 300, TextWidth = 680, CowSize = 200;

    /// <summary>A cow, because the text mentions the villagers' cows. Hidden in low windows.</summary>
    private readonly ImageComponent cow = new() { picture = "nature/cow" };

    private readonly TextComponent header = new() { role = TextRole.Heading, textAlign = Stage.Drawing.TextAlign.Center };
    private readonly TextComponent text = new() { role = TextRole.Body, textAlign = Stage.Drawing.TextAlign.Center };
    private readonly ProgressComponent fought = new();
    private readonly ButtonComponent fight = new();

    public LockedQuestsComponent() : base(PanelKind.Wood)
    {
        (layout, padding) = (LineLayout.Column(Theme.gap), Theme.gap);
        Add(header);
        Add(cow.Size(CowSize, CowSize).Align(Align.Center)).active = !QuestTasksComponent.isWindowLow;
        var way = Add(new Group { layout = LineLayout.Row(Theme.gap, Align.Center) });
        way.Add(fought.MinWidth(BarWidth).Align(Align.Center));
        way.Add(fight.MinWidth(Theme.buttonWidth).Align(Align.Center)).SetText("Quests|Fight");
        Add(text.MaxWidth(TextWidth).Align(Align.Center));
        fight.SetIcon("icon/sword");
        fight.SetCallback(() => HomeScreen.current?.Fight());
    }

    public void UpdateInfo()
    {
        var feature = FeaturesManager.GetInfo(FeatureId.Quests)!;
        var left = QuestsManager.matchesToOpen;
        header.SetText(feature.title);
        text.SetText(feature.lockedPopupInfo!.text, left);
        var needed = int.Max(left, MetaQuestsManager.GetData().data.gamesToUnlockDailyQuest);
        fought.SetValue((needed - left) / (float)needed);
        fought.label.SetValue($"{needed - left} / {needed}");
    }
}
