using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Managers;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>One side of an attack: how many there are, how well each of them fights, and below that what it comes from.</summary>
internal sealed class AttackParametersPanelItem : WindowComponent
{
    private readonly ImageComponent unit = new();
    private readonly TextComponent totalValue = new() { role = TextRole.Number };
    private readonly StatisticComponent strength = new();
    private readonly ListComponent sources = new()
    {
        template = () => new StatisticComponent().Size(76, 26), layout = new LineLayout(false, 8, Align.Center),
    };
    private (Player?, int?, decimal) shown;

    public AttackParametersPanelItem()
    {
        layout = new LineLayout(true, 2);
        var row = Add(new Group { layout = new LineLayout(false, 4) }).Align(Align.Center);
        row.Add(unit.Size(38, 38).Align(Align.Center));
        // Of fixed sizes: the numbers change all the time, and the board must not shake.
        row.Add(totalValue.Size(56, 36).Align(Align.Center));
        row.Add(strength.Size(80, 30).Align(Align.Center));
        Add(sources);
    }

    /// <param name="value">None while it is a secret.</param>
    /// <param name="factors">What makes its units stronger, each with a picture. Those of 1 change nothing.</param>
    public void SetInfo(Player player, int? value, PictureId icon, decimal total, params ReadOnlySpan<(PictureId icon, decimal factor)> factors)
    {
        if (shown == (player, value, total)) return;
        shown = (player, value, total);
        (unit.picture, unit.ownerColor) = (player.GetSoldier().picture, player.info.GetPalette()!.flagColor);
        totalValue.SetValue(value?.ToString() ?? "?");
        strength.SetPercent(icon, Percent.Of((float)total));
        sources.BeginLoad();
        foreach (var (source, factor) in factors)
            if (factor > 1) sources.AddItem<StatisticComponent>().SetPercent(source, Percent.Of((float)factor));
        sources.EndLoad();
        sources.active = sources.Count > 0 && UsersManager.instance.settings.drawTipsVillagesParameterSource;
    }
}
