namespace VL2.Gameplay.Modules.Environment;

/// <summary>
/// A step of the script by which a battle wanders over a map of several screens. All matches share it: what it has to remember stands in
/// the <see cref="MapScroller.Values"/>.
/// </summary>
public abstract class MapScrollerActionBase
{
    /// <summary>Called in each tick, from the one in which the turn has come to this step.</summary>
    /// <returns>Whether the step is done.</returns>
    internal abstract bool Advance(MapScroller scroller);

    /// <param name="own">The place of this step in the script.</param>
    internal virtual int FindNext(int own) => own + 1;
}
