using KX.Content;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers;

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

/// <summary>Knows who made the game.</summary>
public sealed class CreditsManager : BaseManager<CreditsManager>
{
    public static CreditsInfo.TitlesContent[] GetTitles() => DatabaseManager.GetFilteredFirst<CreditsInfo>()?.titles ?? [];
}
