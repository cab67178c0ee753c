using VL2.ServerApi;
using static VL2.ServerApi.CustomRulesResponseTO;
using static VL2.ServerApi.CustomRulesResponseTO.ChallengeGroupItem;

namespace VL2.Profiles;

/// <summary>
/// Events with rules of their own, and how far the player is in them. Each is a group of challenges that are played one after another,
/// step by step.
/// </summary>
public sealed class ProfileCustomRules
{
    private Countdown time = new();

    public ChallengeGroupItem[] groups { get; private set; } = [];

    public void SetInfo(CustomRulesResponseTO data)
    {
        groups = data.groups ?? [];
        time = new(groups.Select(group => (double)group.seconds));
    }

    public ChallengeGroupItem? GetGroup(int id) => Array.Find(groups, group => group.id == id);

    /// <summary>Until the event begins or ends.</summary>
    public long GetSeconds(ChallengeGroupItem group) => time.GetSeconds(group.seconds);

    /// <summary>The challenge that is being played. Null when all are complete.</summary>
    public static ChallengeItem? GetActiveItem(ChallengeGroupItem group)
        => group.currentStep is { } step ? group.challenges?.ElementAtOrDefault(step.challengeIndex) : null;

    /// <summary>From 0 to 1, over all its challenges.</summary>
    public static float GetCompletePercent(ChallengeGroupItem group)
        => (float)GetSteps(group).Select(step => IsComplete(step) ? 1 : 0).DefaultIfEmpty().Average();

    /// <summary>The rewards that can be taken.</summary>
    public static CargoTO[] GetAwaitRewards(ChallengeGroupItem group)
        => [.. GetSteps(group).Where(step => GetStatus(step) == CustomRulesStatus.TakeAwait).Select(step => step.drop).OfType<CargoTO>()];

    public Ticked UpdateTick(float deltaTime) => time.Tick(deltaTime);

    private static IEnumerable<ChallengeItem.Step> GetSteps(ChallengeGroupItem group)
        => (group.challenges ?? []).SelectMany(challenge => challenge.steps ?? []);

    private static bool IsComplete(ChallengeItem.Step step) => GetStatus(step) is CustomRulesStatus.TakeAwait or CustomRulesStatus.Complete;

    private static CustomRulesStatus GetStatus(ChallengeItem.Step step) => (CustomRulesStatus)step.status;
}
