using KX;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>Gathers the souls of the fallen until there are enough of them to rise.</summary>
public sealed class GraveyardModule(PointInfo point) : PointInfo.Module(point)
{
    public ref Values values => ref point.state.graveyardValues;

    /// <summary>A soul leaves a unit that has fallen. Those of the neutral side find no rest here.</summary>
    /// <returns>Whether it comes here.</returns>
    public bool RegisterSoul(Vector2 position, Player attacker, Player unitOwner, SoulEffect effect = SoulEffect.None)
        => throw new NotImplementedException();

    /// <returns>Whether the soul finds a place.</returns>
    public bool OnSoulCame() => throw new NotImplementedException();

    public struct Values
    {
        /// <summary>Seconds until the dead rise; 0 while souls are gathered.</summary>
        public float readyTimer;
    }
}
