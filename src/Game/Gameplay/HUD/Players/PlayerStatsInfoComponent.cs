using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Gameplay.HUD;

/// <summary>Who a player is, and what each level of morale does for an army. That of the player stands out.</summary>
internal sealed class PlayerStatsInfoComponent : PanelComponent
{
    private const float Width = 400, StarSize = 22, PortraitSize = 44;

    private readonly Player player;
    private readonly Group[] levels;

    public PlayerStatsInfoComponent(Player player)
    {
        this.player = player;
        (layout, padding) = (new LineLayout(true, 2), (20, 10, 20, 16));
        if (player.heroInfo != null) Add(CreateName());
        Add(new TextComponent { role = TextRole.Strong }).SetText("Morale|Title");
        Add(new TextComponent { role = TextRole.Small }.MaxWidth(Width).Margin((0, 0, 0, 6))).SetText("Morale|Text");
        levels = [.. Enumerable.Range(0, player.battle.morale.levelsCount).Select(level => Add(CreateRow(level)))];
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var reached = (int)player.morale.GetMoraleStarsCount();
        for (var i = 0; i < levels.Length; i++) levels[i].alpha = i == reached ? 1 : 0.4f;
    }

    private Group CreateName()
    {
        var row = new Group { layout = new LineLayout(false, Theme.smallGap) };
        row.Add(new ImageComponent { picture = player.heroInfo!.iconResource }.Size(PortraitSize, PortraitSize));
        row.Add(new TextComponent { role = TextRole.Heading }.Align(Align.Center)).SetValue(player.GetName());
        return row;
    }

    private Group CreateRow(int level)
    {
        var row = new Group { layout = new LineLayout(false, 12) };
        var stars = row.Add(new Group { layout = new LineLayout(false, 0) }.Size((player.battle.morale.levelsCount - 1) * StarSize, StarSize + 4));
        for (var i = 0; i < level; i++) stars.Add(new ImageComponent { picture = "morale/star" }.Size(StarSize, StarSize).Align(Align.Center));
        var info = player.battle.morale.GetLevelInfo(level);
        Show("icon/sword", info.damagePercent);
        Show("icon/shield", info.shieldPercent);
        Show("icon/speed", info.speedPercent);
        return row;

        void Show(PictureId icon, float factor) => row.Add(new StatisticComponent().Grow()).SetPercent(icon, Percent.Of(factor));
    }
}
