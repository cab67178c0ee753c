using Server.Economy;
using Server.People;

namespace Tools.Economy.Rules;

/// <summary>Only the prizes of contests may contain a <see cref="LevelShare"/>, which is gold that grows with the player's progress.</summary>
internal sealed class LevelShareValidator : EconomyValidator
{
    protected override void Check()
    {
        var prizes = GetAll<Contest.Prize>().Select(prize => prize.reward);
        foreach (var reward in GetAll<Reward>().Except(prizes))
            Expect(!reward.Any(belonging => belonging is LevelShare), reward, "Only prizes of contests can contain a share of a level");
    }
}
