/*
 * Takes the place of the battle's view when created, and lists the causes of later deaths in their
 * order.
 */
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules.Units;

namespace Simulation.Tests.Battles;

/// <summary>Records the causes of death of units.</summary>
internal sealed class TestDeaths : IBattleView
{
    public readonly List<DeathCause> seen = [];

    public TestDeaths(Battle battle) => battle.host.view = this;

    void IBattleView.OnUnitKilled(Unit unit, DeathCause effect) => seen.Add(effect);
}
