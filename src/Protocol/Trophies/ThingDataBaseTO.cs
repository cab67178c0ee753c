namespace VL2.ServerApi;

/// <summary>What a trophy tells besides its name: the content of <see cref="ThingTO.data"/>, by the kind of the thing.</summary>
public abstract class ThingDataBaseTO;

public sealed class ThingCampaignEpisode1AllCompleteTO : ThingDataBaseTO;

public sealed class ThingCustomTO : ThingDataBaseTO;

/// <summary>How a season ended: place, index of the league, and rating.</summary>
public sealed class ThingSeasonTO : ThingDataBaseTO
{
    public int p;
    public int li;
    public int r;
}

/// <summary>A link, and what stands on the button that opens it.</summary>
public sealed class ThingStreamerTO : ThingDataBaseTO
{
    public string? u;
    public string? b;
}

public sealed class ThingAvatarsTO : ThingDataBaseTO
{
    public int[]? ids;
}
