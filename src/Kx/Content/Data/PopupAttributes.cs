namespace KX.Content.Data;

/// <summary>The editor offers a list of choices for this number.</summary>
/// <param name="labels">The label of each number.</param>
[AttributeUsage(AttributeTargets.Field)]
public sealed class IntPopupAttribute(string[] labels, int[] array) : Attribute
{
    public string[] arrayString { get; } = labels;

    public int[] array { get; } = array;
}

/// <summary>The editor offers a list of choices for this text.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class StringPopupAttribute(params string[] array) : Attribute
{
    public string[] array { get; } = array;
}
