using VL2.Database.Managers;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>A currency and its id on the game server.</summary>
public sealed class CurrencyInfo : GameResourceInfo
{
    public int clientId;

    /// <summary>Sets the type and the effect for currencies whose records don't name their own.</summary>
    public CurrencyInfo() => (type, effect) = (GiftType.Currency, ResourceType.Currency);

    /// <summary>Returns the currency with this id, or null if this version of the game doesn't know it.</summary>
    public static CurrencyInfo? Find(int clientId) => Find(currency => currency.clientId == clientId);

    /// <summary>
    /// Returns the currency with this reward type; null if there is none, and for <see cref="GiftType.Currency"/>, which several currencies can
    /// share.
    /// </summary>
    public static CurrencyInfo? Find(GiftType type) => type == GiftType.Currency ? null : Find(currency => currency.type == type);

    /// <summary>Returns the id that distinguishes the amount's resource from others of the same reward type.</summary>
    public int GetCustomId(CurrencyTO amount) => type == GiftType.Currency ? clientId : amount.subtype;

    private static CurrencyInfo? Find(Func<CurrencyInfo, bool> predicate) => DatabaseManager.GetFilteredFirst(predicate);
}
