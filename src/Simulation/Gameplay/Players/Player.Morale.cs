/*
 * Describes where a change of morale comes from. A source reports its type and a position, and the
 * methods that change morale take it along with the points or the level. Causes without a place of
 * their own use the generic source.
 */
using KX;

namespace VL2.Gameplay;

public sealed partial class Player
{
    public void SetMoralePoints(float points, IMoraleChangeSource source, bool ignoreMoraleStatus = false) => throw new NotImplementedException();

    /// <returns>Whether morale has changed.</returns>
    public bool AddMoralePoints(float points, IMoraleChangeSource source, bool resetCooldown) => throw new NotImplementedException();

    /// <param name="checkTime">Nothing is lost so soon after a gain.</param>
    public bool SubtractMoralePoints(float points, IMoraleChangeSource source, bool checkTime = false) => throw new NotImplementedException();

    public void SetMoraleLevel(float level, IMoraleChangeSource source) => throw new NotImplementedException();

    public void UpdateMorale(float deltaTime) => throw new NotImplementedException();

    public void AddBattlePoints(float points) => throw new NotImplementedException();

    /// <summary>Whatever lifts or lowers the morale of an army.</summary>
    public interface IMoraleChangeSource
    {
        MoraleChangeSourceType GetMoraleChangeSourceType();
        Vector2 GetMoraleChangeSourcePosition();
    }

    public enum MoraleChangeSourceType
    {
        Generic,
        Cooldown,
        Point,
        Unit,
        Skill,
    }

    /// <summary>
    /// The position is Vector2.zero whatever the type, so it says nothing about where the change
    /// happened; look at the type first.
    /// </summary>
    public sealed class GenericMoraleChangeSource(MoraleChangeSourceType type) : IMoraleChangeSource
    {
        /// <summary>
        /// One shared instance is enough for each of these two types, because a source holds
        /// nothing but its type and that doesn't change.
        /// </summary>
        public static readonly GenericMoraleChangeSource Generic = new(MoraleChangeSourceType.Generic);
        public static readonly GenericMoraleChangeSource Cooldown = new(MoraleChangeSourceType.Cooldown);

        public MoraleChangeSourceType GetMoraleChangeSourceType() => type;

        public Vector2 GetMoraleChangeSourcePosition() => Vector2.zero;
    }
}
