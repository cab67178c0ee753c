using VL2.ServerApi;

namespace Server.People;

/// <summary>Points of an event. Their id is the number of the event.</summary>
public sealed class EventPoints : Belonging
{
    public int id;

    public override CargoTO Show(int hero = 0) => GiftKinds.Make(GiftType.ChallengePoint, id, count);

    internal override int CountUseful(CallContext context, OwnedHero? hero)
        => context.FindEvent(id) is { } occurrence && EventPart.Of(context, occurrence).Any(part => part.needsPoints) ? count : 0;

    /// <summary>If the event isn't open, the points become gold.</summary>
    internal override void Give(RewardGrant grant, OwnedHero? hero)
    {
        var context = grant.context;
        if (context.FindEvent(id) is not { } occurrence)
        {
            grant.AddGoldFor(this);
            return;
        }
        context.FindPart<BoostersPart>(id)?.BakeFor(count, grant);
        context.person.GetProgress(occurrence).passPoints += count;
        grant.AddToAnswer(Show());
    }
}
