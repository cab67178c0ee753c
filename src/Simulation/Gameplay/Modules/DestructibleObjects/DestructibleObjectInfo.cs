using KX;
using VL2.Database;
using Record = VL2.Database.Map.DestructibleObjectInfo;

namespace VL2.Gameplay.Modules.DestructibleObjects;

/// <summary>
/// A wall or the like. It stands across some ways and closes them until it has fallen: towers shoot it down, or somebody takes the
/// buildings that hold it.
/// </summary>
public sealed class DestructibleObjectInfo : ITowerTarget
{
    /// <summary>Where bullets hit a piece, seen from its foot.</summary>
    public static readonly Vector2 middle = new(0, 30);

    private readonly Battle battle;
    private readonly int index;

    internal DestructibleObjectInfo(Battle battle, int index, Record info, DestructionObjectBuildingInfo destructionObjectBuildingInfo)
    {
        this.battle = battle;
        this.index = index;
        this.info = info;
        this.destructionObjectBuildingInfo = destructionObjectBuildingInfo;
        pieces = WallPieces.Find(battle.map, info, destructionObjectBuildingInfo);
        values.hp = info.hp;
        values.destroyTimer = info.destroyDuration;
    }

    /// <summary>The looks that a map can choose from.</summary>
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

    /// <summary>What the map says of this wall.</summary>
    public Record info { get; }

    public DestructionObjectBuildingInfo destructionObjectBuildingInfo { get; }

    /// <summary>Where the pieces of the wall stand, from one end to the other.</summary>
    public Vector2[] pieces { get; }

    public ref Values values => ref battle.currentState.walls[index];

    public bool isStanding => values.hp > 0;

    /// <summary>Whether the wall stands, or its stones still lie in the way.</summary>
    public bool isClosed => isStanding || values.destroyTimer > 0;

    public bool isAbleForAttack => isStanding && !info.ignoreTowersDamage;

    /// <summary>A tower shoots at any of the pieces that it reaches.</summary>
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

    /// <summary>Any bullet does the same harm, however strong its tower is.</summary>
    public void OnProjectileAttack(in BulletInfo bullet, Player shooter)
    {
        if (isStanding) values.hp--;
    }

    /// <summary>Lets the wall fall at once.</summary>
    internal void Fall() => values.hp = 0;

    internal void AdvanceTick(float deltaTime)
    {
        if (!isStanding && values.destroyTimer > 0) values.destroyTimer -= deltaTime;
    }

    public struct Values
    {
        /// <summary>How many more bullets bring the wall down.</summary>
        public int hp;

        /// <summary>The seconds for which the wall still closes its ways after it has fallen.</summary>
        public float destroyTimer;
    }
}
