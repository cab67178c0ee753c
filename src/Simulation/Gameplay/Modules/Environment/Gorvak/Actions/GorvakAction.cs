using KX;
using KX.Content;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>Something that the giant does. All matches share the record.</summary>
public abstract class GorvakAction
{
    /// <summary>How many beacons the player has to hold before the giant does it.</summary>
    public int minimumDominationPointsCount;

    /// <summary>The seconds until he does anything else, from the end of this action on.</summary>
    public float nextActionTimeout;

    /// <summary>How he moves meanwhile.</summary>
    public StateAnimationSequenceConfig.State movement = StateAnimationSequenceConfig.State.Cast;

    /// <summary>What shines in his hands.</summary>
    public Color glow = Color.white;

    /// <summary>What will come of it, as a sign at the buildings that he means.</summary>
    public PictureId icon;

    /// <summary>What he says while he works on it.</summary>
    public LocalizationKey says;

    internal virtual void OnLoad(GorvakBoss gorvak) { }

    internal virtual bool CanStart(GorvakBoss gorvak)
        => minimumDominationPointsCount <= 0 || gorvak.CountBeacons(gorvak.player) >= minimumDominationPointsCount;

    /// <summary>Chooses where it will happen, if that is at certain buildings.</summary>
    /// <returns>False when there is no such building: then he thinks of something else.</returns>
    internal virtual bool Aim(GorvakBoss gorvak, ref GorvakTargets targets) => true;

    /// <returns>Whether anything has come of it.</returns>
    internal abstract bool Execute(GorvakBoss gorvak, in GorvakTargets targets);
}
