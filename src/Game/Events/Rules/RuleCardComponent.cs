using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Events.Rules;

/// <summary>Tells what is different by some rules, and what the first victory with them brings.</summary>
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
        var words = Add(new Group { layout = LineLayout.Column(0) }.Grow().Align(Align.Stretch, Align.Center));
        words.Add(title);
        words.Add(text);
        Add(reward.Align(Align.Center));
    }

    /// <param name="place">The place of the rules in their group.</param>
    public void SetInfo(ChallengeGroupItem group, int place)
    {
        var challenge = group.challenges![place];
        var info = CustomRulesManager.GetInfo(challenge.clientId);
        picture.picture = info?.GetIconResource(IconSize.Normal) ?? default;
        ShowTitle(info?.title ?? default, challenge);
        text.SetText(() => info?.Describe() ?? "");
        var state = CustomRulesManager.GetStatus(challenge) switch
        {
            CustomRulesStatus.Complete => RewardState.Taken,
            CustomRulesStatus.TakeAwait => RewardState.Ready,
            _ => group.currentStep?.challengeIndex == place ? RewardState.Next : RewardState.Far,
        };
        picture.alpha = state == RewardState.Far ? FarAlpha : 1;
        if (challenge.steps is [{ drop: { } drop }, ..]) reward.SetInfo(drop, state, () => Take(group, place));
    }

    /// <summary>Shows the name of the rules, with the heroes who can win by them and with the map, where these aren't open.</summary>
    private void ShowTitle(LocalizationKey name, ChallengeGroupItem.ChallengeItem challenge)
    {
        var heroes = (challenge.allowedHeroes ?? []).Select(hero => HeroesManager.GetInfo(hero)?.GetTitle());
        var maps = (challenge.allowedMaps ?? []).Select(map => DatabaseManager.instance.matches.FindMap(map)?.GetTitle());
        LocalizationKey[] limits = [.. heroes.Concat(maps).OfType<LocalizationKey>()];
        if (limits.Length == 0) title.SetText(name);
        else title.SetText(() => Localization.Get("Event|RuleLimited", name, string.Join(", ", limits.Select(limit => Localization.Get(limit)))));
    }

    private void Take(ChallengeGroupItem group, int place) => new Claim<CustomRulesTakeRewardResponseTO>(reward)
    {
        request = answer => NetworkManager.TakeCustomRulesStep(group.id, place, 0, answer),
        drops = data => data.drops,
    }.Start();
}
