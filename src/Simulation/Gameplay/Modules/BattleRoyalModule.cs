namespace VL2.Gameplay.Modules;

/// <summary>A match of eight on a large map: each plays within a frame of its own that moves and shrinks.</summary>
public sealed class BattleRoyalModule(Battle battle) : ModuleBase(battle)
{
    public override ModuleGroup group => ModuleGroup.Gameplay;

    internal static bool IsNeeded(Battle battle) => !battle.HasMode(Battle.Mode.Editor)
        && battle.map.environment.battleRoyal.startPositions is { Length: > 0 };

    public static bool IsPointInsideScreen(Player owner, KX.Vector2 position) => throw new NotImplementedException();
}
