namespace VL2.Gameplay.Modules.Environment;

/// <summary>Goes on at another step of the script. One that lies before lets it begin anew from there.</summary>
public sealed class GotoStep : MapScrollerActionBase
{
    /// <summary>The number of the other step, counted from 0.</summary>
    public int step;

    internal override bool Advance(MapScroller scroller) => true;

    internal override int FindNext(int own) => step;
}
