using VL2.Database;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>Lets a player give up under the conditions of its difficulty.</summary>
internal sealed class AI6DefeatCheck(AI6 ai, AI6DefeatConditions[] defeatConditions)
{
    /// <summary>The seconds since each of the conditions was looked at.</summary>
    private readonly float[] timersToCheckDefeat = new float[defeatConditions.Length];

    public void CheckDefeat(float deltaTime)
    {
        for (var i = 0; i < timersToCheckDefeat.Length; i++)
        {
            var defeat = defeatConditions[i];
            timersToCheckDefeat[i] += deltaTime;
            if (timersToCheckDefeat[i] < defeat.timeToCheck) continue;
            timersToCheckDefeat[i] = 0;
            if (defeat.IsReached(ai.player) && ai.module.GetRandom(0, 100) < defeat.chance) ai.player.Surrender();
        }
    }
}
