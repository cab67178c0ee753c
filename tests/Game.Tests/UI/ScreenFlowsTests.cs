using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Flows;
using VL2.UI;
using VL2.UI.Popups;

namespace Game.Tests.UI;

public class ScreenFlowsTests
{
    private readonly Driver driver = new();

    /// <summary>Stands in for the game's own: the ways are found by name.</summary>
    private sealed class LoginScreen : Container
    {
        public InfoScreen? Tell(string text, Action<FunctionRoutes<InfoScreen>> onFunctionEnds)
            => FlowFunction(onFunctionEnds: onFunctionEnds, onParametersPass: (InfoScreen box) => box.OnParametersPass(MessageType.Info, text, []));

        protected override void BuildLayout(Ui ui) { }
    }

    [Fact]
    public void AScreenCallsAFunctionByItsWayAndHearsTheExit()
    {
        FunctionRoutes<InfoScreen>? routes = null;
        var box = WindowSystem.Show<LoginScreen>()!.Tell("Welcome", ended => routes = ended)!;
        Assert.Equal((4293448649u, 1834049258u), (box.arrival!.edge.from, box.arrival.edge.to));
        driver.Settle();
        driver.Click(box.GetNavigationDefault());
        Assert.Equal((box, 0), (routes?.window, routes?.exit));
    }
}
