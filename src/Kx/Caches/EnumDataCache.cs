namespace KX;

/// <summary>The names and values of an enumeration, listed once: <c>names[i]</c> is the name of <c>values[i]</c>.</summary>
/// <typeparam name="TEnum">The enumeration.</typeparam>
/// <typeparam name="TEnumValue">The type of number behind the enumeration.</typeparam>
public sealed class EnumDataCache<TEnum, TEnumValue> where TEnum : struct, Enum
{
    private EnumDataCache() { }

    public static EnumDataCache<TEnum, TEnumValue> instance { get; } = new();

    public string[] names { get; } = Enum.GetNames<TEnum>();
    public TEnumValue[] values { get; } = (TEnumValue[])Enum.GetValuesAsUnderlyingType<TEnum>();
}
