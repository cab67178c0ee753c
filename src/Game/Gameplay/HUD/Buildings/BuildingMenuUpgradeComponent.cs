using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.HUD;

/// <summary>Offers the next level of a building, and shows its current values and what it would gain.</summary>
internal sealed class BuildingMenuUpgradeComponent : BuildingMenuItemComponent
{
    private readonly ListComponent statistics = new() { template = () => new StatisticComponent().Grow(), layout = LineLayout.Row(4) };

    /// <summary>Explains what the numbers don't show, such as slow recruiting.</summary>
    private readonly TextComponent remark = new() { role = TextRole.Small, maxLines = 1, bestFit = true };

    public BuildingMenuUpgradeComponent(InputAction action, PlayerInput playerInput) : base(action, playerInput)
    {
        if (isShort) return;
        Add(statistics);
        Add(remark);
    }

    public override void Init(Player owner, PointInfo point)
    {
        base.Init(owner, point);
        if (isShort) return;
        var now = BuildingStatistics.Find(owner, point.parameters);
        var next = point.parameters.GetUpgrade(owner.heroInfo) is { } upgrade ? BuildingStatistics.Find(owner, upgrade) : now;
        var isLesson = owner.battle.setup.isLesson; // a lesson leaves out a defence that stays at the normal 100%
        (Statistic now, Statistic next)[] told = [.. now.Zip(next).Where(pair => !isLesson || !pair.First.isDefault || !pair.Second.isDefault)];
        statistics.Fill<StatisticComponent>(told.Length, (item, i) => item.SetValue(told[i].now, told[i].next));
        ShowRemark(point);
    }

    /// <summary>The next level. A building of the highest level offers itself, so that its numbers are still shown.</summary>
    protected override BuildingInfo? FindOffered(Player owner, PointInfo point)
        => point.parameters.GetUpgrade(owner.heroInfo) is { } next ? owner.buildings.GetBuildingInfo(next.type, next.level) : point.buildingInfo;

    protected override void Describe(Player owner, BuildingParametersInfo offered)
    {
        title.SetText("Building|Level", offered.level, owner.buildings.GetMaxBuildingLevel(offered.type));
        DescribeUse("Building|Room", owner.buildings.GetRoom(offered));
    }

    /// <summary>Shows why a building gets fewer recruits, or for a forge that its next level doesn't make the weapons stronger.</summary>
    private void ShowRemark(PointInfo point)
    {
        var shortage = RecruitShortage.Find(point);
        var canGrow = canBeBuilt && point.parameters.GetUpgrade(point.owner.heroInfo) != null;
        if (point.type == PointInfo.Type.Smithy && canGrow) remark.SetText("Building|SameWeapons");
        else remark.SetText(shortage.reason, shortage.perMinute, BuildingStatistics.GetRecruitsPerMinute(point.parameters));
        remark.active = remark.text.Length > 0;
    }
}
