using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Gameplay.Modules.AI.Impl;

public sealed partial class AIQuorne
{
    /// <summary>
    /// What the last scan has found out about a building. The strength of attackers and defenders counts in the damage that they do
    /// or bear, so that they can be compared.
    /// </summary>
    public sealed class PointData(PointInfo point)
    {
        public readonly PointInfo point = point;

        /// <summary>The ways from all other buildings, beginning with the one on which units would be here first.</summary>
        public readonly List<Approach> timing = [];

        /// <summary>For an own building: the building itself, and those with which it acts.</summary>
        public readonly List<PointData> cluster = [];

        /// <summary>The units inside, without those who are leaving, and with those whom an enemy will have made by the next attack.</summary>
        public float realValue;

        /// <summary>Units promised to plans, and those whom the scan has still seen here though they have been sent since.</summary>
        public int reservedCount;

        // Those on their way to the building.
        public float incomeDamage;
        public float incomeDefense;
        public bool isUnderMyAttack;
        public bool isUnderFriendsAttack;

        /// <summary>The seconds until the first enemy arrives.</summary>
        public float timeToAttack;

        // What could come from all around. Whoever is twice as far away as the nearest counts little.
        public float potencialDamageValueWithTime;
        public float potencialDefenseValueWithTime;

        // The seconds from the nearest building whose units could attack, or help; 0 when there is none.
        public float minTimeToEnemies;
        public float minTimeToAllies;

        public float fullDefenseCoefficient => point.defence.GetFullDefenseCoefficient();

        public float protectionValue => point.garrison.value * fullDefenseCoefficient;

        /// <summary>What will be left when all have arrived. Less than 0: the building falls.</summary>
        public float fullDefense => incomeDefense + protectionValue - incomeDamage;

        public float freeValue => realValue - reservedCount;
    }

    /// <param name="time">The seconds that units of the other building's owner take for it.</param>
    public readonly record struct Approach(PointData from, Route route, float time);
}
