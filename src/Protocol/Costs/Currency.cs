namespace VL2.ServerApi;

/// <summary>By these numbers game and servers know what players pay with.</summary>
public enum Currency
{
    None = 0,
    Gold = 1,
    Gems = 2,
    Runes = 3,
    SpareParts = 4,
    LiveActivityToken = 5,
}
