/*
 * Shows pictures of the heroes beside the scrolling credits, with the leading hero's village as
 * the background. BuildLayout creates the parts, and OnShowBegin fills in the village and the
 * sections whenever the window begins to show. The pictures change on their own timer, while the
 * credits component hides the window once its list has scrolled past.
 */
using KX.Content;
using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Profiles;
using VL2.UI;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.User;

/// <summary>The credits. The window closes after the last name.</summary>
public sealed class CreditsScreen : Container
{
    private const float HeroSize = 330, NamesWidth = 520;

    private readonly PlayerVillage village = new();

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        village.SetOwner(int.MaxValue, HeroesManager.instance.leader);
        // Relies on BuildLayout having added the component, since a missing one would fail here.
        Get<CreditsComponent>()!.SetInfo(CreditsManager.GetTitles());
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        var heroes = new SpriteAnimation { frames = FindHeroes() }.Size(HeroSize, HeroSize).Align(Align.Start, Align.End)
            .Margin((0, 0, 0, -Theme.screenMargin));
        var names = ui.Panel(new CreditsComponent().Grow()).Width(NamesWidth).Padding((Theme.gap, Theme.line, Theme.gap, Theme.gap));
        ui.Page("Credits|Title", ui.Row(heroes, ui.Spacer(), names)).Back(new BackButtonComponent()).Land(village);
    }

    private static PictureId[] FindHeroes() => [.. DatabaseManager.GetFiltered<HeroInfo>().Select(hero => hero.GetIconResource(IconSize.Large))];
}

/// <summary>Shows several pictures in turn.</summary>
internal sealed class SpriteAnimation : WindowComponent
{
    private readonly ImageComponent image = new();
    private float animationTimer;
    private int frame;

    public SpriteAnimation() => Add(image);

    public PictureId[] frames { get; init; } = [];

    /// <summary>Seconds for which each picture is shown.</summary>
    public float speed { get; init; } = 2;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        // Without frames, the remainder below would divide by zero and the final lookup would be
        // out of range.
        if (frames.Length == 0) return;
        animationTimer += Frame.UnscaledDeltaTime;
        if (animationTimer >= speed)
        {
            // Goes back to the first picture after the last: with 3 frames, the index runs 0, 1,
            // 2, 0.
            frame = (frame + 1) % frames.Length;
            animationTimer = 0;
            image.motion.Hop();
        }
        // Set on every update, so the first picture appears at once, without waiting for the timer
        // or hopping.
        image.picture = frames[frame];
    }
}
