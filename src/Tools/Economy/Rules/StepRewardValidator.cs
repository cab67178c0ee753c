using Server.Economy;
using Server.People;

namespace Tools.Economy.Rules;

/// <summary>If a player can get nothing but gold for a step of a road, the gold must be at least as much as for a victory.</summary>
internal sealed class StepRewardValidator : EconomyValidator
{
    protected override void Check()
    {
        var victory = economy.matches.win.gold;
        Reward[] steps =
        [
            .. economy.quests.daily.road, .. economy.quests.weekly.road,
            .. GetAll<Ratings.Step>().SelectMany(step => new[] { step.reward, step.again }),
            .. GetAll<Heroes.Step>().SelectMany(step => new[] { step.free, step.pass }),
            .. GetAll<SeasonPass.Level>().SelectMany(level => new[] { level.free, level.pass }),
            .. GetAll<Road.Step>().SelectMany(step => new[] { step.free, step.again, step.pass, step.passAgain }),
        ];
        // rewards without gold value are always useful
        foreach (var step in steps.Where(step => step.Any() && step.All(belonging => GetGold(belonging) > 0)))
            Expect(step.Sum(GetGold) >= victory, step, $"This step can give only {step.Sum(GetGold)} gold, less than the {victory} for a victory");
    }

    private int GetGold(Belonging belonging) => belonging is Gold ? belonging.count : economy.worth.GetGold(belonging);
}
