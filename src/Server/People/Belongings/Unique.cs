using KX.Content.Data;
using VL2.ServerApi;

namespace Server.People;

/// <summary>One certain thing, such as <c>"border": 4</c>. Whoever has it already gets gold.</summary>
[ShortForm(nameof(id))]
public abstract class Unique(GiftType type) : Belonging
{
    /// <summary>By this number the game knows it.</summary>
    public int id;

    public override CargoTO Show(int hero = 0) => GiftTable.Make(type, id, 1);

    internal override void Give(Loot loot, OwnedHero? hero)
    {
        if (Take(loot.turn)) loot.Tell(Show());
        else loot.AddGoldFor(this);
    }

    /// <returns>False if they have it.</returns>
    internal abstract bool Take(Turn turn);
}
