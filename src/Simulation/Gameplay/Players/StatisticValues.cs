/*
 * Keeps one float per statistic key inside the struct itself, so copying it copies all counts. The
 * key's number is the index; one outside KeysCount throws.
 */
using System.Runtime.CompilerServices;

namespace VL2.Gameplay;

/// <summary>A player's counts within the state of a match.</summary>
[InlineArray(PlayerStatistic.KeysCount)]
public struct StatisticValues
{
    private float first;

    public readonly float Get(PlayerStatistic.Key key) => this[(int)key];

    public void Set(PlayerStatistic.Key key, float value) => this[(int)key] = value;

    public void Add(PlayerStatistic.Key key, float value) => this[(int)key] += value;

    public void Subtract(PlayerStatistic.Key key, float value) => this[(int)key] -= value;
}
