using KX.Content;
using VL2.Managers.Multiplayer;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Gameplay;

/// <summary>The player's connection, and the reason for a defeat.</summary>
public sealed class PlayerStatus(Player player)
{
    /// <summary>
    /// For how many seconds a disconnected player can return before they lose the match. Matches among friends use
    /// <see cref="playerTimeoutAmongFriends"/>.
    /// </summary>
    public static readonly OverridableInt playerTimeoutAfterDisconnect = new(60, "Battle|PlayerTimeoutAfterDisconnect");

    /// <summary>
    /// Like <see cref="playerTimeoutAfterDisconnect"/>, but for matches among friends: long enough to restart the game after closing it by mistake.
    /// </summary>
    public static readonly OverridableInt playerTimeoutAmongFriends = new(180, "Battle|PlayerTimeoutAmongFriends");

    public event Action<DefeatStatus>? onDefeatStatusChangedEvent;
    public event Action<ConnectionQuality>? onConnectionStateChangedEvent;

    /// <summary>The reason for the player's defeat. Once set, it doesn't change.</summary>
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
            NoteTrouble(value == ConnectionQuality.Poor);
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
            NoteTrouble(value);
            onDefeatStatusChangedEvent?.Invoke(value ? DefeatStatus.Disconnect : DefeatStatus.None);
        }
    }

    /// <summary>
    /// Seconds left for a disconnected player to return before they are defeated; null for players who are connected or already defeated, and for
    /// computer players.
    /// </summary>
    public float? reconnectTimeLeft => !hasBeenDisconnected || player.values.dead || player.isBot ? null
        : MathF.Max(0, GetReconnectTimeout(battle.setup.matchingResult) - battle.time.GetDeltaTime(values.connectionQualityPoorTick, battle.tick));

    private Battle battle => player.battle;
    private ref Values values => ref player.values.status;

    /// <summary>For how many seconds a player can be disconnected before they have lost the match.</summary>
    public static int GetReconnectTimeout(Matching.Result match) => match.isAmongFriends ? playerTimeoutAmongFriends : playerTimeoutAfterDisconnect;

    private void NoteTrouble(bool hasBegun) => values.connectionQualityPoorTick = hasBegun ? battle.tick : -1;

    public struct Values()
    {
        public DefeatStatus defeatReason;
        public ConnectionQuality connectionQuality;

        /// <summary>The tick in which the connection last became worse; -1 before the first time, and after each improvement.</summary>
        public long connectionQualityPoorTick = -1;
        public bool hasBeenDisconnected;
    }
}

public enum ConnectionQuality : byte
{
    Good,
    Poor,
}
