using VL2.Database.AI.Actions;

namespace VL2.Gameplay.Modules.Triggers;

/// <summary>Plays the script of the map, if it has any.</summary>
public sealed class Module(Battle battle) : ModuleBase(battle)
{
    private TriggerItem? script;

    public override ModuleGroup group => ModuleGroup.Gameplay;

    public override void OnLoadEnd()
    {
        if (battle.map.bot.triggerInfo is { } info) script = new(battle, info);
    }

    /// <summary>What the script has told until now, in the order in which it stands there.</summary>
    public IEnumerable<ActionSay> said => script?.FindSaid() ?? [];

    public override void AdvanceTick(float deltaTime) => script?.AdvanceTick(deltaTime);

    /// <summary>A skill has ended. Scripts may wait for it.</summary>
    internal void OnSkillStopped(int item) => battle.currentState.triggers.value.lastStoppedSkill = item;
}
