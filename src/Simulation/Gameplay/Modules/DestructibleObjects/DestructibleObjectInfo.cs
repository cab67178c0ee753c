using KX;
using VL2.Database;
using Record = VL2.Database.Map.DestructibleObjectInfo;

namespace VL2.Gameplay.Modules.DestructibleObjects;

/// <summary>A wall or another obstacle that blocks routes until it is destroyed.</summary>
public sealed class DestructibleObjectInfo : ITowerTarget
{
    /// <summary>The offset from the foot of a piece to the point where bullets hit it.</summary>
    public static readonly Vector2 middle = new(0, 30);

    private readonly Battle battle;
    private readonly int index;

    internal DestructibleObjectInfo(Battle battle, int index, Record info, DestructionObjectBuildingInfo destructionObjectBuildingInfo)
    {
        this.battle = battle;
        this.index = index;
        this.info = info;
        this.destructionObjectBuildingInfo = destructionObjectBuildingInfo;
        pieces = WallLayout.Find(battle.map, info, destructionObjectBuildingInfo);
        values.hp = info.hp;
        values.destroyTimer = info.destroyDuration;
    }

    /// <summary>The kinds of walls that a map can use.</summary>
    public enum Type
    {
        Wall1,
        Wall2,
        Wall3,
        Wall4,
        Wall5,
        Wall6,
        Wall7,
        Wall8,
        Wall9,
    }

    /// <summary>The wall's settings in the map.</summary>
    public Record info { get; }

    public DestructionObjectBuildingInfo destructionObjectBuildingInfo { get; }

    /// <summary>The positions of the wall's pieces, from one end to the other.</summary>
    public Vector2[] pieces { get; }

    public ref Values values => ref battle.currentState.walls[index];

    public bool isStanding => values.hp > 0;

    /// <summary>Whether the wall blocks its routes: while it stands, and for a moment after it has fallen.</summary>
    public bool isBlocking => isStanding || values.destroyTimer > 0;

    public bool isAbleForAttack => isStanding && !info.ignoreTowersDamage;

    /// <summary>Whether the tower can hit the wall. Chooses a random piece within its range.</summary>
    public bool CanBeHit(ITowerModule tower, out Vector2 position)
    {
        position = info.position;
        if (!isAbleForAttack) return false;
        var (range, reached) = (tower.range, 0);
        foreach (var piece in pieces)
            if (range.Contains(piece)) reached++;
        if (reached == 0) return false;
        reached = battle.random.GetInt(0, reached);
        foreach (var piece in pieces)
            if (range.Contains(piece) && reached-- == 0) position = piece + middle;
        return true;
    }

    public bool IsTargetOf(in BulletInfo bullet) => bullet.target > 0 && battle.towers.bullets.targets[bullet.target - 1] == this;

    /// <summary>Each bullet does the same damage, regardless of the tower's strength.</summary>
    public void OnProjectileAttack(in BulletInfo bullet, Player shooter)
    {
        if (isStanding) values.hp--;
    }

    /// <summary>Destroys the wall at once.</summary>
    internal void Fall() => values.hp = 0;

    internal void AdvanceTick(float deltaTime)
    {
        if (!isStanding && values.destroyTimer > 0) values.destroyTimer -= deltaTime;
    }

    public struct Values
    {
        /// <summary>The number of hits until the wall falls.</summary>
        public int hp;

        /// <summary>For how many seconds the fallen wall still blocks its routes.</summary>
        public float destroyTimer;
    }
}
