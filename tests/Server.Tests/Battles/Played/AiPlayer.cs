using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Modules.AI.Impl;
using VL2.Gameplay.Modules.Tutorials;
using VL2.Managers;
using AI = VL2.Gameplay.Modules.AI;

namespace Server.Tests.Battles.Played;

/// <summary>Plays like the best computer players, but in the place of a human player, who gives commands between the ticks. Skips lessons.</summary>
internal sealed class AiPlayer
{
    private readonly VL2.Gameplay.Player player;
    private readonly AIQuorne head;

    public AiPlayer(Battle battle)
    {
        player = battle.players.firstLocalPlayerNotBot!;
        var module = new AI.Module(battle);
        module.OnLoadEnd();
        head = new(module, player,
            battle.setup.aiComplexities.OfType<AIQuorneComplexityInfo>().First(info => info.complexity == AIComplexity.Expert));
    }

    /// <param name="seconds">Seconds since the last commands.</param>
    public void Play(float seconds)
    {
        if (player.battle.tutorials.isRunning && player.battle.tick > 100) player.SendTutorialEvent(TutorialEventType.Left);
        head.Update(seconds);
    }
}
