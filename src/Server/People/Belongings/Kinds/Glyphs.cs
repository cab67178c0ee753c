using VL2.ServerApi;

namespace Server.People;

/// <summary>Glyphs raise the level of the forge. Those that aren't needed to reach its last level become gold.</summary>
public sealed class Glyphs : Belonging
{
    public override CargoTO Show(int hero = 0) => GiftTable.Make(GiftType.Glyph, 0, count);

    internal override int CountUseful(Turn turn, OwnedHero? hero)
        => Math.Clamp(turn.economy.gear.forge.CountGlyphs(turn.person.forge.level) - turn.person.glyphs, 0, count);

    internal override void Give(Loot loot, OwnedHero? hero)
    {
        var useful = CountUseful(loot.turn, hero);
        loot.turn.person.glyphs += useful;
        if (useful > 0) loot.Tell(new Glyphs { count = useful }.Show());
        loot.AddGoldFor(this, count - useful);
    }
}
