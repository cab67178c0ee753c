using Server.Economy;
using VL2.ServerApi;
using Type = VL2.ServerApi.Gifts.Type;

namespace Server.People;

/// <summary>What an event is played for.</summary>
public sealed class EventTokens : Belonging
{
    /// <summary>The number of the event.</summary>
    public int challengeId;

    public override Unbuilt? needs => Unbuilt.Events;

    public override CargoTO Show(int hero = 0) => GiftTable.Make(Type.ChallengeToken, challengeId, count);

    internal override void Give(Loot loot, OwnedHero? hero)
    {
        var tokens = loot.turn.person.eventTokens;
        tokens[challengeId] = tokens.GetValueOrDefault(challengeId) + count;
        loot.Tell(Show());
    }
}
