using VL2.ServerApi;

namespace Server.People;

/// <summary>The look that belongs to the player's current season. If the season has none, it is a random look.</summary>
public sealed class SeasonSkin : Belonging
{
    public override CargoTO Show(int hero = 0) => GiftTable.Make(GiftType.SkinHero, hero, 0);

    internal override CargoTO Show(Turn turn, int hero) => Find(turn, turn.person.season.id)?.Show(hero) ?? Show(hero);

    internal override int CountUseful(Turn turn, OwnedHero? hero) => Choose(turn).CountUseful(turn, hero);

    internal override Gold GetGold(Turn turn) => Choose(turn).GetGold(turn);

    internal override void Give(Loot loot, OwnedHero? hero) => loot.Add(Choose(loot.turn));

    private static Belonging Choose(Turn turn) => Find(turn, turn.person.season.id) ?? (Belonging)new Skins();

    /// <summary>The look that the pass of the next season brings; null if there is none, or if the player has it already.</summary>
    internal static CargoTO? ShowNext(Turn turn)
        => turn.economy.seasonPass.levels.Any(level => level.pass.Any(some => some is SeasonSkin))
            && Find(turn, turn.person.season.id + 1) is { } look && look.HasUse(turn, hero: null) ? look.Show() : null;

    private static Skin? Find(Turn turn, int id)
    {
        var seasons = turn.economy.seasonPass.seasonsInYear;
        var season = 1 + (id - 1 + seasons) % seasons;
        var look = Look.GetAll(turn.server.records).FirstOrDefault(look => look.season == season && look.substituteFor == 0);
        return look is { type: GiftType.SkinHero } ? new Skin { id = look.owner, look = look.index } : null;
    }
}
