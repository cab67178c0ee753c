using KX.Content;

namespace VL2.Database;

/// <summary>Who made the game.</summary>
public sealed class CreditsInfo : DatabaseItem<CreditsInfo>
{
    /// <summary>A heading, and the names below it.</summary>
    public sealed class TitlesContent
    {
        public LocalizationKey titleTitles;
        public LocalizationKey[] textTitlesNames = [];
    }

    public TitlesContent[] titles = [];
}
