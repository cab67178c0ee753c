using KX;
using VL2.Database.EnergySkills;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>The bombs that a flying creature has dropped and that haven't landed yet.</summary>
public sealed class DroppedBombs(Battle battle, float gravity, SkillData? explosionSkill)
{
    private StatePool<Bomb> bombs => battle.currentState.fallingBombs;

    private ref StateList list => ref battle.currentState.lists.value.fallingBombs;

    public IEnumerable<Bomb> all
    {
        get
        {
            foreach (var slot in bombs.In(list)) yield return bombs[slot];
        }
    }

    /// <param name="time">The seconds since the bomb was dropped.</param>
    public float GetHeight(in Bomb bomb, float time) => bomb.height + gravity * time * time / 2;

    internal void Add(in Bomb bomb) => bombs[bombs.Add(ref list)] = bomb;

    internal void AdvanceTick(float deltaTime)
    {
        foreach (var slot in bombs.In(list))
        {
            ref var bomb = ref bombs[slot];
            bomb.time += deltaTime;
            if (GetHeight(bomb, bomb.time) > 0) continue;
            var place = bomb.GetPlace(bomb.time);
            bombs.Remove(ref list, slot);
            if (explosionSkill is { } skill) battle.skills.StartSkillForPlayer(battle.players.neutral, place, skill);
        }
    }

    public struct Bomb
    {
        /// <summary>The position where the bomb was dropped.</summary>
        public Vector2 start;

        /// <summary>The horizontal speed of the bomb.</summary>
        public Vector2 velocity;
        public float height;

        /// <summary>The seconds since the bomb was dropped.</summary>
        public float time;

        public readonly Vector2 GetPlace(float time) => start + velocity * time;
    }
}
