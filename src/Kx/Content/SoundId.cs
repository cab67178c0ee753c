namespace KX.Content;

/// <summary>The name of a sound below content/sounds, such as "press"; empty for no sound.</summary>
public readonly record struct SoundId(string? name)
{
    public bool isEmpty => string.IsNullOrEmpty(name);

    public static implicit operator SoundId(string? name) => new(name);

    public override string ToString() => name ?? "";
}
