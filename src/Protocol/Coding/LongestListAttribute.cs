namespace VL2.ServerApi;

/// <summary>
/// For lists that come from anybody and take room or time for each item. A record with more of them can't be read, and nothing is made of it.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class LongestListAttribute(int count) : Attribute
{
    public int count { get; } = count;
}
