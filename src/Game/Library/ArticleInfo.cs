using VL2.Database;
using VL2.Database.Map;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Library;

/// <summary>An article of the library. Texts link to it with its <see cref="DatabaseServerItemInfo{T}.clientId"/>, as in "library://12".</summary>
public sealed class ArticleInfo : DatabaseServerItemInfo<ArticleInfo>
{
    /// <summary>
    /// The records that the article describes. Their values are inserted into the text. For a map, these are the values of the areas that change the
    /// speed of units.
    /// </summary>
    public DataAsset[] about = [];

    /// <summary>The content beside the text; null to show the article's own picture.</summary>
    public ArticleContent? content;

    /// <summary>A short lesson or a campaign map, on which players can practise; null if there is none.</summary>
    public MapHeader? tryOn;

    /// <summary>The feature that unlocks the article; null if it is available from the beginning.</summary>
    public FeatureInfo? feature;

    /// <summary>Whether the article is of no use where its feature never opens. Other articles only appear together with the feature.</summary>
    public bool needsFeature;

    public string Write() => TextPlaceholders.Write(description, [.. about.SelectMany(FindParts)]);

    /// <summary>The name of the placement for a reward at the end of the article.</summary>
    public string placement => $"{GiftOccasions.Article}{clientId}";

    private static IEnumerable<object> FindParts(DataAsset record)
        => record is MapHeader map ? map.mapData!()!.zones.list.Where(zone => (zone.zoneType & ZoneType.Slowdown) != 0) : [record];
}
