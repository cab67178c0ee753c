using KX.Engine;
using Stage.Windows;
using Stage.Windows.Layout;

namespace VL2.Gallery.Scenes;

/// <summary>
/// A large button that shows a large picture when pressed. Tests whether real input reaches the program, and whether its result reaches the screen.
/// </summary>
internal sealed class InputTestScene : LayoutWindow
{
    [GalleryScene("input/press")]
    public static void Open() => WindowSystem.Show<InputTestScene>();

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        Log.Info("Waiting for a press");
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        var answer = ui.Image("icon/check").Size(300, 300).Align(Align.Start, Align.Start);
        var button = ui.NextButton().Size(400, 200).Align(Align.Center, Align.Center);
        button.SetValue("Press me");
        button.SetCallback(() =>
        {
            answer.Show();
            Log.Info("Pressed");
        });
        answer.showOnStart = false;
        ui.Root(ui.Stack(button, answer));
    }
}
