namespace KX.Content;

/// <summary>
/// Names a text in the language tables below content/texts. Words of a path are joined by "|", such as "Common|Ok". Players name their
/// maps in their own words: a name without "|" is the text itself.
/// </summary>
public readonly record struct LocalizationKey(string? key)
{
    public bool IsNone() => string.IsNullOrEmpty(key);

    public static implicit operator LocalizationKey(string? key) => new(key);

    public override string ToString() => key ?? "";
}
