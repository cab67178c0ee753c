namespace Server.People;

/// <summary>A picture by which others know somebody.</summary>
public sealed class Avatar() : Unique(GiftType.Avatar)
{
    internal override bool HasUse(Turn turn, OwnedHero? hero) => !turn.person.avatars.Contains(id);

    internal override bool Take(Turn turn) => turn.person.avatars.Add(id);
}
