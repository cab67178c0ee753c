using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Heroes;

namespace VL2.Matches;

/// <summary>The shortest way into a battle, with whoever is there.</summary>
public sealed class PlayComponent : ButtonComponent
{
    public const float Width = 250;

    private const float FaceSize = 120;

    private readonly PortraitComponent face = new();
    private HeroInfo? hero;

    public PlayComponent()
    {
        (kind, layout) = (ButtonKind.Next, new LineLayout(true, 0, Stage.Windows.Align.Center));
        Insert(0, face.Size(FaceSize, FaceSize).Align(Stage.Windows.Align.Center));
        SetText("Match|Play");
        this.Width(Width);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (hero == HeroesManager.instance.leader) return;
        if (hero != null) face.motion.Hop();
        face.SetHero(hero = HeroesManager.instance.leader);
    }
}
