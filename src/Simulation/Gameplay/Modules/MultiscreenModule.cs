using KX;

namespace VL2.Gameplay.Modules;

/// <summary>Maps that are larger than a screen. Only what lies on the screen of the map counts for many rules.</summary>
public sealed class MultiscreenModule(Battle battle) : ModuleBase(battle)
{
    public Vector2 GetMapSize() => throw new NotImplementedException();

    public bool IsPointInsideScreen(Player? player, Vector2 position) => throw new NotImplementedException();

    public struct Values
    {
        /// <summary>The middle of the screen lies at the opposite place.</summary>
        public Vector2 offset;
    }
}
