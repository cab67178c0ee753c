using VL2.ServerApi;

namespace Server.People;

/// <summary>They raise the level of the forge.</summary>
public sealed class Glyphs : Belonging
{
    public override CargoTO Show(int hero = 0) => GiftTable.Make(GiftType.Glyph, 0, count);

    internal override void Give(Loot loot, OwnedHero? hero)
    {
        loot.turn.person.glyphs += count;
        loot.Tell(Show());
    }
}
