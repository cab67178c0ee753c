/*
 * Defines the base of the gifts in a cargo, whose copy lets sums grow without changing their
 * source, and several simple gifts.
 */
namespace VL2.ServerApi.Gifts;

public abstract class GiftBase
{
    /// <summary>
    /// Keeps the runtime type, so callers can cast the result back. The copy is shallow: objects in
    /// fields, such as artifactData, are shared with the source.
    /// </summary>
    public GiftBase Copy() => (GiftBase)MemberwiseClone();
}

public sealed class Chest : GiftBase
{
    public int id;
    public int count;
}

public sealed class Avatar : GiftBase
{
    public int id;
}

public sealed class Border : GiftBase
{
    public int id;
}

public sealed class Trophy : GiftBase
{
    public int icon;
}

public sealed class Rating : GiftBase
{
    public int leagueIndex;
    public int delta;
}

public sealed class Feature : GiftBase
{
    public int featureId;
}

public sealed class CampaignEpisode : GiftBase
{
    public string? episodeId;
}

public sealed class Premium : GiftBase
{
    public int periodInDays;
}

public sealed class EventPass : GiftBase
{
    public int challengeId;
    public string? inAppAlias;
    public int levels;
}

public sealed class ChallengePoint : GiftBase
{
    public int challengeId;
    public int count;
}

/// <summary>
/// Subclasses add no fields, so the cargo field tells them apart.
/// </summary>
public class ResBase : GiftBase
{
    public int value;
}

public sealed class QuestPoints : ResBase;

public sealed class MetaQuestTokens : ResBase;
