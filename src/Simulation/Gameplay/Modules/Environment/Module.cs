using KX;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>What the land itself does in a match: weather, grass, creatures and obstacles. On a calm day it does nothing.</summary>
public class Module(Battle battle) : ModuleBase(battle)
{
    public override ModuleGroup group => ModuleGroup.Gameplay;

    /// <summary>From 0 to 1 in the middle of a snowstorm.</summary>
    public virtual float blizzardFactor => 0;

    /// <summary>From 0 to 1 when the rain has filled them.</summary>
    public virtual float puddlesFactor => 0;

    /// <summary>Units feel grass, snow or wind. Otherwise nobody asks for them.</summary>
    public virtual bool hasRoughGround => false;

    /// <summary>Tall grass hides units, slows them down, and burns them when it is on fire.</summary>
    public virtual bool IsInGrass(Unit unit, float deltaTime, ref float speed, out bool isBurning) => isBurning = false;

    /// <summary>Units push their way through the snow, and leave a path for those who follow.</summary>
    public virtual void OnMoveInSnow(Unit unit, float deltaTime, ref float speed, ZoneType zone) { }

    /// <summary>How fast the wind pushes a unit forwards.</summary>
    public virtual float GetWind(Vector2 step) => 0;

    /// <summary>Something stands in the way.</summary>
    public virtual bool IsClosed(Route route) => false;

    public virtual void OnGroupStarted(UnitGroup group) { }

    public virtual void OnGroupClosed(UnitGroup group) { }

    public virtual void OnGroupRemoving(UnitGroup group) { }

    public virtual void OnPlayerVictory(Player player) { }

    /// <summary>Some walls fall when certain buildings are taken.</summary>
    public virtual void OnOwnerChanged(PointInfo point, Player oldOwner, Player newOwner) { }

    public virtual void OnStartAttack(PointInfo point, int groupId) { }

    public virtual void OnEndAttack(PointInfo point, int groupId) { }
}
