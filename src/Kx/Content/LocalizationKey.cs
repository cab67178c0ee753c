namespace KX.Content;

/// <summary>
/// The key of a text in content/texts, such as "Common|Ok". A key without "|" is the text itself, such as the name that a player has given to a map.
/// </summary>
public readonly record struct LocalizationKey(string? key)
{
    public bool IsNone() => string.IsNullOrEmpty(key);

    public static implicit operator LocalizationKey(string? key) => new(key);

    public override string ToString() => key ?? "";
}
