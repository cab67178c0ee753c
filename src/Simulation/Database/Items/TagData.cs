using KX;
using KX.Content;

namespace VL2.Database;

/// <summary>A named value that a record shows in a screen.</summary>
public struct TagData
{
    public enum Type
    {
        Image,
        Text,
        Value,
        String,
    }

    public Type type;
    public string? tag;
    public PictureId image;
    public LocalizationKey key;
    public string? text;
    public long value;
    public Color color;
}
