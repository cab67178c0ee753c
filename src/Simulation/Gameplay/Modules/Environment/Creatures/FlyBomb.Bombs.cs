using KX;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>A bomb flies on as fast as the creature did, and falls faster and faster. It lands also when the creature is gone.</summary>
public sealed partial class FlyBomb
{
    public StatePool<Bomb> bombs => battle.currentState.fallingBombs;

    public ref StateList bombsList => ref battle.currentState.lists.value.fallingBombs;

    /// <param name="time">Since it was dropped.</param>
    public float GetHeight(in Bomb bomb, float time) => bomb.height + config.gravity * time * time / 2;

    private void WaitForBomb()
    {
        if (config.maxBombsByPass < 0 || values.droppedBombsCount < config.maxBombsByPass)
            values.dropCooldown = battle.random.GetFloat(config.minDropBombPeriod, config.maxDropBombPeriod);
    }

    private void Drop()
    {
        ref var values = ref this.values;
        values.droppedBombsCount++;
        bombs[bombs.Add(ref bombsList)] = new()
        {
            start = GetPlace(values.flyTimer),
            velocity = (line.end - line.start).normalized * config.flyVelocity,
            height = GetHeight(values.flyTimer),
        };
        WaitForBomb();
    }

    private void AdvanceBombs(float deltaTime)
    {
        foreach (var slot in bombs.In(bombsList))
        {
            ref var bomb = ref bombs[slot];
            bomb.time += deltaTime;
            if (GetHeight(bomb, bomb.time) > 0) continue;
            var place = bomb.GetPlace(bomb.time);
            bombs.Remove(ref bombsList, slot);
            if (explosionSkill is { } skill) battle.skills.StartSkillForPlayer(battle.players.neutral, place, skill);
        }
    }

    public struct Bomb
    {
        /// <summary>The place over which it was dropped.</summary>
        public Vector2 start;

        /// <summary>Over the ground.</summary>
        public Vector2 velocity;
        public float height;

        /// <summary>The seconds since it falls.</summary>
        public float time;

        public readonly Vector2 GetPlace(float time) => start + velocity * time;
    }
}
