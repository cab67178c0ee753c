namespace VL2.Gameplay.Modules.Environment;

/// <summary>Plays the script by which a battle wanders over a map of several screens.</summary>
public sealed class MapScroller(Module environment)
{
    public ref Values values => ref environment.values.scroller;

    internal void AdvanceTick(float deltaTime) { }

    public struct Values
    {
        /// <summary>The step that is at work.</summary>
        public int step;
    }
}
