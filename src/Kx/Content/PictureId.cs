namespace KX.Content;

/// <summary>The name of a picture, such as "icon/error" for content/pictures/icon/error.svg; empty for no picture.</summary>
public readonly record struct PictureId(string? name)
{
    public bool isEmpty => string.IsNullOrEmpty(name);

    public static implicit operator PictureId(string? name) => new(name);

    public override string ToString() => name ?? "";
}
