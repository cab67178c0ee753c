using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// Hundredths of what the next level of somebody's best hero costs, shown and given as gold. So what is rare is worth having, however far they are.
/// </summary>
public sealed class LevelShare : Belonging
{
    /// <param name="level">What that level costs.</param>
    public int GetGold(int level) => count * level / 100;

    /// <summary>As if the level cost 100 gold: whoever knows the person shows them what it is worth to them.</summary>
    public override CargoTO Show(int hero = 0) => GiftTable.Make(Currency.Gold, count);

    internal override void Give(Loot loot, OwnedHero? hero)
        => loot.Add(new Gold { count = GetGold(loot.turn.economy.heroes.GetNextPrice(loot.turn.person)) });
}
