using VL2.Database.AI;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI;

/// <summary>Lets a computer player begin as somebody has begun on this map before, until that is over or the board has become another one.</summary>
internal sealed class DebutPlayer(Player player, DebutAction[] actions)
{
    private int next;

    public bool isPlaying => next < actions.Length;

    public void Update()
    {
        while (isPlaying && actions[next].time <= player.battle.time.GetBattleTime()) Do(actions[next++]);
    }

    private void Do(DebutAction action)
    {
        var needed = Array.ConvertAll(action.needs, index => player.battle.gameplay.GetPointInfo(index));
        if (Array.TrueForAll(needed, point => point?.owner == player) && action.IsPossible(player))
            action.Do(player, [.. needed.OfType<PointInfo>()]);
        else next = actions.Length;
    }
}
