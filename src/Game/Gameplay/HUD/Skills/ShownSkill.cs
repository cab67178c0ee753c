using KX;
using KX.Content;
using Stage.Windows;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.HUD;

/// <summary>What players see of a skill, be it theirs or that of others.</summary>
internal sealed class ShownSkill(Player owner, int slot)
{
    /// <summary>Seconds for which one sees of a skill that it was cast.</summary>
    public const float FreshTime = 0.5f;

    /// <summary>Shines behind what can be cast.</summary>
    public static readonly Color ready = Color.Parse("#ffd257");

    public readonly Player owner = owner;
    public readonly int slot = slot;

    private (SlotSkillInfo? card, ArtifactInfo? artifact) changed;

    public SkillItem item => owner.battle.skills.FindItemBySlotIndex(owner, slot)!;

    public SkillDescriptionInfo card => info.skillDescription!;

    /// <summary>What players read of the skill; of the hero's own one where the skill that has taken its place says nothing.</summary>
    private SlotSkillInfo info => item.skillInfo ?? owner.battle.skills.FindOriginalItem(owner, slot)!.skillInfo!;

    /// <summary>Whether the hero has the skill for this match alone.</summary>
    public bool isBooster => slot is >= SkillsModule.FirstBoosterSlot and < SkillsModule.AddedSlot;

    /// <summary>The artifact by which the hero makes something else of the skill; none for a stolen one.</summary>
    public ArtifactInfo? artifact
    {
        get
        {
            if (item.values.isOverrideSkill) return null;
            if (changed.card != info) changed = (info, owner.customRules.FindArtifact(info)); // in each frame it would be garbage
            return changed.artifact;
        }
    }

    /// <summary>Whether the skill takes no energy: its player waits for it instead.</summary>
    public bool costsTime => item.skillData.isSpecial;

    public bool isReady => isTrick ? isPayable && !item.isLocked && silence == null : SkillHand.FindObstacle(item) == null;

    public bool isPayable => paid >= 1;

    /// <summary>Players here mustn't notice when it is cast, so they don't see either that it cools down.</summary>
    public bool isTrick => !owner.battle.players.IsShownHere(item.skillData.sfxPlayersFilter, owner);

    /// <summary>The part of the skill's price that is there.</summary>
    public float paid => costsTime ? item.cooldownProgress : owner.energy.skillEnergy / item.GetSkillEnergy();

    /// <summary>The skill of another that keeps the hero from casting this one.</summary>
    public SkillItem? silence => PlayersSilence.Modificator.FindSource(owner, slot);

    /// <summary>The skill that has put another into this slot, if one has.</summary>
    public SkillElement? theft
        => owner.modificators.OfType<PlayersStealSkill.Modificator>()
            .FirstOrDefault(effect => effect.slotIndex == slot && effect.values.isUsed)?.skillElement;

    /// <summary>The picture of the card, or of the skill that silences it.</summary>
    public PictureId icon => (silence?.skillInfo?.skillDescription ?? card).iconResource;

    /// <summary>Seconds since the skill was cast; endless if that was long ago, or nobody may know.</summary>
    public float timeSinceCast
    {
        get
        {
            var battle = owner.battle;
            if (isTrick) return float.PositiveInfinity;
            foreach (var used in battle.skills.history.all)
            {
                var age = battle.clock.GetTimeSince(used.tick);
                if (age > FreshTime) break;
                var skill = battle.skills.GetItem(used.item);
                if (skill.owner == owner && skill.values.slotIndex == slot) return age;
            }
            return float.PositiveInfinity;
        }
    }

    /// <summary>
    /// All skills of a player: one for each slot of the hero, or none where it is empty, and then those for this match alone. The other forms of a
    /// talent lie behind its slot.
    /// </summary>
    public static IEnumerable<ShownSkill?> FindAll(Player player)
    {
        var own = player.heroInfo?.skills?.Take(SkillsModule.FirstBoosterSlot)
            .Select((skill, slot) => skill == null ? null : new ShownSkill(player, slot)) ?? [];
        return [.. own, .. Enumerable.Range(SkillsModule.FirstBoosterSlot, SkillsModule.GetSlotsEnd(player) - SkillsModule.FirstBoosterSlot)
            .Where(slot => player.battle.skills.FindOriginalItem(player, slot) != null).Select(slot => new ShownSkill(player, slot))];
    }

    /// <summary>Whether players cast skills in a match. In some nobody does, or players buy bonuses instead.</summary>
    public static bool AreAllowed(Battle battle) => !battle.setup.startParameters.manualMorale
        && (!battle.ContainsFlag(BattleFlags.NoSkills) || battle.ContainsFlag(BattleFlags.ShowMySkills));

    public TipWindow? ShowTip(WindowObject source, TipPriority priority = TipPriority.Up)
        => Tips.Show<SkillTipWindowType>(source, priority, tip => tip.OnParametersPass(owner, item, info, artifact));
}
