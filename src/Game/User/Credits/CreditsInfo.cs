using KX.Content;
using VL2.Database;

namespace VL2.User;

/// <summary>Who made the game.</summary>
[SameEverywhere]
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
