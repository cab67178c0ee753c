using VL2.Database;
using VL2.Database.Map;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Library;

/// <summary>An article of the library. Texts lead to it by its <see cref="DatabaseServerItemInfo{T}.clientId"/>, as in "library://12".</summary>
public sealed class ArticleInfo : DatabaseServerItemInfo<ArticleInfo>
{
    /// <summary>
    /// What the article tells of: the text takes numbers from these records. Of a map these are the areas on which soldiers are slower or faster.
    /// </summary>
    public DataAsset[] about = [];

    /// <summary>What is seen beside the text; null for the picture of the article.</summary>
    public ArticleContent? content;

    /// <summary>A short lesson, or a map of the campaign, on which players can try at once what the article tells.</summary>
    public MapHeader? tryOn;

    /// <summary>The part of the game with which the article comes to light; null for what everybody can use from the beginning.</summary>
    public FeatureInfo? feature;

    public string Write() => DataText.Write(description, [.. about.SelectMany(FindParts)]);

    /// <summary>The name of the place at the article's end where something can wait for whoever has read it.</summary>
    public string placement => $"{Placements.Article}{clientId}";

    private static IEnumerable<object> FindParts(DataAsset record)
        => record is MapHeader map ? map.mapData!()!.zones.list.Where(zone => (zone.zoneType & ZoneType.Slowdown) != 0) : [record];
}
