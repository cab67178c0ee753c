/*
 * Names an episode by text; GiftKinds.Make writes its numeric id as a string.
 */
namespace VL2.ServerApi.Gifts;

public sealed class CampaignEpisode : GiftBase
{
    public string? episodeId;
}
