using KX;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules;

/// <summary>Deep snow on winter maps: armies tread paths into it, fire melts it, and snowfall fills the paths again.</summary>
public class WinterModule(Battle battle) : ModuleBase(battle)
{
    public override ModuleGroup group => ModuleGroup.Gameplay;

    public bool hasSnow => battle.currentState.snow.count > 0;

    /// <summary>A marching unit treads its path, and is as slow as the snow is deep.</summary>
    public virtual void OnMove(Unit unit, float deltaTime, ref float speed, ZoneType zone) { }

    public virtual void Burn(Vector2 position, float radius) { }

    /// <summary>It snows: all paths fill a little.</summary>
    public virtual void RestoreSnow(float deltaTime) { }
}
