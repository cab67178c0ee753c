using KX;
using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Database;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Rewards;

/// <summary>Announces a new level with its rewards, and a new hero if one joins.</summary>
public sealed class NewLevelScreen : Container
{
    private const float SheetWidth = 560, LowSheetWidth = 840;

    private int before, level;
    private Gain[] reward = [];
    private HeroInfo? newHero;
    private ButtonComponent next = null!;

    protected override bool alwaysEnds => true;

    /// <param name="before">The level that the flag shows first.</param>
    /// <param name="newHero">The hero who joins, shown here only as a silhouette; null if nobody joins.</param>
    public void OnParametersPass(int before, int level, CurrencyTO[] reward, HeroInfo? newHero)
        => (this.before, this.level, this.reward, this.newHero) = (before, level, [.. Gain.Of(reward)], newHero);

    public override void OnInit()
    {
        base.OnInit();
        var gains = Get<GainsComponent>()!;
        gains.active = reward.Length > 0;
        foreach (var gain in reward) gains.AddGain(new GainComponent(gain));
        next.SetCallback(() => Hide());
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Module(new BackgroundCloseable());
        ui.Root(new LightRaysComponent()).Shine(Theme.accent);
        ui.Root(new CelebrationComponent { hasRays = false });
        var title = ui.Text("NewLevel|Title", TextRole.Title);
        title.textAlign = Stage.Drawing.TextAlign.Center;
        var flag = new LevelFlagComponent(before, level).Align(Align.Center);
        WindowComponent news = newHero == null ? new NextHeroComponent { isPainted = false } : new JoiningHeroComponent(newHero);
        var gains = new GainsComponent();
        // A low screen has more room beside the rewards than below them.
        var (heading, sheet) = GainComponent.isHigh ? (ui.Column(flag, title), ui.Sheet(SheetWidth, gains, news))
            : (ui.Centered(flag, title.Align(Align.Center)).Align(Align.Center),
                ui.Sheet(LowSheetWidth, ui.Row(gains.Grow(), news.Grow().Align(Align.Center))));
        ui.Root(ui.Column(heading, sheet,
            ui.Centered(next = ui.NextButton(newHero != null ? "NewLevel|Open" : reward.Length > 0 ? "Reveal|Take" : "Common|Ok")))
            .Margin(Theme.screenMargin));
    }
}

/// <summary>A flag that first shows the player's previous level, and then the new one.</summary>
internal sealed class LevelFlagComponent : WindowComponent
{
    /// <summary>The maximum size of the flag, and its maximum share of the screen's height. The rewards need the remaining room.</summary>
    private const float Largest = 210, ShareOfHeight = 0.2f;

    private const float FirstLook = 0.35f;

    private readonly LevelComponent flag = new(TextRole.BigNumber);
    private readonly int level;
    private float toRise = FirstLook;

    public LevelFlagComponent(int before, int level)
    {
        this.level = level;
        Add(flag).SetLevel(before);
    }

    public override Vector2 Measure(Vector2 available) => Vector2.one * MathF.Min(Largest, WindowSystem.screen.height * ShareOfHeight);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (toRise <= 0 || window?.state != WindowState.Shown) return;
        toRise -= Frame.UnscaledDeltaTime;
        if (toRise > 0) return;
        flag.SetLevel(level);
        flag.Celebrate();
    }
}

/// <summary>A new hero who waits at the door, shown as a silhouette.</summary>
internal sealed class JoiningHeroComponent : WindowComponent
{
    private const float PictureSize = 84;

    public JoiningHeroComponent(HeroInfo hero)
    {
        layout = LineLayout.Row(Theme.gap);
        var shape = new ImageComponent { picture = hero.GetIconResource(IconSize.Normal), color = Theme.outline };
        Add(shape.Size(PictureSize, PictureSize));
        Add(new TextComponent { role = TextRole.Strong, maxLines = 3, bestFit = true }.Grow().Align(Align.Center))
            .SetText("NewLevel|Knock");
    }
}
