using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Heroes;

namespace VL2.Matches;

/// <summary>The shortest way into a battle, with whoever is there. Whoever has left others too often sees how long they have to wait.</summary>
public sealed class PlayComponent : ButtonComponent
{
    public const float Width = 250;

    private const float FaceSize = 120;

    private readonly PortraitComponent face = new();
    private HeroInfo? hero;
    private int secondsLeft;

    public PlayComponent()
    {
        (kind, layout) = (ButtonKind.Next, new LineLayout(true, 0, Stage.Windows.Align.Center));
        Insert(0, face.Size(FaceSize, FaceSize).Align(Stage.Windows.Align.Center));
        label.role = TextRole.Title;
        SetText("Match|Play");
        this.Width(Width);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        ShowBreak(MultiplayerBreak.secondsLeft);
        if (hero == HeroesManager.instance.leader) return;
        if (hero != null) face.motion.Hop();
        face.SetHero(hero = HeroesManager.instance.leader);
    }

    private void ShowBreak(int seconds)
    {
        if (seconds == secondsLeft) return;
        secondsLeft = seconds;
        SetEnabledState(seconds == 0);
        if (seconds == 0) SetText("Match|Play");
        else SetText("Match|PlayAgainIn", $"{seconds / 60}:{seconds % 60:00}");
    }
}
