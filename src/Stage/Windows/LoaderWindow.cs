using KX.Engine;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace Stage.Windows;

/// <summary>
/// The plain loader: it covers everything at once, but only who has to wait for a while sees it: a shade, and a ring of dots that runs round.
/// </summary>
public sealed class LoaderWindow : LayoutWindow
{
    /// <summary>Seconds. Most answers come earlier, and nobody wants to see the screen flicker.</summary>
    private const float Patience = 0.3f;

    private float waited;

    protected override void BuildLayout(Ui ui) { }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var before = waited;
        waited += Frame.UnscaledDeltaTime;
        if (before < Patience && waited >= Patience) AddPart(new PopupComponent(200, new WaitingComponent().Align(Align.Center)));
    }
}
