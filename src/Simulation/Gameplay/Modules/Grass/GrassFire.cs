using KX;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Gameplay.Modules;

/// <summary>Fire in the grass. It burns tufts and spreads to their neighbours.</summary>
public sealed class GrassFire(GrassModule grass)
{
    /// <summary>The initial opacity of a tuft that has burned out and fades away.</summary>
    private const float BurnedOutAlpha = 0.99f;

    private readonly Battle battle = grass.battle;

    public bool isBurning => battle.currentState.lists.value.burningGrass.first != 0;

    /// <summary>Sets fire to the grass within an ellipse. On winter maps, the snow there melts instead.</summary>
    /// <param name="range">Half of the ellipse's width.</param>
    public void Burn(Vector2 position, float range)
    {
        if (battle.winterModule.hasSnow) battle.winterModule.Burn(position, range);
        var height = range * battle.parameters.world.aspectRatio;
        for (var i = 0; i < grass.items.count; i++)
            if (CanBurn(i) && Geometry.IsInEllipse(grass.layout.tufts[i], position, range, height)) Burn(i);
    }

    /// <summary>Whether a burning tuft is on the route.</summary>
    public bool IsBurningOn(Route route)
    {
        for (var lane = 0; isBurning && lane < route.spline.subSplines.Length; lane++)
            foreach (var tuftCrossing in grass.layout.GetSections(route, lane))
                if (grass.items[tuftCrossing.tuft].isBurning) return true;
        return false;
    }

    /// <summary>Whether a tuft can catch fire. Flattened grass can't.</summary>
    private bool CanBurn(int index) => grass.items[index] is { isBurning: false, health: > 0 };

    private void Burn(int index)
    {
        grass.items[index].isBurning = true;
        var state = battle.currentState;
        state.burningGrass[state.burningGrass.Add(ref state.lists.value.burningGrass)] = index;
    }

    /// <summary>Burns the tufts in the order in which they caught fire, including those that catch fire meanwhile.</summary>
    internal void AdvanceTick(float deltaTime)
    {
        var (fires, config) = (battle.currentState.burningGrass, battle.grassConfig);
        ref var list = ref battle.currentState.lists.value.burningGrass;
        for (int slot = list.first, next; slot != 0; slot = next)
        {
            var index = fires[slot];
            ref var item = ref grass.items[index];
            item.health -= config.burningSpeed * deltaTime;
            if (!item.isNeighbourChecked && item.health <= config.burnNeighbourAtHealth) item.isNeighbourChecked = Spread(index);
            next = fires.Next(slot);
            if (item.health > 0) continue;
            item.isBurning = false;
            item.health = 0;
            item.alpha = BurnedOutAlpha;
            fires.Remove(ref list, slot);
        }
    }

    /// <returns>Whether any neighbour could catch fire, even if rain has prevented it.</returns>
    private bool Spread(int index)
    {
        var isWet = (battle.setup.startParameters.mapWeather & MapWeather.Rain) != 0;
        var hasFound = false;
        foreach (var neighbour in grass.layout.neighbours[index])
        {
            if (!CanBurn(neighbour)) continue;
            hasFound = true;
            if (!isWet || battle.random.GetFloat(0, 1) < battle.parameters.weather.grassRainBurnRandomFactor) Burn(neighbour);
        }
        return hasFound;
    }
}
