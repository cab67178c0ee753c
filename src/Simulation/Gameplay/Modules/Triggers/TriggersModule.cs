using VL2.Database.AI.Actions;

namespace VL2.Gameplay.Modules.Triggers;

/// <summary>Plays the script of the map, if it has any.</summary>
public sealed class TriggersModule(Battle battle) : ModuleBase(battle)
{
    private TriggerItem? script;

    /// <summary>A script can stop the battle for a moment, and has to go on itself to end that.</summary>
    public override ModuleGroup group => ModuleGroup.Common;

    public override void OnLoadEnd()
    {
        if (battle.map.bot.triggerInfo is { } info) script = new(battle, info);
    }

    /// <summary>All lines of the script, in the order in which they stand there, and how often each was told until now.</summary>
    public IEnumerable<(ActionSay line, int times)> said => script?.FindSaid() ?? [];

    /// <summary>How often the script has told the lesson of the map to go on.</summary>
    public int shownPanels => battle.currentState.triggers.value.shownPanels;

    /// <returns>The seconds since a group of the script was switched on; less than 0 while it is off.</returns>
    public float FindTimeOf(string group) => script?.FindTimeOf(group) ?? -1;

    /// <summary>How the script stands, for whoever writes it. Nothing where the map has none.</summary>
    public IEnumerable<string> Describe() => script?.Describe() ?? [];

    public override void AdvanceTick(float deltaTime) => script?.AdvanceTick(deltaTime);

    /// <summary>A skill has ended. Scripts may wait for it.</summary>
    internal void OnSkillStopped(int item) => battle.currentState.triggers.value.lastStoppedSkill = item;
}
