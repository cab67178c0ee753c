namespace VL2.ServerApi;

/// <summary>The trophies of a player, and the showcase for some of them.</summary>
public sealed class ThingsTO : ModelTO
{
    public ThingTO[]? things;
    public ThingSlotTO[]? slots;
    public long lastMs;
}

/// <summary>One trophy.</summary>
public sealed class ThingTO : ModelTO
{
    public long id;
    public string? type;
    public long ms;
    public string? caption;
    public string? description;
    public int icon;
    [NotTruncated] public string? data;
}

public sealed class ThingSlotTO : ModelTO
{
    public int slotId;
    public long objId;
}

/// <summary>Request to put a trophy into a slot of the showcase.</summary>
public sealed class ProfileSetIntoSlotTO : ModelTO
{
    public int slotId;
    public long objId;
}

/// <summary>The data of a trophy besides its name: the content of <see cref="ThingTO.data"/>, depending on the kind of the trophy.</summary>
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

/// <summary>A link, and the text of the button that opens it.</summary>
public sealed class ThingStreamerTO : ThingDataBaseTO
{
    public string? u;
    public string? b;
}

public sealed class ThingAvatarsTO : ThingDataBaseTO
{
    public int[]? ids;
}
