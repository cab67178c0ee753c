namespace VL2.Gameplay.Modules.Environment;

public sealed class WaitTime : MapScrollerActionBase
{
    public float seconds;

    internal override bool Advance(MapScroller scroller) => scroller.values.time >= seconds;
}
