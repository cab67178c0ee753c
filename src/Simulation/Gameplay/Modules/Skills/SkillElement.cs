using System.Runtime.CompilerServices;
using KX;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.States;

namespace VL2.Database.EnergySkills;

/// <summary>An element of a skill that has been cast, with its effects.</summary>
public sealed partial class SkillElement(SkillsModule module, int slot)
{
    /// <summary>The slot of the element in the state. It is reused after the element has ended.</summary>
    public readonly int slot = slot;

    private Battle battle => module.battle;

    public ref Values values => ref battle.currentState.skillElements[slot];

    public SkillItem skillItem => module.GetItem(values.item);

    public SkillDataElement element => skillItem.skillData.items[values.index];

    public Player owner => skillItem.owner;

    /// <summary>The current position, which can move after the cast.</summary>
    public Vector2 position => values.position;

    public SkillCast cast => new(owner, skillItem.skillData, values.position, values.time, values.prevTime, part: this);

    /// <summary>The effects, in the order in which they were created.</summary>
    public SkillsModule.Effects modificators => module.GetEffects(values.effects);

    internal void MoveTo(Vector2 place) => (values.prevPosition, values.position) = (values.position, place);

    public struct Values
    {
        /// <summary>The id of the element within the match.</summary>
        public int uniqueId;

        /// <summary>The index of the skill that the element belongs to.</summary>
        public int item;

        /// <summary>The index of the element within the skill.</summary>
        public int index;
        public int creationTick;
        public Vector2 position;

        /// <summary>The position before the last move.</summary>
        public Vector2 prevPosition;

        /// <summary>The energy that the player has paid for this element.</summary>
        public float paidEnergy;

        /// <summary>Seconds since all effects were applied.</summary>
        public float time;
        public float prevTime;
        public StateList effects;
        public Conditions conditions;

        /// <summary>Whether the element has ended. It is removed at the end of its skill's tick.</summary>
        public bool isComplete;
    }

    /// <summary>The states of the conditions that end the element.</summary>
    [InlineArray(MaxConditions)]
    public struct Conditions
    {
        public const int MaxConditions = 4;
        private ConditionState first;
    }

    public struct ConditionState
    {
        /// <summary>Seconds until the condition is fulfilled.</summary>
        public float timer;

        /// <summary>Seconds from the start until the condition is fulfilled.</summary>
        public float wholeTime;
        public bool isReady;

        /// <summary>The remaining fraction of the time, from 1 to 0.</summary>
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
