using KX.Content;

namespace VL2.Database;

public sealed class MovieInfo : DatabaseItem<MovieInfo>
{
    public LocalizationKey title;

    /// <summary>The film itself, for code that can show it.</summary>
    public DataAsset? movie;
    public bool playAuto = true;
}
