using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Scene;

namespace VL2.Gameplay.HUD;

/// <summary>The player's forges side by side. The new one is added to them, and all soldiers strike harder and are better protected.</summary>
internal sealed class TipSmithyItemComponent : TipItemComponent
{
    private const float AddTime = 0.5f;

    private readonly ImageComponent[] indicators;
    private readonly StatisticComponent value = new StatisticComponent().MinWidth(74);
    private readonly StatisticComponent delta = new StatisticComponent().MinWidth(74);
    private Player player;
    private float timer = float.PositiveInfinity;

    public TipSmithyItemComponent(GameplayComponent root, Point point) : base(root, point)
    {
        player = point.info.owner;
        var row = content.Add(new Group { layout = new LineLayout(false, 4, Align.Center) });
        indicators = [.. Enumerable.Range(0, root.battle.parameters.common.maxWeaponLevel)
            .Select(_ => row.Add(new ImageComponent { picture = "icon/forge" }.Size(26, 26)))];
        row = content.Add(new Group { layout = new LineLayout(false, 6) });
        row.Add(value);
        row.Add(delta);
    }

    public void ShowWeapons(Player player)
    {
        this.player = player;
        timer = 0;
        for (var i = 0; i < indicators.Length; i++) (indicators[i].active, indicators[i].alpha) = (i < player.values.smithies.smithyCount, 1);
        Write(player.values.smithies.currentWeaponLevel - (isComplete ? 0 : 1), countUp: false);
        Appear();
        if (!isComplete) indicators[player.values.smithies.smithyCount - 1].alpha = 0;
    }

    /// <summary>More forges than there are places for them make no better weapons.</summary>
    private bool isComplete => player.values.smithies.smithyCount > indicators.Length || player.values.smithies.currentWeaponLevel == 0;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (timer >= AddTime) return;
        timer += elapsed;
        if (timer < AddTime || isComplete) return;
        var added = indicators[player.values.smithies.smithyCount - 1];
        added.alpha = 1;
        added.Show(Appearance.Again);
        Write(player.values.smithies.currentWeaponLevel, countUp: true);
    }

    private void Write(int level, bool countUp)
    {
        var weapons = level > 0 ? player.buildings.GetBuildingInfo(PointInfo.Type.Smithy, level)?.parameters : null;
        value.SetPercent("icon/sword", Percent.Of(weapons?.damageGlobalPercent ?? 1), countUp);
        delta.SetPercent("icon/shield", Percent.Of(weapons?.shieldGlobalPercent ?? 1), countUp);
    }
}
