using System.Reflection;
using System.Text.Json;

namespace VL2.ServerApi;

/// <summary>One key of a record, and what may stand there.</summary>
internal sealed class RecordMember(string key, FieldInfo field)
{
    // Looked up only where it matters, since it takes a while.
    private NullabilityInfo? nullability;

    public readonly JsonEncodedText key = JsonEncodedText.Encode(key);
    public readonly FieldInfo field = field;

    /// <summary>How many items the text of a list may have.</summary>
    public readonly int mostItems = field.GetCustomAttribute<LongestListAttribute>()?.count ?? int.MaxValue;

    /// <inheritdoc cref="HoldsDataAttribute"/>
    public readonly bool holdsData = field.IsDefined(typeof(HoldsDataAttribute));

    /// <summary>Whether the member is never null: whoever declares that can rely on it.</summary>
    public bool isAlwaysThere => Look().WriteState == NullabilityState.NotNull;

    /// <summary>Whether no item of the list is null.</summary>
    public bool areItemsAlwaysThere
        => (Look().ElementType ?? Look().GenericTypeArguments.LastOrDefault()) is { WriteState: not NullabilityState.Nullable };

    private NullabilityInfo Look() => nullability ??= new NullabilityInfoContext().Create(field);
}

/// <summary>Marks texts that the game reads, not people. They can be long, and half of one would be worth nothing.</summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class HoldsDataAttribute : Attribute;

/// <summary>
/// For lists that come from anybody and take room or time for each item. A record with more of them can't be read, and nothing is made of it.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class LongestListAttribute(int count) : Attribute
{
    public int count { get; } = count;
}
