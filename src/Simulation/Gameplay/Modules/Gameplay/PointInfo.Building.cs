/*
 * Sets up a building from its map record, advances it each tick and moves it between players. The
 * constructor creates four modules that work on the battle state's slot for this index, so that
 * slot must be allocated beforehand. SetOwner writes the new owner into the state, and
 * OnOwnerChanged then passes the change on to the modules, the environment and the effects.
 */
using KX;
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Gameplay;

public sealed partial class PointInfo
{
    public PointInfo(Battle battle, int index, MapPointsModule.PointInfo record, Player startOwner, bool isOutmap) : base(battle)
    {
        // Set first, because values and the modules reach their state through
        // battle.currentState.points[index].
        this.index = index;
        this.isOutmap = isOutmap;
        isDominationPoint = record.isDominationPoint;
        isKingOfTheHillPoint = record.isKingOfTheHillPoint;
        values.allowFlags = AllowType.All;
        baseModule = new(this);
        houseModule = new(this);
        towerModule = new(this);
        graveyardModule = new(this);
        baseModule.Init(record, startOwner);
        startOwner.AddLastActionBuilding(index);
    }

    /// <summary>The units inside.</summary>
    public float GetValue() => baseModule.value;

    /// <summary>Joins the building to others. All bring the same garrison; should they differ, the last one counts.</summary>
    internal void SetCave(CaveGroup group)
    {
        group.values.value = baseModule.value;
        group.values.owner = baseModule.values.owner;
        cave = group;
    }

    public void AdvanceTick(float deltaTime)
    {
        baseModule.AdvanceTick(deltaTime);
        houseModule.AdvanceTick(deltaTime);
        towerModule.AdvanceTick(deltaTime);
        graveyardModule.AdvanceTick(deltaTime);
        if (battle.multiscreen.IsPointInsideScreen(null, position)) values.inScreenBattleTime += deltaTime;
    }

    public void SetOwner(Player player)
    {
        ref var baseValues = ref baseModule.values;
        // Setting the same owner again changes nothing, so the tower's kill count, for example, is
        // kept.
        if (baseValues.owner == player.index) return;
        // Must be read before the write below: owner looks up the index in baseValues.owner, so
        // afterwards it would return the new player.
        var oldOwner = owner;
        player.AddLastActionBuilding(index);
        baseValues.oldOwner = oldOwner.index;
        baseValues.owner = player.index;
        baseValues.weapon = player.values.currentWeaponLevel;
        // The group holds its own copy of the owner, which would otherwise still name the old
        // player.
        if (cave != null) cave.values.owner = player.index;
        OnOwnerChanged(oldOwner, player);
        oldOwner.RemoveLastActionBuilding(index);
    }

    public Player.MoraleChangeSourceType GetMoraleChangeSourceType() => Player.MoraleChangeSourceType.Point;

    public Vector2 GetMoraleChangeSourcePosition() => position + new Vector2(0, 170);

    private void OnOwnerChanged(Player oldOwner, Player newOwner)
    {
        baseModule.OnOwnerChanged(oldOwner, newOwner);
        houseModule.OnOwnerChanged(oldOwner, newOwner);
        towerModule.OnOwnerChanged(oldOwner, newOwner);
        battle.environment.OnOwnerChanged(this, oldOwner, newOwner);
        foreach (var effect in modificators) effect.OnOwnerChanged(this, oldOwner, newOwner);
        oldOwner.RecalculateUnitsMaxCount();
        newOwner.RecalculateUnitsMaxCount();
    }
}
