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

    public PassRoadComponent() : base("icon/season-key", "Season|PassRoad")
    {
        var free = new FreeUseButtonComponent(FreeUse.PassPoints);
        free.SetIcon("icon/ticket");
        level.SetText("Season|NextStep");
        level.SetCallback(() => PurchasesManager.Buy(level, SeasonPassGoods.level!.id));
        foreach (var button in (ButtonComponent[])[free, level, pass]) AddButton(button);
    }

    public void UpdateInfo()
    {
        var season = SocialUtils.player.season;
        pass.active = season.hasPass || SeasonPassGoods.pass != null;
        pass.SetText(!season.hasPass ? "Season|GetPass" : SeasonPassGoods.nextPass != null ? "Season|NextPass" : default);
        pass.SetIcon(season.hasPass ? "icon/season-key" : default);
        pass.SetCallback(season.hasPass ? () => BoonScreen.Open(new PassBoon()) : () => WindowSystem.Show<SeasonPassScreen>());
        level.active = SeasonPassGoods.level != null;
        if (level.active) level.SetInfo(SeasonPassGoods.level!.price!);
        road.SetInfo(SeasonPassManager.instance.road.Show(SeasonRoads.TakeAll), SeasonPassManager.points);
    }
}
