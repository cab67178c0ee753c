using VL2.ServerApi;

namespace Server.People;

/// <summary>Random things that the player doesn't have yet. Players who have all of them get gold.</summary>
public abstract class RandomNewItem : Belonging
{
    internal override int CountUseful(CallContext context, OwnedHero? hero) => FindMissing(context).Take(count).Count();

    internal override void Give(Loot loot, OwnedHero? hero)
    {
        for (var i = 0; i < count; i++)
        {
            var missing = FindMissing(loot.context).ToArray();
            if (missing.Length == 0)
            {
                loot.AddGoldFor(this, count - i);
                return;
            }
            var (thing, take) = missing[loot.context.chance.Next(missing.Length)];
            take();
            loot.AddToAnswer(thing);
        }
    }

    /// <summary>Everything that the player could still get, each with the action that adds it to their document.</summary>
    private protected abstract IEnumerable<(CargoTO thing, Action take)> FindMissing(CallContext context);
}
