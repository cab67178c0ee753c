namespace VL2.ServerApi;

/// <summary>
/// Things that the player can't use any more, and the gold that they get instead. Lists of rewards are the same for everybody, so the client uses
/// this record to show the gold in place of such a thing.
/// </summary>
public sealed class SurplusTO : ModelTO
{
    /// <summary>The gold for one piece, by the <see cref="GiftTable.GetKey">key</see> of the thing.</summary>
    public Dictionary<string, int>? gold;

    /// <summary>Returns the gold for one piece; 0 for things that the player can use.</summary>
    public int GetGold(CargoTO thing) => gold?.GetValueOrDefault(GiftTable.GetKey(thing)) ?? 0;

    /// <param name="isTaken">Whether the player has taken the reward already. Then a unique thing, such as a skin, isn't replaced.</param>
    /// <returns>Gold instead of a thing that the player can't use, and any other reward unchanged.</returns>
    public CargoTO Replace(CargoTO reward, bool isTaken = false)
        => GetGold(reward) is > 0 and var worth && (!isTaken || GiftTable.Get(reward).hasAmount)
            ? GiftTable.Make(Currency.Gold, worth * GiftTable.CountPieces(reward)) : reward;
}
