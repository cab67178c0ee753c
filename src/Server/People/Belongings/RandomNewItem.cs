using VL2.ServerApi;

namespace Server.People;

/// <summary>Random things that the player doesn't have yet. Players who have all of them get gold.</summary>
public abstract class RandomNewItem : Belonging
{
    internal override int CountUseful(CallContext context, OwnedHero? hero) => FindMissing(context).Take(count).Count();

    internal override void Give(RewardGrant grant, OwnedHero? hero)
    {
        for (var i = 0; i < count; i++)
        {
            var missing = FindMissing(grant.context).ToArray();
            if (missing.Length == 0)
            {
                grant.AddGoldFor(this, count - i);
                return;
            }
            var (thing, take) = missing[grant.context.chance.Next(missing.Length)];
            take();
            grant.AddToAnswer(thing);
        }
    }

    /// <summary>Everything that the player could still get, each with the action that adds it to their document.</summary>
    private protected abstract IEnumerable<(CargoTO thing, Action take)> FindMissing(CallContext context);
}
