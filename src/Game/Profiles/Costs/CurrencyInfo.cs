using VL2.Database.Managers;
using VL2.Rewards;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Profiles;

/// <summary>Something that players pay with, and which number the game server gives to it.</summary>
public sealed class CurrencyInfo : GameResourceInfo
{
    public int clientId;
    public PlayerResourcesIndex resource;

    /// <summary>None for one that only a newer game knows.</summary>
    public static CurrencyInfo? Find(int clientId) => Find(currency => currency.clientId == clientId);

    /// <summary>None for gifts that nobody can pay with.</summary>
    public static CurrencyInfo? Find(Type type) => Find(currency => currency.type == type);

    public static CurrencyInfo? Find(PlayerResourcesIndex resource) => Find(currency => currency.resource == resource);

    private static CurrencyInfo? Find(Func<CurrencyInfo, bool> predicate) => DatabaseManager.GetFilteredFirst(predicate);
}
