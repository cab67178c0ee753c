using Stage.Animation;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay.Story;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Who plays and what is to be done, for matches that begin without any waiting: a banner comes down from each part of the players bar,
/// and goes back as soon as the player has something better to do than to read.
/// </summary>
internal sealed class IntroComponent : WindowComponent
{
    private const float ReadingTime = 3, TaskWidth = 800, Stiffness = 160, Damping = 0.75f;

    private readonly HUDScreen hud;
    private readonly PlayersBarComponent bar;
    private readonly WindowComponent covered;
    private readonly IntroBannerComponent[] banners;
    private readonly PanelComponent task = new() { padding = (22, 4, 22, 8) };
    private readonly float bottom;
    private Spring fall = new(0) { target = 1 };
    private float age;

    /// <param name="covered">Comes into view when the banners go.</param>
    /// <param name="belowBar">Free of all that belongs to the bar.</param>
    public IntroComponent(HUDScreen hud, PlayersBarComponent bar, WindowComponent covered, float belowBar)
    {
        (this.hud, this.bar, this.covered, bottom) = (hud, bar, covered, belowBar + IntroBannerComponent.ContentHeight);
        banners = [.. bar.parts.Select(part => Add(new IntroBannerComponent(part.player, belowBar, hud.gameplay.IsAlly(part.player))))];
        var rules = WinModeInfo.Find(battle.parameters.common.winMode, battle.mapHeader);
        Add(task).Add(new TextComponent { role = TextRole.Heading, textAlign = TextAlign.Center }).SetText(rules.description);
    }

    private Battle battle => hud.gameplay.battle;

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        Sound.Play("match/intro");
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (battle.status != Battle.Status.Started) return;
        age += elapsed;
        if (age > ReadingTime || hud.people.Any(person => person.gesture != null || person.hasGivenOrders)) fall.target = 0;
        fall.Step(elapsed, Stiffness, Damping);
        covered.alpha = float.Clamp(1 - fall.value, 0, 1);
        if (fall is { target: 0, value: < 0.05f }) (active, covered.alpha) = (false, 1);
        else ArrangeParts();
    }

    /// <summary>The bar's parts move while armies grow, and their banners with them.</summary>
    protected override void ArrangeParts()
    {
        var wanted = task.Measure(new(MathF.Min(TaskWidth, size.x - 2 * Theme.gap), size.y));
        var above = (fall.value - 1) * (bottom + wanted.y + Theme.gap);
        for (var i = 0; i < banners.Length; i++)
        {
            var part = bar.parts[i];
            banners[i].active = part.active;
            banners[i].Arrange(new(bar.position.x - position.x + part.position.x, above, part.size.x, bottom));
        }
        task.Arrange(new((size.x - wanted.x) / 2, above + bottom + Theme.smallGap, wanted.x, wanted.y));
    }
}
