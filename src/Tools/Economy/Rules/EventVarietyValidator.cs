using Server.Economy;
using VL2.Rewards;

namespace Tools.Economy.Rules;

/// <summary>The rewards on the roads of different events must differ enough, so that each event offers something new.</summary>
internal sealed class EventVarietyValidator : EconomyValidator
{
    private const int MaxAlike = 4;

    protected override void Check()
    {
        var feasts = economy.events.Where(rules => rules.road != null && !rules.forNewcomers).ToArray();
        foreach (var (index, feast) in feasts.Index())
            foreach (var other in feasts.Skip(index + 1))
            {
                var alike = Math.Max(CountAlike(feast, other, step => step.free), CountAlike(feast, other, step => step.pass));
                Expect(alike <= MaxAlike, feast,
                    $"{alike} steps have the same rewards as those of {other.name}, and {MaxAlike} are allowed", nameof(Event.road));
            }
    }

    private static int CountAlike(Event feast, Event other, Func<Road.Step, Reward> side)
    {
        var left = other.road!.steps.Select(side).Select(Describe).ToList();
        return feast.road!.steps.Select(side).Select(Describe).Count(reward => reward != "" && left.Remove(reward));
    }

    /// <summary>The kinds of things in a reward, without the amounts.</summary>
    private static string Describe(Reward reward)
        => string.Join(' ', reward.Select(belonging => $"{belonging.name} {CraftManager.GetGiftId(belonging.Show())}").Order());
}
