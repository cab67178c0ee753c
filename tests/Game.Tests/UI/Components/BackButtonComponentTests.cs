using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using VL2.UI.Components;

namespace Game.Tests.UI.Components;

public class BackButtonComponentTests
{
    private readonly Driver driver = new();

    private sealed class Page : LayoutWindow
    {
        public bool canMoveBack = true;
        public int backActions;

        public override bool CanMoveBack() => canMoveBack;
        public override void OnBackButtonAction() => backActions++;

        protected override void BuildLayout(UiBuilder ui) => ui.Root(new BackButtonComponent { name = "back" });
    }

    [Fact]
    public void APressAndTheBackKeyLeadBack()
    {
        var pressed = WindowSystem.Show<Page>()!;
        driver.Click("back");
        Assert.Equal((false, 0), (pressed.isOnScreen, pressed.backActions));

        var left = WindowSystem.Show<Page>()!;
        driver.Settle();
        driver.Key(Key.Escape);
        Assert.Equal((false, 1), (left.isOnScreen, left.backActions));
    }

    [Fact]
    public void BackKeyClosesOnlyTopmostWindowIfItAllows()
    {
        var below = WindowSystem.Show<Page>()!;
        var above = WindowSystem.Show<Page>(page => page.canMoveBack = false)!;
        driver.Settle();
        driver.Key(Key.Escape);
        Assert.True(below.isOnScreen && above.isOnScreen);
        above.canMoveBack = true;
        driver.Key(Key.Escape);
        Assert.Equal((true, false, 0), (below.isOnScreen, above.isOnScreen, below.backActions));
    }
}
