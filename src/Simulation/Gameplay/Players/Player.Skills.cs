using KX;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Skills;

namespace VL2.Gameplay;

/// <summary>How a player casts the skills of the hero, and what skills do to the player.</summary>
public sealed partial class Player
{
    /// <param name="targets">Whom it has hit; none for a skill that chooses nobody.</param>
    public delegate void SkillUsed(Player player, SkillItem skill, IReadOnlyList<IModifiable>? targets, bool isActivatedByPlayer);

    public event SkillUsed? onSkillUsed;

    /// <summary>A skill was cast and has found nobody: it has cost nothing.</summary>
    public event Action<Player, SkillItem>? onSkillCanceled;

    /// <summary>Skills reach a player wherever the player is.</summary>
    Vector2 IModifiable.position => Vector2.zero;

    /// <summary>In the order in which they came.</summary>
    public List<PlayersModificatorBase> modificators => battle.skills.GetEffectsOn<PlayersModificatorBase>(true, index);

    public void AddModificator(ModificatorBase effect) => battle.skills.Attach(effect, true, index);

    public void RemoveModificator(ModificatorBase effect) => battle.skills.Detach(effect, true, index);

    /// <summary>Casts the skill of a slot, once the player has aimed.</summary>
    public void ActivateSkillElement(int slotIndex, int elementIndex, Vector2 position)
        => RPC(nameof(ActivateSkillElement_RPC), slotIndex, elementIndex, position.x, position.y);

    internal void ActivateSkillElement_RPC(int slotIndex, int elementIndex, float x, float y)
    {
        if (values.dead || !float.IsFinite(x) || !float.IsFinite(y)) return;
        values.hasAnyActionComplete = true;
        battle.skills.FindItemBySlotIndex(this, slotIndex)?.ActivateElement(elementIndex, new(x, y), true, false, true);
    }

    internal void OnSkillUsed(SkillItem skill, IReadOnlyList<IModifiable>? targets, bool isActivatedByPlayer)
        => onSkillUsed?.Invoke(this, skill, targets, isActivatedByPlayer);

    internal void OnSkillCanceled(SkillItem skill) => onSkillCanceled?.Invoke(this, skill);
}
