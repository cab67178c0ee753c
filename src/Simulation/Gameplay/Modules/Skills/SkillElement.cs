using System.Runtime.CompilerServices;
using KX;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.States;

namespace VL2.Database.EnergySkills;

/// <summary>One part of a skill that has been cast, with its effects, until it ends.</summary>
public sealed partial class SkillElement(SkillsModule module, int slot)
{
    /// <summary>The place of this part among the records of all parts. Another may get it after this one has ended.</summary>
    public readonly int slot = slot;

    private Battle battle => module.battle;

    public ref Values values => ref battle.currentState.skillElements[slot];

    public SkillItem skillItem => module.GetItem(values.item);

    public SkillDataElement element => skillItem.skillData.items[values.index];

    public Player owner => skillItem.owner;

    /// <summary>The place where this part was cast, or to which it has wandered since.</summary>
    public Vector2 position => values.position;

    public SkillCast cast => new(owner, skillItem.skillData, values.position, values.time, values.prevTime, part: this);

    /// <summary>The effects, in the order in which they were created.</summary>
    public SkillsModule.Effects modificators => module.GetEffects(values.effects);

    /// <summary>Lets this part act at another place from now on. Whoever carries it along does so in every tick.</summary>
    internal void MoveTo(Vector2 place) => (values.prevPosition, values.position) = (values.position, place);

    public struct Values
    {
        /// <summary>The number of this part within the match.</summary>
        public int uniqueId;

        /// <summary>The index of the skill to which this part belongs.</summary>
        public int item;

        /// <summary>Which part of the skill it is.</summary>
        public int index;
        public int creationTick;
        public Vector2 position;

        /// <summary>The position in the last tick.</summary>
        public Vector2 prevPosition;

        /// <summary>The energy that the player has paid for this part.</summary>
        public float paidEnergy;

        /// <summary>Seconds since all effects have taken hold.</summary>
        public float time;
        public float prevTime;
        public StateList effects;
        public Conditions conditions;

        /// <summary>This part has ended, and goes at its skill's next tick.</summary>
        public bool isComplete;
    }

    /// <summary>The states of the conditions that end this part, in their order.</summary>
    [InlineArray(MostConditions)]
    public struct Conditions
    {
        public const int MostConditions = 4;
        private ConditionState first;
    }

    public struct ConditionState
    {
        /// <summary>Seconds until the condition holds.</summary>
        public float timer;

        /// <summary>Seconds from the beginning until the condition holds.</summary>
        public float wholeTime;
        public bool isReady;

        /// <summary>The part of the time that is left, from 1 to 0.</summary>
        public readonly float timeLeft
        {
            get
            {
                if (float.IsPositiveInfinity(wholeTime)) return 1;
                return wholeTime > 0 ? float.Max(timer / wholeTime, 0) : 0;
            }
        }

        public void Start(float seconds) => timer = wholeTime = seconds;
    }
}
