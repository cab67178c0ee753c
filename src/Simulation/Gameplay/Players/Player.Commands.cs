using static VL2.Gameplay.PlayerStatistic;

namespace VL2.Gameplay;

/// <summary>
/// What a player can do. A method such as <see cref="MoveUnits"/> checks a wish and sends it to all clients; at the same tick of
/// each the method with _RPC after its name carries it out. That one trusts nobody and checks everything again.
/// </summary>
public sealed partial class Player
{
    private const int CountedEmotions = 4;

    public void SendEmotion(int emotionIndex) => RPC(nameof(SendEmotion_RPC), emotionIndex);

    public void Surrender() => RPC(nameof(OnPlayerSurrender_RPC));

    // For trying things out.
    public void SetEnergyLevel(int value) => RPC(nameof(SetEnergyLevel_RPC), value);

    public void SetMoraleLevelRemote(float value) => RPC(nameof(SetMoraleLevel_RPC), value);

    internal void SendEmotion_RPC(int emotionIndex)
    {
        if (emotionIndex < 0) return;
        values.lastEmotion = emotionIndex;
        values.lastEmotionTick = battle.tick;
        if (emotionIndex < CountedEmotions) stats.Add(Key.Emotion1 + (byte)emotionIndex, 1);
    }

    internal void OnPlayerSurrender_RPC() => battle.gameMod.ForceDefeat(this, Battle.Results.DefeatStatus.Surrender);

    internal void OnPlayerDefeatTimeout_RPC() => battle.gameMod.ForceDefeat(this, Battle.Results.DefeatStatus.Disconnect);

    internal void OnPlayerConnected_RPC() => hasBeenDisconnected = false;

    internal void OnPlayerDisconnected_RPC() => hasBeenDisconnected = true;

    internal void OnPlayerConnectionPoor_RPC() => connectionQuality = ConnectionQuality.Poor;

    internal void OnPlayerConnectionGood_RPC() => connectionQuality = ConnectionQuality.Good;

    internal void SetEnergyLevel_RPC(int value)
    {
        skillEnergy = value;
        onUnitLost?.Invoke(this);
    }

    internal void SetMoraleLevel_RPC(float value) => SetMoraleLevel(value, GenericMoraleChangeSource.Generic);
}
