namespace VL2.ServerApi;

/// <summary>Request to put a thing into a showcase slot.</summary>
public sealed class ProfileSetIntoSlotTO : ModelTO
{
    public int slotId;
    public long objId;
    public ThingDataBaseTO? ThingCampaignEpisode1AllCompleteTO;
    public ThingDataBaseTO? ThingCustomTO;
    public ThingDataBaseTO? ThingSeasonTO;
    public ThingDataBaseTO? ThingStreamerTO;
    public ThingDataBaseTO? ThingAvatarsTO;
}
