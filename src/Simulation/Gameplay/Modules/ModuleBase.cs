namespace VL2.Gameplay.Modules;

/// <summary>
/// One part of a match that lives as long as the match: its units, its rules of winning, its pictures. A match keeps its modules
/// in one list, and the order of the list is the order of every call, so it is part of the rules.
/// </summary>
public abstract class ModuleBase(Battle battle)
{
    public Battle battle { get; } = battle;

    public string name => GetType().FullName!;

    /// <summary>Decides by which of the match's two time scales the module ticks.</summary>
    public virtual ModuleGroup group => ModuleGroup.Common;

    /// <summary>Makes what the module holds.</summary>
    public virtual void OnLoadBegin() { }

    /// <summary>All modules have made what they hold.</summary>
    public virtual void OnLoadEnd() { }

    public virtual void OnBattleStarted() { }

    public virtual void OnBattleEnded() { }

    public virtual void OnUnload() { }

    /// <summary>One fixed step of the simulation, in scaled seconds.</summary>
    public virtual void AdvanceTick(float deltaTime) { }

    /// <summary>Called in each frame after its ticks.</summary>
    public virtual void Update(float deltaTime) { }

    public virtual void LateUpdate(float deltaTime) { }

    public virtual void SetPause(bool paused) { }

    /// <summary>The players whose side is shown have changed.</summary>
    public virtual void OnSpectatorViewChanged() { }

    /// <summary>The state has been replaced by an earlier one: forget what was derived from it.</summary>
    public virtual void OnStateRestored() { }
}

public enum ModuleGroup : byte
{
    Common,
    Gameplay,
}
