using KX;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The part of the profile with the player's progress in the campaign.</summary>
public sealed class BinData(BinDataRaw memory, Func<long> getOwner) : ISetInfo<ClientDataTO?>
{
    private ClientDataTO? data;

    public Campaign campaign { get; } = new(memory, getOwner);

    public bool SetInfo(ClientDataTO? info)
    {
        var hasChanged = DeepComparison.HasChanged(data, info);
        data = info;
        campaign.SetData(data?.campaign);
        return hasChanged;
    }
}
