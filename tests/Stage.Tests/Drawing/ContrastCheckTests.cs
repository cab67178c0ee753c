using KX.Engine;
using Stage.Drawing;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;

namespace Stage.Tests.Drawing;

public class ContrastCheckTests
{
    private sealed class Board : LayoutWindow
    {
        public readonly TextComponent text = new() { role = TextRole.Small };

        protected override void BuildLayout(UiBuilder ui) => ui.Root(new PanelComponent(PanelKind.Wood)).Add(text);
    }

    /// <summary>Light letters have a thin dark outline, but that doesn't make pale ones easier to read.</summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(0.75f, 1)]
    public void PaleSmallTextOnWoodIsReportedAsLowContrast(float alpha, int expected)
    {
        var driver = new Driver();
        var text = WindowSystem.Show<Board>()!.text;
        text.color = Theme.chalk.WithAlpha(alpha);
        text.SetValue("Over in 17 days");
        driver.Settle();
        using var pictures = new Pictures(ContentFolder.Of("pictures"));
        Assert.Equal(expected, driver.FindLowContrastTexts(pictures).Count);
    }
}
