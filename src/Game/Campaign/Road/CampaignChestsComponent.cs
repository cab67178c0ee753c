using KX;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI.Components;

namespace VL2.Campaign;

/// <summary>Shows the progress to the next reward for a campaign's medals. A press opens the list of all rewards.</summary>
internal sealed class CampaignChestsComponent : ButtonComponent
{
    private const float ChestSize = 44;

    /// <summary>The least screen width at which the chest is shown beside the number.</summary>
    private const float MinWidth = 1000;

    private readonly CampaignMapInfo campaign;
    private readonly PortraitComponent chest = new();

    public CampaignChestsComponent(CampaignMapInfo campaign)
    {
        this.campaign = campaign;
        active = campaign.showChests;
        SetIcon("icon/medal");
        purpose = () => ("Campaign|Road", Describe());
        Add(chest.Size(ChestSize, ChestSize).Align(Align.Center));
        SetCallback(() => CampaignRewardRoad.Show(campaign));
        this.Follow(Refresh, CallbackEventType.BinDataChanged);
    }

    public override Vector2 Measure(Vector2 available)
    {
        chest.active = !chest.picture.isEmpty && WindowSystem.screen.width >= MinWidth;
        return base.Measure(available);
    }

    private void Refresh()
    {
        var rewards = new CampaignRewards(campaign);
        SetValue($"{rewards.medals}/{rewards.goal}");
        var reward = rewards.nextChest?.cargo is { } cargo ? GameResourcesManager.Get(cargo) : null;
        if (reward is { type: GiftType.Hero, subject: HeroInfo hero }) chest.SetHero(hero.GetLook());
        else chest.SetThing(reward?.GetIcon() ?? default);
    }

    /// <summary>Returns what the next medals bring, and how to win medals.</summary>
    private string Describe()
    {
        var text = Localization.Get("Campaign|MedalsText");
        if (new CampaignRewards(campaign).nextChest is not { cargo: { } cargo } chest) return text;
        var key = (GiftType)cargo.type == GiftType.Hero ? "Campaign|NextHero" : "Campaign|NextReward";
        return $"{Localization.Get(key, chest.stars, GameResourcesManager.Get(cargo).GetTitle())}\n{text}";
    }
}
