namespace KX.Content.Data;

/// <summary>Makes the editor offer a list of choices for a number.</summary>
/// <param name="labels">The label of each number.</param>
[AttributeUsage(AttributeTargets.Field)]
public sealed class IntPopupAttribute(string[] labels, int[] array) : Attribute
{
    public string[] arrayString { get; } = labels;

    public int[] array { get; } = array;
}

/// <summary>Makes the editor offer a list of choices for a text.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class StringPopupAttribute(params string[] array) : Attribute
{
    public string[] array { get; } = array;
}
