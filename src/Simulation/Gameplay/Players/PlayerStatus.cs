using static VL2.Gameplay.Battle.Results;

namespace VL2.Gameplay;

/// <summary>Whether the player is still there, as the others see it.</summary>
public sealed class PlayerStatus(Player player)
{
    public event Action<DefeatStatus>? onDefeatStatusChangedEvent;
    public event Action<ConnectionQuality>? onConnectionStateChangedEvent;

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

    private ref Values values => ref player.values.status;

    public struct Values
    {
        public DefeatStatus defeatReason;
        public ConnectionQuality connectionQuality;
        public bool hasBeenDisconnected;
    }
}

public enum ConnectionQuality : byte
{
    Good,
    Poor,
}
