using static VL2.Gameplay.Battle.Results;

namespace VL2.Gameplay;

/// <summary>How a player stands in the match, and whether they are still there.</summary>
public sealed partial class Player
{
    // These and all other events are for those who watch: computer players, displays, tutorials. The match itself never listens.
    public event Action? onDeadChanged;
    public event Action<float>? onKingPointsChanged;
    public event Action<DefeatStatus>? onDefeatStatusChangedEvent;
    public event Action<ConnectionQuality>? onConnectionStateChangedEvent;
    public event Action<Player>? onMoraleRestored;

    /// <summary>
    /// Whether there is anybody left to fight with. The rules of winning ask in the middle of a tick, after units have come and
    /// died, so this looks anew.
    /// </summary>
    public bool hasAnyUnits => values.currentUnitsCount >= 1 || (!values.dead
        && (battle.players.HasAnyBuildingUnit(this) || battle.players.HasAnyGroupUnit(this) || battle.players.HasAnySoulUnit(this)));

    public float kingOfTheHillScore
    {
        get => stats.Get(PlayerStatistic.Key.KingOfTheHillPoints);
        set
        {
            stats.Set(PlayerStatistic.Key.KingOfTheHillPoints, value);
            onKingPointsChanged?.Invoke(value);
        }
    }

    /// <summary>Why the player is out. The first reason stands.</summary>
    public DefeatStatus defeatStatus
    {
        get => values.defeatReason;
        set
        {
            if (values.defeatReason != DefeatStatus.None || value == DefeatStatus.None) return;
            values.defeatReason = value;
            if (!values.hasBeenDisconnected) onDefeatStatusChangedEvent?.Invoke(value);
        }
    }

    public ConnectionQuality connectionQuality
    {
        get => values.connectionQuality;
        set
        {
            if (values.connectionQuality == value) return;
            values.connectionQuality = value;
            if (value == ConnectionQuality.Good) hasBeenDisconnected = false;
            onConnectionStateChangedEvent?.Invoke(value);
        }
    }

    public bool hasBeenDisconnected
    {
        get => values.hasBeenDisconnected;
        set
        {
            if (values.hasBeenDisconnected == value) return;
            values.hasBeenDisconnected = value;
            onDefeatStatusChangedEvent?.Invoke(value ? DefeatStatus.Disconnect : DefeatStatus.None);
        }
    }

    /// <summary>The match has gone back in time.</summary>
    internal void OnStateRestored()
    {
        onUnitsChanged?.Invoke(this);
        onUnitsMaxChanged?.Invoke(this);
        onUnitLost?.Invoke(this);
        onMoraleChanged?.Invoke(this);
        onMoraleRestored?.Invoke(this);
    }
}
