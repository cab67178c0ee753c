using SkiaSharp;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Heroes;
using VL2.Profiles;

namespace Game.Tests.Heroes;

public class HeroPortraitComponentTests
{
    private const int Side = 100, Width = 400;

    private readonly Driver driver = new();

    private sealed class Row : LayoutWindow
    {
        public readonly HeroPortraitComponent portrait = new(Side);

        protected override void BuildLayout(UiBuilder ui) => ui.Root(portrait.Size(Width, Side).Align(Align.Center));
    }

    /// <summary>An icon beside a portrait would seem to belong to the next one.</summary>
    [Fact]
    public void IconsStayOnThePortraitInWideLayout()
    {
        var pictures = GameContent.Load();
        var portrait = WindowSystem.Show<Row>()!.portrait;
        portrait.SetHero(HeroesManager.GetItems().First());
        driver.Settle();
        using var plain = driver.Draw(pictures);
        portrait.award = "icon/coin";
        portrait.SetGrowth(number: 1240, canGrow: true, victoriesToRank: 3);
        using var signed = driver.Draw(pictures);

        var changed = Enumerable.Range(0, plain.Width).Where(x => Enumerable.Range(0, plain.Height).Any(y => Differ(plain, signed, x, y))).ToArray();
        var middle = portrait.placeOnStage.center.x;
        Assert.InRange(changed.First(), middle - Side / 2 - 2, middle);
        Assert.InRange(changed.Last(), middle, middle + Side / 2 + 2);
    }

    private static bool Differ(SKBitmap one, SKBitmap other, int x, int y) => one.GetPixel(x, y) != other.GetPixel(x, y);
}
