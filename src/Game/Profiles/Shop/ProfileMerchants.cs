using VL2.ServerApi;
using static VL2.ServerApi.MerchantsShopResponseDataTO;
using static VL2.ServerApi.MerchantsShopResponseDataTO.ChallengeItemTO;

namespace VL2.Profiles;

/// <summary>Who sells something in the player's village for a while.</summary>
public sealed class ProfileMerchants
{
    /// <summary>He who comes with his cart every week.</summary>
    public const int Carter = 1;

    private Countdown time = new();
    private ChallengeItemTO[] all = [];

    public void SetInfo(MerchantsShopResponseDataTO data)
    {
        all = data.items ?? [];
        time = new(all.SelectMany(merchant => merchant.categories ?? []).Select(goods => (double)goods.endSeconds));
    }

    /// <summary>What a merchant has; nothing while they are elsewhere.</summary>
    public PackCategoryTO? Find(int merchant) => Array.Find(all, item => item.id == merchant)?.categories?.FirstOrDefault() is { items.Length: > 0 } goods ? goods : null;

    /// <summary>The reels of the merchant who has come with an event. None if nobody has.</summary>
    public SlotMachineTO? FindMachine(int number) => Array.Find(all, item => item.id == number)?.slotMachine;

    /// <summary>Until they leave.</summary>
    public long GetSeconds(PackCategoryTO goods) => time.GetSeconds(goods.endSeconds);

    public Ticked UpdateTick(float deltaTime) => time.Tick(deltaTime);
}
