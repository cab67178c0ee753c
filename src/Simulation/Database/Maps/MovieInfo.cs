using KX.Content;

namespace VL2.Database;

public sealed class MovieInfo : DatabaseItem<MovieInfo>
{
    public LocalizationKey title;

    /// <summary>The film's shots and music, for the code that shows them.</summary>
    public DataAsset? movie;
    public bool playAuto = true;
}
