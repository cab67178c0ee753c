using VL2.ServerApi;
using static VL2.ServerApi.FairDataTO;

namespace VL2.Profiles;

/// <summary>What the shop has today, and what the player has bought of it.</summary>
public sealed class ProfileShop
{
    private Countdown time = new();

    public FairDataTO data { get; private set; } = new();

    /// <summary>What is always sold, such as passes, skins and premium, and what of it the player has.</summary>
    public UserShopTO products { get; internal set; } = new();

    public void SetInfo(FairDataTO data)
    {
        this.data = data;
        time = new(
        [
            data.validSec, data.daily?.endSeconds ?? 0,
            .. (data.weekly?.challengePoints ?? []).Select(offer => (double)offer.secs),
            .. (data.cooldownSale?.items ?? []).Select(offer => (double)offer.endSeconds),
        ]);
    }

    /// <summary>What such a product costs; nothing if it isn't sold.</summary>
    public CostTO[] GetPrice(long product)
        => int.TryParse(products.inApps?.FirstOrDefault(item => item.id == $"{product}")?.price, out var gems) ? new CostResources(gold: 0, gems).ToCostArray() : [];

    /// <summary>Gold for so many more. Each that is bought today makes the next one dearer.</summary>
    public int GetPrice(CardTO card, int count = 1) => GetPrice(data.cardStepGold, card.step, count);

    /// <inheritdoc cref="GetPrice(CardTO, int)"/>
    public int GetPrice(SoulTO soul, int count = 1) => GetPrice(data.soulStepGold, soul.step, count);

    /// <summary>For exactly so much gold; nothing if nobody sells it.</summary>
    public CostTO[] GetGoldPrice(int gold) => new CostResources(gold: 0, ExactGold.GetGems(gold, data.gemsPerGold)).ToCostArray();

    /// <summary>What is left of a time that came with the shop.</summary>
    public long GetSeconds(long seconds) => time.GetSeconds(seconds);

    /// <summary>Gems for not waiting until something can be bought again, for each minute that has begun.</summary>
    public int GetGemsPrice(CooldownSaleTO.CooldownSaleItemTO item)
        => (data.cooldownSale?.costGemsForMinute ?? 0) * (int)double.Ceiling(GetSeconds(item.endSeconds) / 60.0);

    public Ticked UpdateTick(float deltaTime) => time.Tick(deltaTime);

    private static int GetPrice(int step, int bought, int count) => step * ((bought * count) + (count * (count + 1) / 2));
}
