using Type = VL2.ServerApi.Gifts.Type;

namespace Server.People;

/// <summary>A picture by which others know somebody.</summary>
public sealed class Avatar() : Unique(Type.Avatar)
{
    internal override bool HasUse(Turn turn, OwnedHero? hero) => !turn.person.avatars.Contains(id);

    internal override bool Take(Turn turn) => turn.person.avatars.Add(id);
}
