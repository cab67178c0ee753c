using KX;
using KX.Content;
using Stage.Windows;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.HUD;

/// <summary>The skill in a slot of any player, as the interface shows it.</summary>
internal sealed class SkillSlotState(Player owner, int slot)
{
    /// <summary>Seconds for which a cast is shown.</summary>
    public const float FreshTime = 0.5f;

    /// <summary>The colour behind the picture of a card that is ready.</summary>
    public static readonly Color ready = Color.Parse("#ffd257");

    public readonly Player owner = owner;
    public readonly int slot = slot;

    private (SlotSkillInfo? card, ArtifactInfo? artifact) changed;

    public SkillItem item => owner.battle.skills.FindItemBySlotIndex(owner, slot)!;

    public SkillDescriptionInfo card => info.skillDescription!;

    /// <summary>The card of the skill. If a stolen skill has none, this is the card of the hero's own skill.</summary>
    private SlotSkillInfo info => item.skillInfo ?? owner.battle.skills.FindOriginalItem(owner, slot)!.skillInfo!;

    /// <summary>Whether the skill is a booster, a card that is used in only one match.</summary>
    public bool isBooster => slot is >= SkillsModule.FirstBoosterSlot and < SkillsModule.AddedSlot;

    /// <summary>The artifact that changes the skill; null if there is none, or the skill is stolen.</summary>
    public ArtifactInfo? artifact
    {
        get
        {
            if (item.values.isOverrideSkill) return null;
            if (changed.card != info) changed = (info, owner.customRules.FindArtifact(info)); // cached to avoid garbage in each frame
            return changed.artifact;
        }
    }

    /// <summary>Whether the skill costs no energy, but only has a cooldown.</summary>
    public bool hasOnlyCooldown => item.skillData.isSpecial;

    public bool isReady => isSecret ? isPayable && !item.isLocked && silence == null : SkillCasting.FindObstacle(item) == null;

    public bool isPayable => paid >= 1;

    /// <summary>Whether the players at this machine must not notice when the skill is cast. If so, its cooldown is hidden, too.</summary>
    public bool isSecret => !owner.battle.players.IsShownHere(item.skillData.sfxPlayersFilter, owner);

    /// <summary>The available share of the skill's price, in energy or time. It can be outside the range from 0 to 1.</summary>
    public float paid => hasOnlyCooldown ? item.cooldownProgress : owner.energy.skillEnergy / item.GetSkillEnergy();

    /// <summary>The skill of another player that prevents this skill from being cast; null if there is none.</summary>
    public SkillItem? silence => PlayersSilence.Modificator.FindSource(owner, slot);

    /// <summary>The active skill that has put a stolen skill into this slot; null if there is none.</summary>
    public SkillElement? theft
        => owner.modificators.OfType<PlayersStealSkill.Modificator>()
            .FirstOrDefault(effect => effect.slotIndex == slot && effect.values.isUsed)?.skillElement;

    /// <summary>The picture of the card, or of the skill that silences it.</summary>
    public PictureId icon => (silence?.skillInfo?.skillDescription ?? card).iconResource;

    /// <summary>Seconds since the last cast of the skill; infinite if that was longer ago than <see cref="FreshTime"/>, or is a secret.</summary>
    public float timeSinceCast
    {
        get
        {
            var battle = owner.battle;
            if (isSecret) return float.PositiveInfinity;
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

    /// <summary>All skills of a player, ordered by slot, with null for an empty slot of the hero.</summary>
    public static IEnumerable<SkillSlotState?> FindAll(Player player)
    {
        var own = player.heroInfo?.skills?.Take(SkillsModule.FirstBoosterSlot)
            .Select((skill, slot) => skill == null ? null : new SkillSlotState(player, slot)) ?? [];
        return [.. own, .. Enumerable.Range(SkillsModule.FirstBoosterSlot, SkillsModule.GetSlotsEnd(player) - SkillsModule.FirstBoosterSlot)
            .Where(slot => player.battle.skills.FindOriginalItem(player, slot) != null).Select(slot => new SkillSlotState(player, slot))];
    }

    /// <summary>Whether human players can cast skills in a match.</summary>
    public static bool AreAllowed(Battle battle) => !battle.setup.startParameters.manualMorale
        && (!battle.ContainsFlag(BattleFlags.NoSkills) || battle.ContainsFlag(BattleFlags.ShowMySkills));

    public TipWindow? ShowTip(WindowObject source, TipSide side = TipSide.Up)
        => Tips.Show<SkillTipWindowType>(source, side, tip => tip.OnParametersPass(owner, item, info, artifact));
}
