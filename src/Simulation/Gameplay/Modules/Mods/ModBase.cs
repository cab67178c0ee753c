using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Mods;

/// <summary>One rule of winning.</summary>
internal abstract class ModBase(Module control)
{
    protected readonly Module control = control;

    protected Battle battle => control.battle;

    protected Player[] players => battle.players.players;

    protected bool isFreeForAll => battle.parameters.common.mode == Mode.FFA;

    public abstract void AdvanceTick(float deltaTime);
}
