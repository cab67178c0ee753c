namespace Server.People;

/// <summary>What an event is played for, by its number.</summary>
public sealed class EventTokens() : Numbered(GiftType.ChallengeToken, person => person.eventTokens)
{
    /// <summary>Who has some takes part: when the event is over, the rest becomes gold. Without the event they do so at once.</summary>
    internal override void Give(Loot loot, OwnedHero? hero)
    {
        if (loot.turn.FindEvent(id) is not { } days)
        {
            loot.AddGoldFor(this);
            return;
        }
        loot.turn.person.GetProgress(days);
        base.Give(loot, hero);
    }
}
