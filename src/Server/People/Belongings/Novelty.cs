using VL2.ServerApi;

namespace Server.People;

/// <summary>Things that somebody doesn't have yet. Chance chooses them, and whoever has all of them gets gold.</summary>
public abstract class Novelty : Belonging
{
    internal override int CountUseful(Turn turn, OwnedHero? hero) => FindMissing(turn).Take(count).Count();

    internal override void Give(Loot loot, OwnedHero? hero)
    {
        for (var i = 0; i < count; i++)
        {
            var missing = FindMissing(loot.turn).ToArray();
            if (missing.Length == 0)
            {
                loot.AddGoldFor(this, count - i);
                return;
            }
            var (thing, take) = missing[loot.turn.chance.Next(missing.Length)];
            take();
            loot.Tell(thing);
        }
    }

    /// <summary>All that a person could still get, and what brings it into their document.</summary>
    private protected abstract IEnumerable<(CargoTO thing, Action take)> FindMissing(Turn turn);
}
