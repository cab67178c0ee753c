/*
 * Fills each requested slot with a recording Listener, then unloads the battle and compares the
 * order of loading with that of unloading. The Listener of one slot throws, which must neither
 * escape from Unload nor keep the remaining modules from being told.
 */
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules;

namespace Simulation.Tests.Battles;

public class BattleLifecycleTests
{
    [Fact]
    public void ModulesUnloadInReverseOrderEvenIfOneFails()
    {
        List<ModuleSlot> loaded = [], unloaded = [];
        var match = new TestMatch();
        match.host.createModule = (slot, battle) => new Listener(battle, slot, loaded, unloaded);
        var battle = match.Add(-500, 0, 1, 10).Add(500, 0, 2, 10).Load();
        battle.Unload();
        // Order() sorts by the enum's numeric value, so modules have to load in the order of their
        // slots.
        Assert.Equal(loaded.Order(), loaded);
        Assert.Equal(loaded.AsEnumerable().Reverse(), unloaded);
    }

    private sealed class Listener(Battle battle, ModuleSlot slot, List<ModuleSlot> loaded, List<ModuleSlot> unloaded) : ModuleBase(battle)
    {
        public override void OnLoadBegin() => loaded.Add(slot);

        public override void OnUnload()
        {
            unloaded.Add(slot);
            // It throws only after recording itself, so the failing slot still belongs in the
            // expected list.
            if (slot == ModuleSlot.Input) throw new InvalidOperationException("This one fails");
        }
    }
}
