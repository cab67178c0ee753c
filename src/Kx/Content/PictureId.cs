namespace KX.Content;

/// <summary>The name of a picture below content/pictures, such as "icon/error"; empty for no picture.</summary>
public readonly record struct PictureId(string? name)
{
    public bool isEmpty => string.IsNullOrEmpty(name);

    public static implicit operator PictureId(string? name) => new(name);

    public override string ToString() => name ?? "";
}
