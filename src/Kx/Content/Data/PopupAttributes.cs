namespace KX.Content.Data;

/// <summary>Whoever changes this number on a board chooses from a list.</summary>
/// <param name="labels">What the numbers mean.</param>
[AttributeUsage(AttributeTargets.Field)]
public sealed class IntPopupAttribute(string[] labels, int[] array) : Attribute
{
    public string[] arrayString { get; } = labels;

    public int[] array { get; } = array;
}

/// <summary>Whoever changes this text on a board chooses from a list.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class StringPopupAttribute(params string[] array) : Attribute
{
    public string[] array { get; } = array;
}
