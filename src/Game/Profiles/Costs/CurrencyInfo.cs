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

    /// <summary>None for one that only a newer game knows.</summary>
    public static CurrencyInfo? Find(int clientId) => Find(currency => currency.clientId == clientId);

    /// <summary>None for gifts that nobody can pay with.</summary>
    public static CurrencyInfo? Find(Type type) => Find(currency => currency.type == type);

    public static CurrencyInfo? Find(PlayerResourcesIndex resource) => Find(currency => currency.resource == resource);

    private static CurrencyInfo? Find(Func<CurrencyInfo, bool> predicate) => DatabaseManager.GetFilteredFirst(predicate);
}
