namespace KX.Content;

/// <summary>Names a picture below content/pictures, such as "icon/error". Empty names none.</summary>
public readonly record struct PictureId(string? name)
{
    public bool isEmpty => string.IsNullOrEmpty(name);

    public static implicit operator PictureId(string? name) => new(name);

    public override string ToString() => name ?? "";
}
