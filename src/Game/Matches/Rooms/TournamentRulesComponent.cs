using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database.Managers;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.Profiles;

namespace VL2.Matches;

/// <summary>The checkbox with which the host turns on the tournament rules, and their description for everybody.</summary>
internal sealed class TournamentRulesComponent : WindowComponent
{
    private const float Indent = 50;

    private readonly Room room;
    private readonly CheckboxComponent choice = new();
    private readonly TextComponent text = new() { role = TextRole.Small };

    public TournamentRulesComponent(Room room)
    {
        this.room = room;
        layout = LineLayout.Column(0);
        Add(choice);
        Add(text.Margin((Indent, 0, 0, 0)));
        choice.SetText("Tournament|Title");
        choice.SetCallback(room.UseTournamentConfig);
        this.WhileShown(() => room.onUpdate += Refresh, () => room.onUpdate -= Refresh);
        Refresh();
    }

    /// <summary>Shows the rules. The host can't turn them on if they forbid the current map.</summary>
    private void Refresh()
    {
        var match = room.matchingResult;
        var rules = match.customTournamentConfig ?? new();
        choice.SetWithoutNotify(match.useCustomTournamentConfig);
        choice.SetEnabledState(room.IsHost() && !rules.bannedMapIds.Contains(match.mapId));
        text.SetText(() => Describe(rules));
    }

    private static string Describe(Matching.CustomTournamentConfig rules)
    {
        var time = TimeText.Write(rules.maxGameDurationInSeconds);
        var banned = string.Join(", ",
            rules.bannedMapIds.Select(DatabaseManager.instance.matches.FindMap).Select(map => Localization.Get(map?.GetTitle() ?? default)));
        return Localization.Get("Tournament|Text",
                time, rules.forcedHeroSkillLevel, rules.winConditionBuildingCountCoefficient, rules.forcedPassiveSkillTier)
            + (rules.areArtifactsDisabled ? $" {Localization.Get("Tournament|NoArtifacts")}" : "")
            + (rules.bannedHeroIds.Length == 0 ? "" : $" {Localization.Get("Tournament|Heroes", DescribeHeroes(rules.bannedHeroIds))}")
            + (banned == "" ? "" : $" {Localization.Get("Tournament|Banned", banned)}");
    }

    private static string DescribeHeroes(int[] banned) => string.Join(", ",
        HeroesManager.GetItems().Where(hero => !banned.Contains(hero.clientId)).Select(hero => Localization.Get(hero.GetTitle())));
}
