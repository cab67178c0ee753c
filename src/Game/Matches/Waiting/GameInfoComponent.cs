using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Story;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Profiles;

namespace VL2.Matches;

/// <summary>What will be played, and what happens until then.</summary>
internal sealed class GameInfoComponent : WindowComponent
{
    /// <summary>Of those who bring more, people read only the names.</summary>
    private const int MostTold = 4;

    private readonly TextComponent step = new() { role = TextRole.Title, maxLines = 1, bestFit = true };
    private readonly TextComponent gameInfo = new() { role = TextRole.Button, maxLines = 1, bestFit = true };

    private readonly ListComponent special = new()
    {
        template = () => new RuleLineComponent { role = TextRole.Button }, layout = new LineLayout(true, 0),
    };

    /// <summary>What neighbours bring.</summary>
    private readonly TextComponent names = new() { role = TextRole.Button, maxLines = 2, bestFit = true };

    public GameInfoComponent()
    {
        layout = new LineLayout(true, 0);
        Add(step);
        Add(gameInfo);
        Add(names);
        Add(special.Align(Align.Start));
    }

    /// <param name="match">None as long as nobody knows it.</param>
    /// <param name="complexity">That of the computer players; <c>Any</c> where nobody has chosen it.</param>
    public void SetInfo(Matching.Result? match, MapHeader? map, LocalizationKey step, AIComplexity complexity)
    {
        this.step.SetText(step);
        CustomRulesInfo[] brought = match == null ? [] : [.. Neighbours.FindRules(match)];
        var areNamed = brought.Length > MostTold;
        RuleLine[] rules = [.. RuleLine.Of(match?.specialParameters?.specialRules), .. areNamed ? [] : RuleLine.Of(brought)];
        (special.active, names.active) = (rules.Length > 0, brought.Length > 0);
        names.SetValue(string.Join(" · ", brought.Select(rule => Localization.Get(rule.GetTitle()))));
        special.Fill<RuleLineComponent>(rules.Length, (line, index) => line.SetInfo(rules[index]));
        if (match == null || map == null)
        {
            gameInfo.SetText("Waiting|AnyMap");
            return;
        }
        List<LocalizationKey> shown = [WinModeInfo.Find(match.winMode, map).title];
        if (match.connectedPlayers.Length > 2) shown.Add(match.mode == Mode.COOP ? "Map|InTeams" : "Map|ForThemselves");
        if (Array.Exists(match.connectedPlayers, IsEvenedOut)) shown.Add("Waiting|Even");
        gameInfo.SetValue(string.Join(" · ", shown.Select(part => Localization.Get(part)).Prepend(Describe(map, complexity))));
    }

    private static string Describe(MapHeader map, AIComplexity complexity)
    {
        var title = Localization.Get(map.GetTitle());
        if (complexity == AIComplexity.Any) return title;
        var difficulty = Localization.Get($"Complexity|{complexity}");
        return map.titleWithDifficulty.IsNone() ? $"{title} · {difficulty}" : Localization.Get(map.titleWithDifficulty, difficulty);
    }

    /// <summary>Among people a hero's level counts only a little.</summary>
    private static bool IsEvenedOut(Matching.PlayerConnectionInfo player)
        => PeopleHere.IsHere(player.user.id) && player.user.hero.level < SocialUtils.player.GetHeroItem(player.user.hero.clientId)?.level;
}
