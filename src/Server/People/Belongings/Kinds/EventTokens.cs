namespace Server.People;

/// <summary>Tokens that are spent in an event. Their number is that of the event, and without it they become gold.</summary>
public sealed class EventTokens() : Numbered(GiftType.ChallengeToken, person => person.eventTokens)
{
    internal override int CountUseful(Turn turn, OwnedHero? hero) => turn.FindEvent(id) == null ? 0 : count;

    /// <summary>Players who get some take part in the event: when it is over, the rest becomes gold.</summary>
    internal override void Give(Loot loot, OwnedHero? hero)
    {
        if (loot.turn.FindEvent(id) is { } days) loot.turn.person.GetProgress(days);
        base.Give(loot, hero);
    }
}
