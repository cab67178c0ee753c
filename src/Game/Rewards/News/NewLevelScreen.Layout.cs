using Stage.Windows;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Heroes;
using VL2.Matches;

namespace VL2.Rewards;

public sealed partial class NewLevelScreen
{
    private const float SheetWidth = 560;

    protected override void BuildLayout(Ui ui)
    {
        ui.Module(new BackgroundCloseable());
        ui.Root(new CelebrationComponent());
        var title = ui.Text("NewLevel|Title", TextRole.Title);
        title.textAlign = Stage.Drawing.TextAlign.Center;
        var sheet = ui.Panel(new GainsComponent());
        if (newHero != null) sheet.Add(new VisitorComponent(newHero, "NewLevel|Knock"));
        else if (NextHero.Find() is { } next) sheet.Add(new VisitorComponent(next.hero, "NewLevel|Next", next.level));
        ui.Root(ui.Column(
            new LevelStarComponent(before, level).Align(Align.Center), title,
            ui.Scroll(ui.Stack(sheet.Align(Align.Stretch, Align.Center))).MaxWidth(SheetWidth),
            ui.Centered(ui.NextButton(newHero == null ? "Reveal|Take" : "NewLevel|Open", default, Tag.Tag1)))
            .Margin(Theme.screenMargin));
    }
}
