namespace VL2.ServerApi;

/// <summary>
/// Things for which the player has no use any more. The tables that the game has of roads and chests are the same for everybody: whoever shows a
/// reward from there asks here what it is for the player.
/// </summary>
public sealed class SurplusTO : ModelTO
{
    /// <summary>What comes instead of a piece of each, by the <see cref="GiftTable.GetKey">key</see> of the thing.</summary>
    public Dictionary<string, int>? gold;

    /// <summary>Gold for one piece; 0 for what they can use.</summary>
    public int GetGold(CargoTO thing) => gold?.GetValueOrDefault(GiftTable.GetKey(thing)) ?? 0;

    /// <param name="isTaken">Then what nobody takes twice, such as a look, is still the thing that it was.</param>
    /// <returns>Gold in place of what they can't use, and everything else as it is.</returns>
    public CargoTO Replace(CargoTO reward, bool isTaken = false)
        => GetGold(reward) is > 0 and var worth && (!isTaken || GiftTable.Get(reward).hasAmount)
            ? GiftTable.Make(Currency.Gold, worth * GiftTable.CountPieces(reward)) : reward;
}
