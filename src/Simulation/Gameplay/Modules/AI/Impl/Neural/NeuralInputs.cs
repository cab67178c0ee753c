using KX.NN;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl;

/// <summary>Converts the state of a match into the inputs of neural networks. Training uses the same conversion.</summary>
public sealed class NeuralInputs(AIBase bot, AI6MapState mapState)
{
    public const int SendInputs = 18, BuildInputs = 10;

    private const float SomeUnits = 20, HighestLevel = 5, LongMatch = 300;

    private readonly Vector send = new(SendInputs);
    private readonly Vector build = new(BuildInputs);
    private readonly float longestWay = float.Max(1, bot.module.maxDistance);

    private Player player => bot.player;

    private Battle battle => bot.battle;

    /// <summary>The inputs for the decision to send units from one building to another. They are overwritten by the next call.</summary>
    public Vector GetSendInputs(PointInfo source, PointInfo target)
    {
        var (from, to) = (mapState.GetPointState(source), mapState.GetPointState(target));
        var isFriend = battle.players.InAlliance(target.owner, player);
        var way = Distances.GetDistanceBetweenPoints(source, target);
        var strength = isFriend ? 1 : player.strength.GetAttackOn(target);
        var here = from.availableUnits * strength;
        var coming = to.teamUnitsOnTheWay[(int)player.team] * strength;
        var against = isFriend ? to.attackValueOnTheWay : GetDefence(to, way / player.strength.GetUnitsSpeed());
        Span<float> all =
        [
            1,
            Share(from.availableUnits, SomeUnits),
            from.availableUnits / float.Max(1, source.garrison.maxValue),
            isFriend ? 1 : 0,
            target.owner.info.isNeutral ? 1 : 0,
            Share(here, against),
            Share(here + coming, against),
            Share(coming, against),
            Share(CountOwn(target, way) * strength, against),
            way / longestWay,
            AIBase.GetTowersDamageOnRoute(source, target, (int)from.availableUnits, player) / float.Max(1, from.availableUnits),
            Share(from.attackValueOnTheWay, from.protectionValue),
            Share(from.availableUnits, mapState.SumEnemies(player, source, longestWay / 3)),
            isFriend ? Share(to.protectionValue, to.attackValueOnTheWay) : 0,
            target.type == PointInfo.Type.House ? target.level / HighestLevel : 0,
            target.type == PointInfo.Type.Tower ? 1 : 0,
            0.5f + (GetFront(source) - GetFront(target)) / longestWay / 2,
            float.Min(1, battle.time.GetBattleTime() / LongMatch),
        ];
        return Fill(send, all);
    }

    /// <summary>The inputs for the decision to upgrade a building.</summary>
    public Vector GetBuildInputs(PointInfo point)
    {
        var state = mapState.GetPointState(point);
        var units = state.availableUnits;
        Span<float> all =
        [
            1,
            Share(units, BuildingValues.GetUpgradeCost(player, point)),
            point.level / HighestLevel,
            point.type == PointInfo.Type.House ? 1 : 0,
            units / float.Max(1, point.garrison.maxValue),
            Share(units, mapState.SumEnemies(player, point, longestWay / 3)),
            Share(state.attackValueOnTheWay, state.protectionValue),
            GetFront(point) / longestWay,
            mapState.GetOwnPointsCount() / (float)mapState.count,
            float.Min(1, battle.time.GetBattleTime() / LongMatch),
        ];
        return Fill(build, all);
    }

    private static Vector Fill(Vector vector, ReadOnlySpan<float> values)
    {
        for (var i = 0; i < values.Length; i++) vector[i] = float.Clamp(values[i], 0, 1);
        return vector;
    }

    /// <summary>The share of the first force in the sum of both.</summary>
    private static float Share(float force, float other) => force <= 0 ? 0 : force / (force + float.Max(0, other));

    /// <summary>The strength of the defenders when an army arrives after this many seconds.</summary>
    private static float GetDefence(AI6MapState.PointState state, float seconds)
    {
        var growth = float.Min(seconds * BuildingValues.GetPointProductionSpeed(state.point),
            float.Max(0, state.point.garrison.maxValue - state.availableUnits));
        return (state.availableUnits + growth + 1) * state.point.defence.GetFullDefenseCoefficient() + state.defenseValueOnTheWay;
    }

    /// <summary>Counts the available units in the player's other buildings within this distance of the target.</summary>
    private float CountOwn(PointInfo target, float way)
    {
        var sum = 0f;
        foreach (var point in battle.gameplay.points)
        {
            if (point.owner != player || point == target) continue;
            var distance = Distances.GetDistanceBetweenPoints(point, target);
            if (distance >= 0 && distance <= way + 1) sum += mapState.GetPointState(point).availableUnits;
        }
        return sum;
    }

    /// <summary>The distance to the nearest enemy building.</summary>
    private float GetFront(PointInfo point) => Distances.GetMinDistanceToEnemyPoints(point, player);
}
