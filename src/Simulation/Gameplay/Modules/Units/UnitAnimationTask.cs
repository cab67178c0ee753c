namespace VL2.Gameplay.Modules.Units;

/// <summary>The forges of a player have changed: all units and buildings take the new weapon.</summary>
public sealed class UnitAnimationTask
{
    public struct Values
    {
        public int owner;
        public AnimationType animationType;
        public sbyte weapon;
    }

    public enum AnimationType
    {
        Upgrade,
        Downgrade,
    }
}
