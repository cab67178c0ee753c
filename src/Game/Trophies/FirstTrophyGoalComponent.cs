using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database.Managers;
using VL2.Profiles;

namespace VL2.Trophies;

/// <summary>Shows players without trophies a first goal: one trophy and how to win it. It replaces the showcase in their profile.</summary>
public sealed class FirstTrophyGoalComponent : ButtonComponent
{
    private const float Side = 104;

    private static readonly ThingInfo first = DatabaseManager.GetFilteredFirst<ThingInfo>(trophy => trophy.isFirst)!;

    /// <summary>Whether the player can already win this trophy, which a deed brings.</summary>
    public static bool isKnown => ProfileThings.all.Contains(first) && SocialUtils.player.knowsAchievements;

    public FirstTrophyGoalComponent()
    {
        (layout, padding) = (LineLayout.Row(Theme.gap), (Theme.gap, Theme.gap, Theme.gap, Theme.gap + Theme.smallGap));
        var niche = Add(new PanelComponent(PanelKind.Hollow) { padding = 10 }.Size(Side, Side).Align(Align.Center));
        niche.Add(new TrophyPicture()).SetInfo(first, isWon: false);
        var texts = Add(new Group { layout = LineLayout.Column(Theme.smallGap) }.Grow().Align(Align.Center));
        texts.Add(new TextComponent { role = TextRole.Heading, maxLines = 2, bestFit = true }).SetText("Trophies|First");
        texts.Add(new TextComponent { maxLines = 3, bestFit = true }).SetText(first.wayToWin);
        SetCallback(() => ThingsScreen.Open(SocialUtils.player, first));
    }

    public override string description => $"button \"{Localization.Get("Trophies|First")}\"";
}
