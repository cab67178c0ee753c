using KX;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Units;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules;

/// <summary>Tall grass on summer maps. It hides units and slows them down, is flattened by them, and can burn.</summary>
public sealed class GrassModule : ModuleBase
{
    public readonly GrassFire fire;
    private readonly BattleParametersInfo.Grass config;

    public GrassModule(Battle battle) : base(battle)
    {
        fire = new(this);
        config = battle.grassConfig;
    }

    public override ModuleGroup group => ModuleGroup.Gameplay;

    /// <summary>The grass of the map. Its tufts are in the order of <see cref="items"/>.</summary>
    public GrassLayout layout { get; private set; } = GrassLayout.Empty;

    public bool hasGrass => layout.tufts.Length > 0;

    internal StateArray<Item> items => battle.currentState.grass;

    public override void OnLoadEnd()
    {
        if (battle.setup.startParameters.mapSeason == MapSeason.Winter) return;
        layout = GrassLayout.Grow(battle);
        items.Allocate(layout.tufts.Length);
        for (var i = 0; i < items.count; i++) items[i].health = items[i].alpha = 1;
    }

    public override void AdvanceTick(float deltaTime)
    {
        for (var i = 0; i < items.count; i++)
        {
            ref var item = ref items[i];
            item.windTimer = MathF.Max(0, item.windTimer - config.fadeOutUnitWindSpeed * deltaTime);
            if (item.isBurnedOut) item.alpha = MathF.Max(0, item.alpha - config.destroyAlphaSpeed * deltaTime);
        }
        if (fire.isBurning) fire.AdvanceTick(deltaTime);
    }

    /// <summary>Whether a moving unit is in grass. The unit flattens the grass there.</summary>
    /// <param name="kill">Whether the grass is burning, which kills the unit.</param>
    /// <param name="force">The remaining height of the grass, from 0 to 1.</param>
    public bool IsAffectedByGrass(Unit unit, float deltaTime, out bool kill, out float speedFactor, out float force)
    {
        kill = false;
        speedFactor = force = 1;
        var index = FindItem(unit);
        if (index < 0) return false;
        ref var item = ref items[index];
        if (config.scaleSpeed > 0) item.health = MathF.Max(0, item.health - deltaTime / config.scaleSpeed);
        item.windTimer = MathF.Min(item.windTimer + config.fadeInUnitWindSpeed * deltaTime, config.unitWindSpeedMax);
        kill = item.isBurning;
        force = item.health;
        speedFactor = Arithmetic.Lerp(1, config.speedFactor, item.health);
        return true;
    }

    /// <summary>The index of the tuft in which a unit is, or -1. Tufts that have burned out don't count.</summary>
    private int FindItem(Unit unit)
    {
        var (route, direction) = (unit.group.route, unit.group.direction);
        ref var values = ref unit.values;
        var distance = direction ? values.currentDistance : route.spline.length - values.currentDistance;
        foreach (var tuftCrossing in layout.GetSections(route, values.splineIndex))
            if (distance >= tuftCrossing.from && distance <= tuftCrossing.to && !items[tuftCrossing.tuft].isBurnedOut) return tuftCrossing.tuft;
        return -1;
    }

    /// <summary>One tuft of grass.</summary>
    public struct Item
    {
        /// <summary>The remaining height of the tuft. Units and fire reduce it.</summary>
        public float health;

        /// <summary>The opacity. It is 1 until the tuft has burned out, and then falls to 0.</summary>
        public float alpha;

        /// <summary>How much the tuft sways because of passing units.</summary>
        public float windTimer;
        public bool isBurning;

        /// <summary>Whether the fire has tried to spread from this tuft to neighbours that can burn. It tries only once.</summary>
        public bool isNeighbourChecked;

        public readonly bool isBurnedOut => alpha < 1;
    }
}
