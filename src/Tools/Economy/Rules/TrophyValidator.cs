using Server.Economy;
using Server.People;
using VL2.Database.Managers;
using VL2.Profiles;

namespace Tools.Economy.Rules;

/// <summary>Every trophy must be obtainable, because players see all trophies.</summary>
internal sealed class TrophyValidator : EconomyValidator
{
    protected override void Check()
    {
        var given = GetAll<Trophy>().Select(trophy => trophy.id).ToHashSet();
        foreach (var thing in DatabaseManager.GetFiltered<ThingInfo>())
            Expect(given.Contains(thing.clientId), economy.start, $"Players can't win {thing.name}: add it to a reward");
    }
}
