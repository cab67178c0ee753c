namespace VL2.ServerApi;

/// <summary>
/// Things that the player can't use any more, and for which they get gold. The game's tables of roads and chests are the same for everybody, so each
/// reward from there is converted here before it is shown.
/// </summary>
public sealed class SurplusTO : ModelTO
{
    /// <summary>The gold for one piece, by the <see cref="GiftTable.GetKey">key</see> of the thing.</summary>
    public Dictionary<string, int>? gold;

    /// <summary>Gold for one piece; 0 for what they can use.</summary>
    public int GetGold(CargoTO thing) => gold?.GetValueOrDefault(GiftTable.GetKey(thing)) ?? 0;

    /// <param name="isTaken">Whether the player has taken the reward already. Then a unique thing, such as a skin, isn't replaced.</param>
    /// <returns>Gold in place of what they can't use, and everything else as it is.</returns>
    public CargoTO Replace(CargoTO reward, bool isTaken = false)
        => GetGold(reward) is > 0 and var worth && (!isTaken || GiftTable.Get(reward).hasAmount)
            ? GiftTable.Make(Currency.Gold, worth * GiftTable.CountPieces(reward)) : reward;
}
