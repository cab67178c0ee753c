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

    /// <summary>So many items may the text of a list have.</summary>
    public readonly int mostItems = field.GetCustomAttribute<LongestListAttribute>()?.count ?? int.MaxValue;

    /// <inheritdoc cref="HoldsDataAttribute"/>
    public readonly bool holdsData = field.IsDefined(typeof(HoldsDataAttribute));

    /// <summary>Who declares that something is always there can rely on it.</summary>
    public bool isAlwaysThere => Look().WriteState == NullabilityState.NotNull;

    /// <summary>The same for each item of a list.</summary>
    public bool areItemsAlwaysThere
        => (Look().ElementType ?? Look().GenericTypeArguments.LastOrDefault()) is { WriteState: not NullabilityState.Nullable };

    private NullabilityInfo Look() => nullability ??= new NullabilityInfoContext().Create(field);
}
