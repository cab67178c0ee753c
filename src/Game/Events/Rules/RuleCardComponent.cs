/*
 * Fills one card with a set of rules from an event's group: its picture, name, limits and the
 * reward for one step. SetInfo finds the set by its place in the group, takes status and step from
 * CustomRulesManager, and passes the name to ShowTitle, which adds the limits that Describe puts
 * into words. The reward's callback runs Take, which claims exactly the step that the card showed.
 */
using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Modules.Mods;
using VL2.Gameplay.Summary;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Events.Rules;

/// <summary>Describes a set of rules, with the reward for its current step.</summary>
internal sealed class RuleCardComponent : PanelComponent
{
    private const float PictureSize = 56, RewardSize = 64, FarAlpha = 0.7f;

    private readonly ImageComponent picture = new();
    private readonly TextComponent title = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly TextComponent text = new() { role = TextRole.Small, maxLines = 2, bestFit = true };
    private readonly RewardItemComponent reward = new(RewardSize);

    public RuleCardComponent()
    {
        (layout, padding) = (LineLayout.Row(Theme.smallGap), (Theme.smallGap, 8, Theme.smallGap, 12));
        Add(picture.Size(PictureSize, PictureSize).Align(Align.Center));
        var texts = Add(new Group { layout = LineLayout.Column(0) }.Grow().Align(Align.Stretch, Align.Center));
        texts.Add(title);
        texts.Add(text);
        Add(reward.Align(Align.Center));
    }

    /// <param name="place">The index of the rules in their group.</param>
    public void SetInfo(ChallengeGroupItem group, int place)
    {
        // The place must be a valid index into challenges, which must not be null; Take sends the
        // same index to the server.
        var challenge = group.challenges![place];
        var info = CustomRulesManager.GetInfo(challenge.clientId);
        picture.picture = info?.GetIconResource(IconSize.Normal) ?? default;
        ShowTitle(info?.title ?? default, challenge);
        text.SetText(() => info?.Describe() ?? "");
        // GetStatus reads the first step that isn't Complete, so Taken appears only when no step
        // is left to take. Otherwise a card is Next only if the group's current step lies in it,
        // and Far cards are dimmed below.
        var state = CustomRulesManager.GetStatus(challenge) switch
        {
            CustomRulesStatus.Complete => RewardState.Taken,
            CustomRulesStatus.TakeAwait => RewardState.Ready,
            _ => group.currentStep?.challengeIndex == place ? RewardState.Next : RewardState.Far,
        };
        picture.alpha = state == RewardState.Far ? FarAlpha : 1;
        var step = CustomRulesManager.FindStep(challenge);
        // The lambda keeps this step index: with the statuses Complete, TakeAwait and NotStarted,
        // step is 1, so the second reward is shown and claimed.
        if (challenge.steps?.ElementAtOrDefault(step)?.drop is { } drop) reward.SetInfo(drop, state, () => Take(group, place, step));
    }

    /// <summary>
    /// Shows the name of the rules. If they limit the heroes, maps or win modes, or need several victories, brackets after the name say so.
    /// </summary>
    private void ShowTitle(LocalizationKey name, ChallengeGroupItem.ChallengeItem challenge)
    {
        var heroes = (challenge.allowedHeroes ?? []).Select(hero => HeroesManager.GetInfo(hero)?.GetTitle());
        var maps = (challenge.allowedMaps ?? []).Select(map => DatabaseManager.instance.matches.FindMap(map)?.GetTitle());
        var ways = challenge.allowedModes == ModType.Any ? [] : WinModeInfo.FindAll(challenge.allowedModes);
        // Heroes and maps that the lookups don't find give null, and OfType drops them, so they
        // neither appear in the brackets nor count as limits.
        LocalizationKey[] limits = [.. heroes.Concat(maps).OfType<LocalizationKey>(), .. ways.Select(winMode => winMode.title)];
        var steps = challenge.steps ?? [];
        if (limits.Length == 0 && steps.Length < 2) title.SetText(name);
        else title.SetText(() => Localization.Get("Event|RuleLimited", name, string.Join(", ", Describe(limits, steps))));
    }

    private static IEnumerable<string> Describe(LocalizationKey[] limits, ChallengeGroupItem.ChallengeItem.Step[] steps)
    {
        foreach (var limit in limits) yield return Localization.Get(limit);
        // A step counts as won whether or not its reward is taken: Complete, TakeAwait and
        // NotStarted give 2 of 3.
        var won = steps.Count(step => step.status != (byte)CustomRulesStatus.NotStarted);
        if (steps.Length > 1) yield return Localization.Get("Event|RuleVictories", won, steps.Length);
    }

    private void Take(ChallengeGroupItem group, int place, int step) => new Claim<CustomRulesTakeRewardResponseTO>(reward)
    {
        request = callback => NetworkManager.TakeCustomRulesStep(group.id, place, step, callback),
        drops = data => data.drops,
    }.Start();
}
