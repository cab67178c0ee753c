namespace Server.People;

/// <summary>Tokens that are spent in an event. Their id is the number of the event. If that event isn't open, they become gold.</summary>
public sealed class EventTokens() : CountedById(GiftType.ChallengeToken, person => person.eventTokens)
{
    internal override int CountUseful(CallContext context, OwnedHero? hero) => context.FindEvent(id) == null ? 0 : count;

    /// <summary>
    /// Also creates the player's progress in the event. Without such progress, unused tokens wouldn't become gold when the event ends.
    /// </summary>
    internal override void Give(RewardGrant grant, OwnedHero? hero)
    {
        if (grant.context.FindEvent(id) is { } occurrence) grant.context.person.GetProgress(occurrence);
        base.Give(grant, hero);
    }
}
