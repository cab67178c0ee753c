using System.Reflection;
using System.Text.Json;

namespace VL2.ServerApi;

/// <summary>One key of a record, and the rules for its value.</summary>
internal sealed class RecordMember(string key, FieldInfo field)
{
    // Created only when needed, since that takes a while.
    private NullabilityInfo? nullability;

    public readonly JsonEncodedText key = JsonEncodedText.Encode(key);
    public readonly FieldInfo field = field;

    /// <summary>The maximum number of items in a list.</summary>
    public readonly int maxItems = field.GetCustomAttribute<MaxItemsAttribute>()?.count ?? int.MaxValue;

    /// <summary>Whether the value is data for the game, which can be long and must not be cut.</summary>
    public readonly bool isNotTruncated = field.IsDefined(typeof(NotTruncatedAttribute));

    /// <summary>Whether the member is declared as never null.</summary>
    public bool isNonNullable => Look().WriteState == NullabilityState.NotNull;

    /// <summary>Whether the items of the list are declared as never null.</summary>
    public bool areItemsNonNullable
        => (Look().ElementType ?? Look().GenericTypeArguments.LastOrDefault()) is { WriteState: not NullabilityState.Nullable };

    private NullabilityInfo Look() => nullability ??= new NullabilityInfoContext().Create(field);
}

/// <summary>Marks texts that are data for the game, not for people. They can be long, and must not be cut.</summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class NotTruncatedAttribute : Attribute;

/// <summary>The maximum length of a list whose items take much memory or time. If the list is longer, the whole JSON text is refused.</summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class MaxItemsAttribute(int count) : Attribute
{
    public int count { get; } = count;
}
