using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Profiles;
using VL2.UI.Components;

namespace VL2.Rewards;

public sealed partial class NewLevelScreen
{
    private const float SheetWidth = 560;

    private ButtonComponent next = null!;

    protected override void BuildLayout(Ui ui)
    {
        ui.Module(new BackgroundCloseable());
        ui.Root(new LightComponent()).Shine(Theme.accent);
        ui.Root(new CelebrationComponent { hasRays = false });
        var title = ui.Text("NewLevel|Title", TextRole.Title);
        title.textAlign = Stage.Drawing.TextAlign.Center;
        var star = new LevelStarComponent(before, level).Align(Align.Center);
        WindowComponent news = newHero == null ? new NextHeroComponent { isPainted = false } : new VisitorComponent(newHero);
        ui.Root(ui.Column(
            // Beside what explains the gains.
            GainComponent.isRoomy ? ui.Column(star, title) : ui.Centered(star, title.Align(Align.Center)).Align(Align.Start),
            ui.Sheet(SheetWidth, new GainsComponent(), news),
            ui.Centered(next = ui.NextButton(newHero == null ? "Reveal|Take" : "NewLevel|Open")))
            .Margin(Theme.screenMargin));
    }
}
