using VL2.Database.Managers;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Something that players pay with, and which number the game server gives to it.</summary>
public sealed class CurrencyInfo : GameResourceInfo
{
    public int clientId;

    /// <summary>
    /// Makes a usual currency. One that names neither its type nor its effect shares them with others, and is told apart by its number.
    /// </summary>
    public CurrencyInfo() => (type, effect) = (GiftType.Currency, ResourceType.Currency);

    /// <summary>The currency with that number; null for one that only a newer game knows.</summary>
    public static CurrencyInfo? Find(int clientId) => Find(currency => currency.clientId == clientId);

    /// <summary>The currency that a gift brings; null for gifts that nobody can pay with.</summary>
    public static CurrencyInfo? Find(GiftType type) => type == GiftType.Currency ? null : Find(currency => currency.type == type);

    /// <summary>What tells an amount apart from others of its type.</summary>
    public int GetCustomId(CurrencyTO amount) => type == GiftType.Currency ? clientId : amount.subtype;

    private static CurrencyInfo? Find(Func<CurrencyInfo, bool> predicate) => DatabaseManager.GetFilteredFirst(predicate);
}
