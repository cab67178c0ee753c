using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Shop;

/// <summary>What there is to say of a product, written below what it stands on.</summary>
internal sealed class ProductWordsComponent : WindowComponent
{
    private const float Height = 54, LowHeight = 28, BarHeight = 27;

    private readonly TextComponent title = MakeLine(), note = MakeLine(), left = MakeLine();
    private readonly CollectedComponent collected = new();
    private readonly WareComponent ware;

    /// <param name="ware">It is arranged before this.</param>
    public ProductWordsComponent(WareComponent ware)
    {
        this.ware = ware;
        layout = new LineLayout(true, 0, Align.Center);
        foreach (var line in (WindowObject[])[title, collected.MinHeight(BarHeight), note, left]) Add(line);
    }

    /// <summary>Those of products beside each other take the same room, however much there is to say. So the goods above stand on one line.</summary>
    public static float height => WindowSystem.isLow ? LowHeight : Height;

    public bool isAlone { get; set; }

    public void SetInfo(Product product, string name, CargoTO? toCollect)
    {
        title.SetValue(name);
        note.active = product.note != null;
        product.note?.Invoke(note);
        left.active = product.countLeft > 0 && !product.isSold;
        left.SetText("Shop|CountLeft", product.countLeft);
        collected.active = collected.SetInfo(toCollect);
        ShowTitle();
    }

    public override Vector2 Measure(Vector2 available)
    {
        ShowTitle();
        var wanted = base.Measure(available);
        return isAlone ? wanted : wanted with { y = height };
    }

    protected override void ArrangeParts()
    {
        ShowTitle();
        base.ArrangeParts();
    }

    /// <summary>Where there is room for a single line, the last one tells the most.</summary>
    private void ShowTitle()
        => title.active = title.text != "" && !ware.bearsName && !(WindowSystem.isLow && (collected.active || note.active || left.active));

    private static TextComponent MakeLine() => new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
}
