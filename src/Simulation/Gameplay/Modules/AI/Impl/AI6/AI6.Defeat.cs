namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>When to give up.</summary>
public sealed partial class AI6
{
    /// <summary>The seconds since each of the conditions was looked at.</summary>
    private readonly float[] timersToCheckDefeat;

    private void CheckDefeat(float deltaTime)
    {
        for (var i = 0; i < timersToCheckDefeat.Length; i++)
        {
            var defeat = difficulty.defeatConditions[i];
            timersToCheckDefeat[i] += deltaTime;
            if (timersToCheckDefeat[i] < defeat.timeToCheck) continue;
            timersToCheckDefeat[i] = 0;
            if (defeat.IsReached(player) && module.GetRandom(0, 100) < defeat.chance) player.Surrender();
        }
    }
}
