namespace KX.Content;

/// <summary>Names a sound below content/sounds, such as "press". Empty names none.</summary>
public readonly record struct SoundId(string? name)
{
    public bool isEmpty => string.IsNullOrEmpty(name);

    public static implicit operator SoundId(string? name) => new(name);

    public override string ToString() => name ?? "";
}
