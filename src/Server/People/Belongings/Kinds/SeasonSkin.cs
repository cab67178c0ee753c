using VL2.ServerApi;

namespace Server.People;

/// <summary>The look that belongs to the player's current season. If the season has none, it is a random look.</summary>
public sealed class SeasonSkin : Belonging
{
    public override CargoTO Show(int hero = 0) => GiftKinds.Make(GiftType.SkinHero, hero, 0);

    internal override CargoTO Show(CallContext context, int hero) => Find(context, context.person.season.id)?.Show(hero) ?? Show(hero);

    internal override int CountUseful(CallContext context, OwnedHero? hero) => Choose(context).CountUseful(context, hero);

    internal override Gold GetGold(CallContext context) => Choose(context).GetGold(context);

    internal override void Give(RewardGrant grant, OwnedHero? hero) => grant.Add(Choose(grant.context));

    /// <summary>The current season's look, or any look if the season has none.</summary>
    public static Belonging Choose(CallContext context) => Find(context, context.person.season.id) ?? (Belonging)new Skins();

    /// <summary>The look that the pass of the next season brings; null if there is none, or if the player has it already.</summary>
    internal static CargoTO? ShowNext(CallContext context)
        => context.economy.seasonPass.levels.Any(level => level.pass.Any(item => item is SeasonSkin))
            && Find(context, context.person.season.id + 1) is { } look && look.HasUse(context, hero: null) ? look.Show() : null;

    private static Skin? Find(CallContext context, int id)
    {
        var seasons = context.economy.seasonPass.seasonsInYear;
        var season = 1 + (id - 1 + seasons) % seasons;
        var skin = SkinDefinition.GetAll(context.server.records).FirstOrDefault(skin => skin.season == season && skin.substituteFor == 0);
        return skin is { type: GiftType.SkinHero } ? new Skin { id = skin.owner, look = skin.index } : null;
    }
}
