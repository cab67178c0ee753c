using KX;

namespace VL2.Gameplay.Modules.Units;

/// <summary>The soul of a fallen unit on its flight to a building, mostly a graveyard.</summary>
public sealed class UnitSoul
{
    public struct Values
    {
        public Vector2 sourcePosition;
        public Vector2 targetPosition;
        public Vector2 currentPosition;
        public Vector2 startVelocity;
        public int unitOwner;

        /// <summary>Who held the building when the soul set out.</summary>
        public int targetOwner;
        public int target;
        public float flyDuration;
        public float flyTimer;
        public float gravity;
        public float delay;
        public bool ignoreAddition;
    }
}
