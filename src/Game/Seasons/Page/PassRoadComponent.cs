using Stage.Windows;
using Stage.Windows.Components;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop.Boons;

namespace VL2.Seasons;

/// <summary>The road of the season's pass: a reward at each level for everybody, and a second one for who has the pass.</summary>
internal sealed class PassRoadComponent : SeasonRoadComponent
{
    private readonly CostButtonComponent level = new();
    private readonly ButtonComponent pass = new();

    public PassRoadComponent() : base("icon/season-key", "Resource|Pass")
    {
        var free = new FreeUseButtonComponent(FreeUse.PassPoints);
        free.SetIcon("icon/ticket");
        level.SetText("Season|NextStep");
        level.SetCallback(() => PurchasesManager.Buy(level, SeasonPassGoods.level!.id));
        foreach (var button in (ButtonComponent[])[free, level, pass]) AddButton(button);
    }

    public void UpdateInfo()
    {
        var (season, manager) = (SocialUtils.player.season, SeasonPassManager.instance);
        pass.active = season.hasPass || SeasonPassGoods.pass != null;
        pass.SetText(season.hasPass ? default : "Season|GetPass");
        pass.SetIcon(season.hasPass ? "icon/treasure" : default);
        pass.SetCallback(season.hasPass ? () => BoonScreen.Open(new PassBoon()) : () => WindowSystem.Show<SeasonPassScreen>());
        level.active = SeasonPassGoods.level != null;
        if (level.active) level.SetInfo(SeasonPassGoods.GetPrice(SeasonPassGoods.level!.priceGems));
        road.SetInfo([.. manager.steps.Select((step, index) => new RoadComponent.Step(step.points,
            GetReward(step.cargoFree, index, withPass: false), GetReward(step.cargoPass, index, withPass: true))), .. GetBonus()], SeasonPassManager.points);

        RoadComponent.Reward GetReward(CargoTO? cargo, int index, bool withPass)
            => new(cargo, SeasonPassManager.IsTaken(index, withPass), SeasonRoads.TakeAll, withPass && !season.hasPass);
    }

    /// <summary>The next of those that come again and again.</summary>
    private static IEnumerable<RoadComponent.Step> GetBonus()
    {
        if (SeasonPassManager.instance.FindBonus() is { } bonus)
            yield return new(bonus.to, new RoadComponent.Reward(bonus.reward, false, SeasonRoads.TakeAll), new RoadComponent.Reward(null, false, _ => { }));
    }
}
