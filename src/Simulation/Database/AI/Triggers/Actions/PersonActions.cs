using KX.Content;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Triggers;

namespace VL2.Database.AI.Actions;

/// <summary>Gives the human player energy for skills.</summary>
public sealed class ActionAddSkillEnergy : ActionInfoBase
{
    public float energy = 100;

    /// <summary>
    /// Whether to reset the cooldowns as well. Each skill is then ready after its <see cref="EnergySkills.SkillData.startCooldown"/>.
    /// </summary>
    public bool resetCoolDown = true;

    internal override void UseAction(TriggerItem script)
    {
        script.person.energy.AddEnergy(energy);
        if (resetCoolDown) script.battle.skills.ResetCooldown(script.person);
    }
}

/// <summary>Sets the morale of the human player or of their enemies. Does nothing in matches where players spend morale themselves.</summary>
public sealed class ActionSetMorale : ActionInfoBase
{
    public bool toEnemies;

    /// <summary>In points.</summary>
    public float morale;

    internal override void UseAction(TriggerItem script)
    {
        if (script.battle.setup.startParameters.manualMorale) return;
        var filter = toEnemies ? PlayersModule.PlayersFilter.Enemies : PlayersModule.PlayersFilter.Me;
        foreach (var player in script.battle.players.players)
            if (script.battle.players.CompareMyRelations(player, script.person, filter))
                player.morale.SetMoralePoints(morale, GenericMoraleChangeSource.Generic);
    }
}

/// <summary>Switches what the human player is allowed to do.</summary>
public sealed class ActionUserInput : ActionInfoBase
{
    public AttributeAction unitsMove;
    public AttributeAction upgrade;
    public AttributeAction convert;
    public AttributeAction skill1;
    public AttributeAction skill2;
    public AttributeAction skill3;
    public AttributeAction skill4;

    internal override void UseAction(TriggerItem script)
    {
        ref var values = ref script.person.values;
        Switch(ref values.enableUnitsMoving, unitsMove);
        Switch(ref values.enableUpgrades, upgrade);
        Switch(ref values.enableConversions, convert);
        AttributeAction[] skills = [skill1, skill2, skill3, skill4];
        for (var slot = 0; slot < skills.Length; slot++)
        {
            if (skills[slot] == AttributeAction.Enable) values.forbiddenSlots &= ~(1 << slot);
            else if (skills[slot] == AttributeAction.Disable) values.forbiddenSlots |= 1 << slot;
        }
    }
}

/// <summary>
/// Shows a line of text to the player. The action itself does nothing: the code that draws the match shows the line when the script reaches it.
/// </summary>
public sealed class ActionSay : ActionInfoBase
{
    public LocalizationKey text;

    /// <summary>Seconds for which the line is shown.</summary>
    public float seconds = 9;

    internal override void UseAction(TriggerItem script) { }
}
