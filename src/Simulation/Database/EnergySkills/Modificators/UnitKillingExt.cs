using KX;
using VL2.Database.Camera;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Helpers for effects that kill units around a place, for example by an explosion.</summary>
internal static class UnitKillingExt
{
    /// <summary>Kills the units that a filter finds around a place.</summary>
    /// <param name="age">Seconds since the filter's area began to grow, if it grows.</param>
    /// <param name="deltaTime">Seconds since the last call.</param>
    /// <param name="limit">The maximum number of units that die.</param>
    /// <returns>How many have died.</returns>
    public static int KillUnits(this ModificatorBase effect, SkillFilterBase? filter, Vector2 place, float age = 0, float deltaTime = 0,
        DeathCause look = DeathCause.None, int limit = int.MaxValue)
    {
        if (filter is not SkillUnitsFilter units || limit <= 0) return 0;
        var killed = 0;
        var cast = effect.skillElement.cast with { position = place, time = age, prevTime = float.Max(0, age - deltaTime) };
        foreach (var unit in units.FindUnits(cast))
            if (unit.KillBySkill(effect.owner, effect.infoBase, place, look) && ++killed == limit) break;
        return killed;
    }

    /// <summary>Shakes the camera in one of several ways, chosen at random.</summary>
    public static void ShakeCamera(this ModificatorBase effect, CameraShakeInfo[] variants, Vector2 place)
    {
        if (variants.Length > 0) effect.battle.view.ShakeCamera(variants[effect.battle.random.GetInt(0, variants.Length)], place);
    }
}

/// <summary>The state of an effect that kills in waves until it has killed enough.</summary>
internal struct KillingWaves
{
    private float timer;
    public int killed;

    /// <summary>How many more units may die.</summary>
    /// <param name="limit">The most units that may die in all waves together; below 0 any number.</param>
    public readonly int GetLeft(int limit) => limit < 0 ? int.MaxValue : limit - killed;

    /// <summary>Whether a wave begins in this tick. The first one begins at once.</summary>
    /// <param name="every">Seconds between two waves; at 0 or less there is one in every tick.</param>
    public bool Begins(float every, float deltaTime)
    {
        var isWaiting = timer > 0;
        timer -= deltaTime;
        if (isWaiting) return false;
        timer = every;
        return true;
    }
}
