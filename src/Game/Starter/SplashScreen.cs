using KX;
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Online;
using VL2.Views;

namespace VL2.Starter;

/// <summary>
/// The splash screen: the village in the morning with the game's name on a sign. If loading takes long, it also shows the progress, or a button to
/// return from another player's server.
/// </summary>
public sealed class SplashScreen : LayoutWindow
{
    /// <summary>The ratio of the landscape's width to the screen's, which places the mill beside the sign.</summary>
    private const float ShownLand = 1.23f;

    /// <summary>
    /// The width of the gate's two boards, and the distance of the upper one from the bottom of the screen. The upper board shows the current step of
    /// loading, and the lower one the progress or the button.
    /// </summary>
    private const float BarWidth = 400, UpperBoard = 68;

    private static readonly SeasonLand morning = new() { sky = Color.Parse("#f6d79e") };

    private readonly double start = Frame.RealTime;
    private readonly PlayerVillage village = new(morning) { clearing = (0.28f, 0.601f) }; // leaves space for the sign and the hero
    private TextComponent caption = null!;
    private ProgressComponent progress = null!;
    private ButtonComponent home = null!;
    private float howFar;

    public SplashScreen() => showsAtOnce = true;

    /// <summary>Seconds until the progress is shown.</summary>
    public double progressDelay { get; set; } = 0.7;

    /// <summary>Seconds until the button to return from another player's server is shown.</summary>
    public double returnButtonDelay { get; set; } = 4;

    /// <param name="what">The current step. An empty key keeps the previous text.</param>
    public void ShowProgress(LocalizationKey what, float howFar)
    {
        if (!what.IsNone()) caption.SetText(what);
        if (howFar <= this.howFar) return;
        this.howFar = howFar;
        progress.AnimateTo(howFar);
    }

    /// <summary>Fills a part of the remaining bar after each step of the login, because the duration of the next step is unknown.</summary>
    public void Advance() => ShowProgress(default, howFar + (1 - howFar) / 4);

    public override void OnInit()
    {
        base.OnInit();
        home.SetCallback(EmbeddedServerFallback.RestartAtHome);
        home.active = false;
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        Add(village);
        village.SetOwner(level: 9, Color.Parse("#d23c40"));
        caption = ui.Text(default, TextRole.Button);
        caption.textAlign = TextAlign.Center;
        ui.Root(ui.Stack(new GameTitleComponent(),
            caption.Width(BarWidth).Align(Align.Center, Align.End).Margin((0, 0, 0, UpperBoard)),
            ui.Stack(progress = ui.Progress().Align(Align.Stretch, Align.Center), home = ui.Button("Server|PlayHere").Align(Align.Center))
                .Size(BarWidth, UpperBoard).Align(Align.Center, Align.End)));
    }

    protected override void ArrangeParts()
    {
        base.ArrangeParts();
        village.size = new(size.x * ShownLand, size.y);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        home.active = Frame.RealTime - start > returnButtonDelay;
        caption.active = Frame.RealTime - start > progressDelay;
        progress.active = caption.active && !home.active; // there is room for only one: the progress or the button
    }
}

/// <summary>The sign with the game's name, the hero below it, and the gate in front of the hero, all centred on one axis.</summary>
internal sealed class GameTitleComponent : WindowComponent
{
    private const float GateWidth = 560, GateHeight = 140;

    /// <summary>The maximum sizes of the sign and the hero.</summary>
    private const float MaxSignWidth = 580, MaxHeroSize = 400;

    /// <summary>
    /// Distances from the top of the sign, as shares of its width: to the lower edge of the boards, to the centre of the name, and to the lower end
    /// of the posts.
    /// </summary>
    private const float Boards = 0.405f, Name = 0.235f, Posts = 740 / 640f;

    /// <summary>How much of the hero the gate covers.</summary>
    private const float Overlap = 48;

    private readonly ImageComponent sign = new() { picture = "nature/near-sign" }, gate = new() { picture = "nature/near-gate" };
    private readonly TextComponent words = new() { role = TextRole.Logo, maxLines = 1, bestFit = true, textAlign = TextAlign.Center };
    private readonly HeroFigure hero = new() { picture = "hero/marshal", interest = new(0, -0.7f) };

    public GameTitleComponent()
    {
        words.SetText("Start|Title");
        Add(sign);
        Add(words);
        Add(hero);
        Add(gate);
    }

    protected override void ArrangeParts()
    {
        var ground = size.y - GateHeight + Overlap;
        var width = MathF.Min(MaxSignWidth, ground);
        var heroSize = MathF.Min(MaxHeroSize, ground - width * Boards);
        var top = ground - heroSize - width * Boards;
        Put(sign, top, new(width, width * Posts));
        var written = words.Measure(new(width * 0.79f, width * 0.34f));
        Put(words, top + width * Name - written.y / 2, written);
        Put(hero, ground - heroSize, new(heroSize, heroSize));
        Put(gate, size.y - GateHeight, new(GateWidth, GateHeight));
    }

    /// <summary>Centres a component horizontally.</summary>
    private void Put(WindowObject part, float y, Vector2 size) => part.Arrange(new((this.size.x - size.x) / 2, y, size.x, size.y));
}
