namespace VL2.ServerApi;

/// <summary>
/// How much gold the player gets instead of rewards that they can't use any more. Many lists of rewards are the same for all players, so the client
/// itself replaces such rewards when it shows a list.
/// </summary>
public sealed class SurplusTO : ModelTO
{
    /// <summary>The gold for one piece, by the <see cref="GiftKinds.GetKey">key</see> of the thing.</summary>
    public Dictionary<string, int>? gold;

    /// <summary>Returns the gold for one piece; 0 if the player gets the thing itself.</summary>
    public int GetGold(CargoTO thing) => gold?.GetValueOrDefault(GiftKinds.GetKey(thing)) ?? 0;

    /// <param name="isTaken">Whether the player has taken the reward already. Then things without an amount, such as skins, aren't replaced.</param>
    /// <returns>The reward, or the gold that the player gets instead.</returns>
    public CargoTO Replace(CargoTO reward, bool isTaken = false)
        => GetGold(reward) is > 0 and var worth && (!isTaken || GiftKinds.Get(reward).hasAmount)
            ? GiftKinds.Make(Currency.Gold, worth * GiftKinds.CountPieces(reward)) : reward;
}
