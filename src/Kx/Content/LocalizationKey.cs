namespace KX.Content;

/// <summary>
/// The key of a text in content/texts, such as "Common|Ok". A key without "|" is the text itself, since players name their maps in their own words.
/// </summary>
public readonly record struct LocalizationKey(string? key)
{
    public bool IsNone() => string.IsNullOrEmpty(key);

    public static implicit operator LocalizationKey(string? key) => new(key);

    public override string ToString() => key ?? "";
}
