using VL2.ServerApi;

namespace Server.People;

/// <summary>Souls for the player's heroes, who need them for their next levels. Souls that the player can't use become gold.</summary>
public sealed class Souls : Belonging
{
    /// <summary>The number of the hero for whom the souls are; 0 for any hero.</summary>
    public int hero;

    public override CargoTO Show(int hero = 0) => GiftKinds.Make(GiftType.Soul, hero > 0 ? hero : this.hero, count);

    internal override int CountUseful(CallContext context, OwnedHero? hero)
        => Math.Min(count, FindHeroes(context.person, hero).Sum(taker => taker.CountNeeded(context.economy)));

    internal override void Give(RewardGrant grant, OwnedHero? hero)
    {
        var context = grant.context;
        var rest = context.Share(count, 1, FindHeroes(context.person, hero), taker => taker.CountNeeded(context.economy), (taker, part) =>
        {
            taker.souls += part;
            grant.AddToAnswer(GiftType.Soul, taker.clientId, part);
        });
        grant.AddGoldFor(this, rest);
    }

    private IEnumerable<OwnedHero> FindHeroes(Person person, OwnedHero? hero)
        => hero != null ? [hero] : person.heroes.Where(own => this.hero == 0 || own.clientId == this.hero);
}
