using KX.Content;

namespace VL2.Database;

public sealed class MovieInfo : DatabaseItem<MovieInfo>
{
    public LocalizationKey title;
    public PictureId preview;

    /// <summary>The path of the film below content/movies.</summary>
    public string? movie;
    public bool playAuto = true;
}
