using KX;

namespace VL2.Gameplay.Modules.Units;

public sealed partial class Unit
{
    /// <summary>Others can't see it: towers don't shoot at it.</summary>
    public bool invisible => throw new NotImplementedException();

    /// <summary>Shoots at other units, if the unit can.</summary>
    public void TryFire(float deltaTime) => throw new NotImplementedException();

    /// <param name="killSourcePoint">The body flies away from here.</param>
    /// <returns>Whether the unit has died now.</returns>
    public bool Kill(PlayerStatistic.Key reason, Vector2 killSourcePoint, SoulEffect effect = SoulEffect.None, bool noSoul = false)
        => throw new NotImplementedException();

    /// <summary>The owner's forges have changed: the unit changes its weapon on the way.</summary>
    public void Upgrade(int weapon) => throw new NotImplementedException();

    public void Downgrade(int weapon) => throw new NotImplementedException();
}
