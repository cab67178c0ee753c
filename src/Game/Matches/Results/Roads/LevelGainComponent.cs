using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.UI.Components;

namespace VL2.Matches;

/// <summary>How far a match has led the player on the way to the next hero. Once all are there, it is the next level.</summary>
internal sealed class LevelGainComponent : RoadGainComponent
{
    private readonly int before, after;
    private readonly NextHero? next;
    private readonly LevelComponent level;
    private readonly PortraitComponent? face;

    /// <param name="before">The player's experience.</param>
    /// <param name="next">Whom they were waiting for at that time.</param>
    public LevelGainComponent(int before, int gained, NextHero? next)
        : this(before, gained, next, new(), next == null ? null : new PortraitComponent().Size(PictureSize, PictureSize)) { }

    private LevelGainComponent(int before, int gained, NextHero? next, LevelComponent level, PortraitComponent? face) : base(level, gained, face)
    {
        (this.before, after, this.next, this.level, this.face) = (before, before + gained, next, level, face);
        caption.SetText(next == null ? "Gain|Experience" : "Gain|NextHero", next?.level);
        if (next != null) face!.SetHero(next.hero.GetLook());
        level.SetLevel(Levels.GetLevelFromExperience(before));
        bar.SetValue(NextHero.GetProgress(next, before));
    }

    protected override float target => hasArrived ? 1 : NextHero.GetProgress(next, after);

    private bool hasLevel => Levels.GetLevelFromExperience(before) < Levels.GetLevelFromExperience(after);

    private bool hasArrived => next == null ? hasLevel : Levels.GetLevelFromExperience(after) >= next.level;

    protected override void Arrive()
    {
        if (!hasLevel) return;
        level.SetLevel(Levels.GetLevelFromExperience(after));
        level.Celebrate();
        if (next == null) bar.SetValue(NextHero.GetProgress(next, after));
        if (next == null || !hasArrived) return;
        face!.motion.Hop();
        caption.SetText("Gain|Joined");
    }
}
