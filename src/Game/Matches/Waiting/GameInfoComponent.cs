using KX;
using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Summary;
using VL2.Heroes;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Profiles;

namespace VL2.Matches;

/// <summary>Shows the details of the coming match and the current step of its preparation.</summary>
internal sealed class GameInfoComponent : WindowComponent
{
    /// <summary>
    /// The greatest number of special rules from computer players that are described. If there are more, only the names of the rules are shown.
    /// </summary>
    private const int MaxDescribed = 4;

    private const float CupSize = 24;

    private readonly TextComponent step = new() { role = TextRole.Title, maxLines = 1, bestFit = true };
    private readonly TextComponent gameInfo = new() { role = TextRole.Button, maxLines = 1, bestFit = true };

    private readonly Group rating = new() { layout = LineLayout.Row(Theme.smallGap), meaning = "Hero|StakesMeaning" };
    private readonly RatingStakesComponent stakes = new() { role = TextRole.Badge, maxLines = 1, bestFit = true };
    private readonly ListComponent special = CreateList();

    /// <summary>The names of the special rules that computer players add to the match.</summary>
    private readonly TextComponent names = new() { role = TextRole.Button, maxLines = 2, bestFit = true };
    private readonly ListComponent brought = CreateList();
    private bool describesRules;

    public GameInfoComponent()
    {
        layout = LineLayout.Column(0);
        Add(step);
        Add(gameInfo);
        Add(rating.Align(Align.Start)).Add(new ImageComponent { picture = "icon/cup" }.Size(CupSize, CupSize).Align(Align.Center));
        rating.Add(stakes);
        Add(names);
        Add(brought.Align(Align.Start));
        Add(special.Align(Align.Start));
    }

    /// <summary>
    /// On low screens, hides the descriptions of the computer players' rules and the rating at stake. This leaves more space for the players.
    /// </summary>
    public override Vector2 Measure(Vector2 available)
    {
        brought.active = describesRules && !WindowSystem.isScreenLow;
        rating.active = stakes.active && !WindowSystem.isScreenLow;
        return base.Measure(available);
    }

    /// <param name="match">The match; null before it is found.</param>
    /// <param name="kind">The name of the requested match type; empty if there is none to show.</param>
    /// <param name="complexity">The strength of the computer players; <c>Any</c> if it isn't shown.</param>
    /// <param name="ratedHero">The player's hero whose rating the match changes; null if it changes none.</param>
    public void SetInfo(
        Matching.Result? match, MapHeader? map, LocalizationKey kind, LocalizationKey step, AIComplexity complexity, ProfileHero? ratedHero)
    {
        this.step.SetText(step);
        stakes.SetInfo(ratedHero);
        CustomRulesInfo[] rules = match == null ? [] : [.. BotFriends.FindRules(match)];
        names.active = rules.Length > 0;
        describesRules = rules.Length is > 0 and <= MaxDescribed;
        names.SetText(() => string.Join(" · ", rules.Select(rule => Localization.Get(rule.GetTitle()))));
        Fill(brought, [.. RuleLine.Of(rules)]);
        Fill(special, [.. RuleLine.Of(match?.specialParameters?.specialRules)]);
        special.active = special.Count > 0;
        if (match == null || map == null)
        {
            gameInfo.SetText(kind.IsNone() ? "Waiting|AnyMap" : kind);
            return;
        }
        List<LocalizationKey> shown = [WinModeInfo.Find(match.winMode, map).title];
        if (!kind.IsNone()) shown.Insert(0, kind);
        if (match.connectedPlayers.Length > 2) shown.Add(match.mode == Mode.COOP ? "Map|InTeams" : "Map|ForThemselves");
        if (Array.Exists(match.connectedPlayers, IsEvenedOut)) shown.Add("Waiting|Even");
        // some match types have the same name as their map, win mode or teams
        gameInfo.SetText(() => string.Join(" · ", shown.Select(part => Localization.Get(part)).Prepend(Describe(map, complexity)).Distinct()));
    }

    private static ListComponent CreateList()
        => new() { template = () => new RuleLineComponent { role = TextRole.Badge }, layout = LineLayout.Column(0) };

    private static void Fill(ListComponent list, RuleLine[] rules)
        => list.Fill<RuleLineComponent>(rules.Length, (line, index) => line.SetInfo(rules[index]));

    private static string Describe(MapHeader map, AIComplexity complexity)
    {
        var title = Localization.Get(map.GetTitle());
        if (complexity == AIComplexity.Any) return title;
        var difficulty = Localization.Get($"Complexity|{complexity}");
        return map.titleWithDifficulty.IsNone() ? $"{title} · {difficulty}" : Localization.Get(map.titleWithDifficulty, difficulty);
    }

    /// <summary>Whether a local player's hero has a lower level in this match than in the profile.</summary>
    private static bool IsEvenedOut(Matching.PlayerConnectionInfo player)
        => LocalPlayerIds.IsLocal(player.user.id) && player.user.hero.level < SocialUtils.player.GetHeroItem(player.user.hero.clientId)?.level;
}
