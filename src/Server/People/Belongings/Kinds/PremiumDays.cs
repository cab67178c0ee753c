using Server.Economy;
using VL2.ServerApi;
using Type = VL2.ServerApi.Gifts.Type;

namespace Server.People;

/// <summary>Days in which chests hold more. They follow those that somebody still has.</summary>
public sealed class PremiumDays : Belonging
{
    public override Unbuilt? WaitsFor() => Unbuilt.Premium;

    public override CargoTO Show(int hero = 0) => GiftTable.Make(Type.Premium, 0, count);

    internal override void Give(Loot loot, OwnedHero? hero)
    {
        var person = loot.turn.person;
        person.premiumUntil = Math.Max(loot.turn.now, person.premiumUntil) + (long)TimeSpan.FromDays(count).TotalMilliseconds;
        loot.Tell(Show());
    }
}
