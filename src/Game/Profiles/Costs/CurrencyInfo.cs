using VL2.Database;
using VL2.Database.Managers;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Profiles;

/// <summary>Tells which number the game server gives to something that players pay with.</summary>
public sealed class CurrencyInfo : DatabaseServerItemInfo<CurrencyInfo>
{
    public PlayerResourcesIndex resource;

    /// <summary>The kind of a gift that brings it.</summary>
    public Type type;

    public static CurrencyInfo Find(int clientId)
        => DatabaseManager.GetFilteredFirst<CurrencyInfo>(currency => currency.clientId == clientId)
            ?? throw new ArgumentException($"There is no currency {clientId}");

    public static CurrencyInfo Find(PlayerResourcesIndex resource)
        => DatabaseManager.GetFilteredFirst<CurrencyInfo>(currency => currency.resource == resource)
            ?? throw new ArgumentException($"There is no currency for {resource}");
}
