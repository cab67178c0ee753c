using KX;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Skills;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay;

/// <summary>How a player casts the skills of the hero, and what skills do to the player.</summary>
public sealed partial class Player
{
    /// <summary>Skills reach a player wherever the player is.</summary>
    Vector2 IModifiable.position => Vector2.zero;

    /// <summary>In the order in which they came.</summary>
    public IEnumerable<PlayersModificatorBase> modificators => battle.skills.GetEffectsOn<PlayersModificatorBase>(true, index);

    public void AddModificator(ModificatorBase effect) => battle.skills.Attach(effect, true, index);

    public void RemoveModificator(ModificatorBase effect) => battle.skills.Detach(effect, true, index);

    /// <summary>The player has lost a building or taken one.</summary>
    internal void OnAfterPointCaught(Player oldOwner, PointInfo point, bool isGameEnd)
    {
        foreach (var effect in modificators) effect.OnAfterCaught(oldOwner, point, isGameEnd);
    }

    /// <summary>Casts the skill of a slot, once the player has aimed.</summary>
    public void ActivateSkillElement(int slotIndex, int elementIndex, Vector2 position)
        => RPC(nameof(ActivateSkillElement_RPC), slotIndex, elementIndex, position.x, position.y);

    internal void ActivateSkillElement_RPC(int slotIndex, int elementIndex, float x, float y)
    {
        if (values.dead || !float.IsFinite(x) || !float.IsFinite(y)) return;
        values.hasAnyActionComplete = true;
        battle.skills.FindItemBySlotIndex(this, slotIndex)?.ActivateElement(elementIndex, new(x, y), true, false, true);
    }
}
