using KX;
using KX.Content;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Environment;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Scatters mines over the range of the skill. They explode when units of certain players come near.</summary>
public sealed class PositionMines : SkillPlaceHolderModificatorInfoBase, IStandingObjectHandler, IModifiableItemsCount, IModifiableEffectRange,
    IModifiableEffectRangeMultiplier
{
    /// <summary>Seconds until a mine explodes by itself.</summary>
    public float timeout = 20;
    public int minesCount = 10;

    // The horizontal radius in which a mine detects units, and the radius in which it kills them.
    public float detectionRange = 30;
    public float explosionRange = 80;

    /// <summary>Seconds between two searches for units.</summary>
    public float chackTargetPeriod = 0.2f;

    /// <summary>The owners of the units that trigger a mine and are killed by it, relative to the player who casts the skill.</summary>
    public PlayersModule.PlayersFilter ownerFilter = PlayersModule.PlayersFilter.EnemiesAndNeutral;
    public DeathCause effectType;

    /// <summary>The factor for how far killed units fly.</summary>
    public float flight = 1;
    public SoundId explosionSound;

    float IStandingObjectHandler.collisionCheckCooldown => chackTargetPeriod;
    float IModifiableItemsCount.itemsCount { get => minesCount; set => minesCount = (int)value; }
    float IModifiableEffectRange.effectRange { get => explosionRange; set => explosionRange = value; }
    int IModifiableEffectRange.placesCount => minesCount;
    float IModifiableEffectRangeMultiplier.effectRangeMultiplier { get => flight; set => flight = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public bool OnAdvanceTickTrigger(Battle battle, in StandingObject thing)
    {
        foreach (var unit in FindAround(battle, thing, detectionRange))
            if (!unit.group.route.isFlying)
            {
                Explode(battle, thing);
                return true;
            }
        return false;
    }

    public void OnSelfDestruction(Battle battle, in StandingObject thing) => Explode(battle, thing);

    private void Explode(Battle battle, in StandingObject mine)
    {
        var owner = battle.players.GetByIndex(mine.common.owner)!;
        battle.view.PlaySound(explosionSound, owner, mine.common.position);
        foreach (var unit in FindAround(battle, mine, explosionRange)) unit.KillBySkill(owner, this, mine.common.position, effectType);
    }

    private UnitsAround FindAround(Battle battle, in StandingObject mine, float range)
        => new(battle.players.GetByIndex(mine.common.owner)!, ownerFilter, mine.common.position, range, withPaper: true);

    public sealed class Modificator(PositionMines info) : ModificatorBase(info)
    {
        protected override void OnUsed()
        {
            for (var i = 0; i < info.minesCount; i++)
                battle.environment.skillObjects.AddStandingObject(info, owner, DrawPlace(), info.timeout).common.use = values.uniqueId;
        }

        /// <summary>Ends the effect with the last mine.</summary>
        protected override void OnTick(float deltaTime)
        {
            if (!battle.environment.skillObjects.HasStanding(this)) skillElement.Deactivate(this);
        }

        /// <summary>Removes the mines if the skill is ended early.</summary>
        protected override void OnDeactivate() => battle.environment.skillObjects.RemoveStanding(this);

        /// <summary>Chooses a random place in the range of the skill, which is an ellipse.</summary>
        private Vector2 DrawPlace()
        {
            var (x, y) = (battle.random.GetFloat(-1, 1), battle.random.GetFloat(-1, 1));
            if (x * x + y * y > 1) (x, y) = (MathF.CopySign(1 - MathF.Abs(x), x), MathF.CopySign(1 - MathF.Abs(y), y));
            var range = skillElement.element.filter?.startRange ?? 0;
            return skillElement.position + new Vector2(x, y * battle.parameters.world.aspectRatio) * range;
        }
    }
}
