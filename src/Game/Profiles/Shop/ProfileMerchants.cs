using VL2.ServerApi;
using static VL2.ServerApi.MerchantsShopResponseDataTO;
using static VL2.ServerApi.MerchantsShopResponseDataTO.ChallengeItemTO;

namespace VL2.Profiles;

/// <summary>The merchants who have come with events.</summary>
public sealed class ProfileMerchants
{
    private ChallengeItemTO[] all = [];

    public void SetInfo(MerchantsShopResponseDataTO data) => all = data.items ?? [];

    /// <summary>The reels of the merchant who has come with an event. None if nobody has.</summary>
    public SlotMachineTO? FindMachine(int number) => Array.Find(all, item => item.id == number)?.slotMachine;
}
